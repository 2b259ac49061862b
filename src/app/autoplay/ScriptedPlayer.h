#pragma once

#include "app/Prelude.h"
#include "framework/messages/MessageSystem.h"
#include "platform/tasks/Task.h"

#include <deque>
#include <string>
#include <vector>

namespace AppLogic {

class SimObjectModel;

/// A thrifty player, by whom the economy's pace is measured: always buys the cheapest thing on offer, through the
/// pages' own buttons, and saves up for a new zone once it is within reach. Every aircraft that it owns
/// gets a flight. Plays from when it is made until it goes.
class ScriptedPlayer : public Referable {
public:
    static constexpr float SecondsBetweenPurchases = 4;
    static constexpr int MinutesWorthSaving = 3; // a new zone is within reach at this much income

    struct Purchase {
        double Minute = 0;
        int Id = 0; // of the zone or facility
        int Level = 0;
        std::string NameIdt;
    };

    ScriptedPlayer();

    double MinutesPlayed() const;
    const std::vector<Purchase>& Purchases() const { return _purchases; }
    int Services() const { return _services; } // that guests have paid for
    int64_t CashEarned() const { return _cashEarned; }

    /// Buys nothing more, and closes the page that is open, until `GoOn`.
    void LeanBack() { _isLeaningBack = true; }
    void GoOn() { _isLeaningBack = false; }

private:
    struct Payment {
        double Minute;
        int Amount;
    };

    Task<> Play();
    Task<> Buy(SimObjectModel& model);
    SimObjectModel* NextGoal() const;
    double IncomePerMinute() const; // lately
    void Earn(int amount);

    double _startSeconds;
    bool _isLeaningBack = false;
    std::vector<Purchase> _purchases;
    int _services = 0;
    int64_t _cashEarned = 0;
    std::deque<Payment> _latePayments;
    Subscription _trade, _tips;
};

} // namespace AppLogic
