/*
 * Derives the rating from the score by searching the rising star scores on each call, so the score
 * is the one value that UpdateScore has to change.
 */
#include "sim/zones/DevZoneRatingModel.h"

#include <algorithm>

namespace AppLogic {

DevZoneRatingModel::DevZoneRatingModel(std::span<const int> targetScores, int currentScore, int maxScore)
    : _targetScores(targetScores), _currentScore(currentScore), _maxScore(maxScore)
{
}

int DevZoneRatingModel::RatingAt(int score) const
{
    // Counts the targets at or below the score: with 10, 20 and 30, a score of 20 gives 2.
    return static_cast<int>(std::ranges::upper_bound(_targetScores, score) - _targetScores.begin());
}

int DevZoneRatingModel::ScoreOfStar(int rating) const
{
    const size_t star = std::min<size_t>(rating, _targetScores.size());
    return star > 0 ? _targetScores[star - 1] : 0;
}

float DevZoneRatingModel::Ratio() const
{
    const int band = CurrentRatingMaxScore() - CurrentRatingMinScore();
    // The second test also keeps a band of zero width out of the division below.
    if (_currentScore >= _maxScore || band == 0)
        return 1;
    return static_cast<float>(_currentScore - CurrentRatingMinScore()) / static_cast<float>(band);
}

bool DevZoneRatingModel::UpdateScore(int scoreDelta)
{
    const int oldRating = CurrentRating();
    _currentScore += scoreDelta;
    return CurrentRating() != oldRating;
}

} // namespace AppLogic
