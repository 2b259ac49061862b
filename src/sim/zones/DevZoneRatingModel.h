#pragma once

#include <span>

namespace AppLogic {

/// A zone's score, and the stars that it earns.
class DevZoneRatingModel {
public:
    DevZoneRatingModel() = default;
    /// `targetScores`: the score of each star, rising. They must outlive the model.
    DevZoneRatingModel(std::span<const int> targetScores, int currentScore, int maxScore);

    int CurrentScore() const { return _currentScore; }
    int MaxScore() const { return _maxScore; } // with the zone and all its facilities at their last level
    int CurrentRating() const { return RatingAt(_currentScore); }
    int MaxRating() const { return RatingAt(_maxScore); }

    // The scores of its star and of the next; at the last star, both are that star's
    int CurrentRatingMinScore() const { return ScoreOfStar(CurrentRating()); }
    int CurrentRatingMaxScore() const { return ScoreOfStar(CurrentRating() + 1); }

    /// How far the score has come from its star towards the next; 1 when there is no next.
    float Ratio() const;

    /// Tells whether the rating has changed.
    bool UpdateScore(int scoreDelta);

private:
    int RatingAt(int score) const;
    int ScoreOfStar(int rating) const;

    std::span<const int> _targetScores;
    int _currentScore = 0;
    int _maxScore = 0;
};

} // namespace AppLogic
