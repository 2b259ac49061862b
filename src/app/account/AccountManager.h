#pragma once

#include "app/account/CurrencyArchive.h"
#include "app/account/GlobalRating.h"
#include "config/enums/CurrencyEnums.h"
#include "config/enums/EmployeeBuffType.h"
#include "platform/core/Numbers.h"
#include "records/IRecorderHandler.h"

#include <vector>

namespace AppLogic {

/// The player's wallet, global rating and hired managers, and the turn of the day.
class AccountManager final : public IRecorderHandler {
public:
    /// After every payment; after a gain when the caller asks for it, or when its first icon lands.
    struct CurrencyChangedEvent {
        GameCurrencyType Type{};
        bool IsAddCurrency = false;
    };

    void Init();
    void Update();
    void Load(const GameRecord& record) override;
    void Save(GameRecord& record) override;

    // Currencies. Those that belong to a map are the target map's.
    int64_t GetCurrency(GameCurrencyType type) const;
    /// False for a currency that was never credited, even at a cost of 0.
    bool CheckCurrencyCost(GameCurrencyType type, int64_t amount) const;
    /// Nothing for amounts below 1, and for a map's currency while no map is valid.
    void AddCurrency(GameCurrencyType type, int64_t amount, bool isSendMessage = true);
    void AddCurrency(GameCurrencyType type, std::floating_point auto amount, bool isSendMessage = true)
    {
        AddCurrency(type, Floor<int64_t>(amount), isSendMessage);
    }
    /// Logs an error and pays nothing when the balance is short: check first.
    void CostCurrency(GameCurrencyType type, int64_t amount);

    bool IsNoAds() const { return _isNoAds; }
    void SetNoAds(bool isNoAds);
    bool CanSkipAd() const { return _isNoAds || GetCurrency(GameCurrencyType::AdTicket) > 0; }

    // Dollars since the process started
    void AddAdRevenue(double revenue);
    void AddIapRevenue(double revenue);
    double GetAdRevenue() const { return _adRevenue; }
    double GetIapRevenue() const { return _iapRevenue; }

    bool IsNewData = false; // the starting diamonds were credited in this run
    bool IsSocialLogined = false;

    // Global rating
    int GlobalRating() const { return _globalRating; }
    void RegisterGlobalRatingProvider(IGlobalRatingProvider& provider);
    void EvaluateGlobalRating(bool sendRatingChangeEvent);

    // Hired managers. Factors of revenue are fractions; that of the offline time is in seconds.
    void AddEmployeeBuff(int id);
    void RemoveEmployeeBuff(int id);
    bool IsEmployeeBuffBought(int id) const;
    float GetCurrentEmployeeBuffFactor(EmployeeBuffType type) const;
    float GetEmployeeBuffFactorAssumption(EmployeeBuffType type) const; // what it would give once owned

    // The daily reset, at midnight UTC
    void CheckDay();
    void RefreshDailyData(int days);
    int64_t GetTimePassFromFirstLogin() const; // seconds

private:
    std::optional<int64_t> Balance(GameCurrencyType type) const;
    CurrencyArchive& GetTargetCurrencyArchive(const GameCurrency& currency);
    void SetDefaultCurrency();
    void ReCalculateBuff();
    void AddDebugPanels();
    void DrawCurrencyPanel();
    void DrawRatingPanel();

    CurrencyArchive _accountCurrencyArchive;
    std::map<int, CurrencyArchive> _simLevelCurrencyArchiveMap;
    bool _isNoAds = false;
    double _adRevenue = 0;
    double _iapRevenue = 0;

    int _globalRating = 0;
    std::vector<IGlobalRatingProvider*> _globalRatingProviders;

    std::map<int, int> _inEffectEmployeeBuffDict; // id to count
    std::map<EmployeeBuffType, float> _employeeBuffFactorCache; // in the table's units

    int64_t _lastSyncTime = 0;
    int64_t _firstLoginTime = 0;
    float _timeCheckCounter = 0;
};

} // namespace AppLogic
