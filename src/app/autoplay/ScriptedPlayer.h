#pragma once

#include "app/Prelude.h"
#include "app/autoplay/Chores.h"
#include "framework/messages/Subscriptions.h"
#include "platform/tasks/Task.h"

#include <deque>
#include <string>
#include <vector>

namespace AppLogic {

class SimObjectModel;

/// A thrifty player, by whom the economy's pace is measured: always buys the cheapest thing on offer, through the
/// pages' own buttons, and saves up for a new zone once it is within reach. Between purchases it does a
/// round of its chores, and gets past whatever opens by itself. Plays from when it is made until it goes.
class ScriptedPlayer : public Referable {
public:
    static constexpr float SecondsBetweenPurchases = 4;
    static constexpr float SecondsBetweenRounds = 20;
    static constexpr int MinutesWorthSaving = 3; // a new zone is within reach at this much income

    struct Purchase {
        double Minute = 0;
        int Id = 0; // of the zone or facility
        int Level = 0;
        std::string NameIdt;
    };

    /// A chore, and how it has gone so far.
    struct Duty : Chore {
        int TimesDone = 0;
        int TimesFailed = 0;
        double PutOffUntilMinute = 0;
    };

    ScriptedPlayer();

    double MinutesPlayed() const;
    const std::vector<Purchase>& Purchases() const { return _purchases; }
    int Services() const { return _services; } // that guests have paid for
    int Flights() const { return _flights; }
    const std::vector<Duty>& Duties() const { return _duties; }
    int64_t CashEarned() const { return _cashEarned; }

    /// Finishes what it is doing, and then stays on the main page until `GoOn`.
    void LeanBack() { _isLeaningBack = true; }
    bool IsAtRest() const { return _isAtRest; }
    void GoOn() { _isLeaningBack = _isAtRest = false; }

private:
    struct Payment {
        double Minute;
        int Amount;
    };

    Task<> Play();
    Task<> DoChores();
    Task<> Buy(SimObjectModel& model);
    SimObjectModel* NextGoal() const;
    double IncomePerMinute() const; // lately
    void Earn(int amount);

    double _startSeconds;
    bool _isLeaningBack = false, _isAtRest = false;
    std::vector<Duty> _duties;
    double _nextRoundMinute = 0;
    std::vector<Purchase> _purchases;
    int _services = 0;
    int _flights = 0;
    int64_t _cashEarned = 0;
    std::deque<Payment> _latePayments;
    Subscriptions _subscriptions;
};

} // namespace AppLogic
