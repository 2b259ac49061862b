#include "sim/zones/DevZoneRatingModel.h"

#include <algorithm>

namespace AppLogic {

DevZoneRatingModel::DevZoneRatingModel(std::span<const int> targetScores, int currentScore, int maxScore)
    : _targetScores(targetScores), _currentScore(currentScore), _maxScore(maxScore)
{
}

int DevZoneRatingModel::RatingAt(int score) const
{
    return static_cast<int>(std::ranges::upper_bound(_targetScores, score) - _targetScores.begin());
}

float DevZoneRatingModel::Ratio() const
{
    const int rating = CurrentRating();
    if (_currentScore >= _maxScore || rating == std::ssize(_targetScores))
        return 1;
    const int reached = rating > 0 ? _targetScores[rating - 1] : 0;
    return static_cast<float>(_currentScore - reached) / static_cast<float>(_targetScores[rating] - reached);
}

bool DevZoneRatingModel::UpdateScore(int scoreDelta)
{
    const int oldRating = CurrentRating();
    _currentScore += scoreDelta;
    return CurrentRating() != oldRating;
}

} // namespace AppLogic
