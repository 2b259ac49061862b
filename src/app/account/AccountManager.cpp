#include "app/account/AccountManager.h"

#include "app/App.h"
#include "app/account/AccountConfig.h"
#include "app/analytics/AnalyticsManager.h"
#include "app/utility/Parsing.h"
#include "config/TableManager.h"
#include "config/rows/Employees.h"
#include "config/rows/GameItems.h"
#include "framework/messages/MessageSystem.h"
#include "platform/core/Log.h"
#include "platform/core/Text.h"
#include "records/GameRecord.h"
#include "records/RecordTransaction.h"
#include "sim/SimConfig.h"
#include "sim/SimManager.h"

namespace AppLogic {

namespace {

const GameCurrency& RowOf(GameCurrencyType type)
{
    const GameCurrency* row = TableManager::Tables().TbGameCurrency.GetByCurrencyType(type);
    if (!row)
        throw std::out_of_range("TbGameCurrency: no row " + ToString(type));
    return *row;
}

bool BelongsToMap(const GameCurrency& currency)
{
    return currency.ScopeType == GameCurrencyScopeType::SimLevel;
}

/// An amount that doesn't parse is left for the next load.
bool CreditOnce(CurrencyArchive& archive, GameCurrencyScopeType scope, GameCurrencyType type, std::string_view text)
{
    const GameCurrency* row = TableManager::Tables().TbGameCurrency.GetByCurrencyType(type);
    const auto amount = ParseNumber<int64_t>(text);
    return row && row->ScopeType == scope && amount && archive.ApplyDefaultValue(*row, *amount);
}

/// Such a map holds nothing but the starting amounts of the build that saved it, which may have been another map's.
bool IsStillAhead(int mapId, const SimSystemRecord& sim)
{
    return SimConfig::GetLevelConfig(mapId) && !sim.SimLevelRecords.empty() && !sim.SimLevelRecords.contains(mapId);
}

void AddRevenue(double& total, double revenue)
{
    if (revenue <= 0)
        return;

    RecordTransaction transaction(ETransactionName::AccountRevenueChange, /*isEssential=*/true);
    total += revenue;
}

} // namespace

void AccountManager::Init()
{
    _globalRating = 0;
    _globalRatingProviders.clear();
    ReCalculateBuff();
    AddDebugPanels();
}

void AccountManager::Load(const GameRecord& record)
{
    const AccountSystemRecord& account = record.AccountSystemRecord;
    _isNoAds = account.IsNoAds;
    _lastSyncTime = account.LastSyncTime;
    _firstLoginTime = account.FirstLoginTime;
    IsSocialLogined = account.AccountVersion != AccountRecordVersion::NoVersion && account.IsSocialLogined;

    _accountCurrencyArchive = CurrencyArchive(account.AccountCurrencyRecord);
    _simLevelCurrencyArchiveMap.clear();
    for (const auto& [mapId, currencies] : account.SimLevelCurrencyRecord) {
        if (!IsStillAhead(mapId, record.SimSystemRecord))
            _simLevelCurrencyArchiveMap.emplace(mapId, currencies);
    }
    SetDefaultCurrency();

    _inEffectEmployeeBuffDict = account.ManagerNumDic;
    for (const EmployeeBuffInfo& buff : TableManager::Tables().TbEmployeeBuff.DataList())
        _inEffectEmployeeBuffDict.try_emplace(buff.Id, 0);
}

void AccountManager::Save(GameRecord& record)
{
    std::map<int, CurrencyRecord> mapCurrencies;
    for (const auto& [mapId, archive] : _simLevelCurrencyArchiveMap)
        mapCurrencies.emplace(mapId, archive.ToRecord());

    record.AccountSystemRecord = {
        .AccountVersion = AccountRecordVersion::Init,
        .AccountCurrencyRecord = _accountCurrencyArchive.ToRecord(),
        .SimLevelCurrencyRecord = std::move(mapCurrencies),
        .IsNoAds = _isNoAds,
        .ManagerNumDic = _inEffectEmployeeBuffDict,
        .LastSyncTime = _lastSyncTime,
        .FirstLoginTime = _firstLoginTime,
        .IsSocialLogined = IsSocialLogined,
        .GlobalRating = _globalRating,
    };
}

void AccountManager::SetDefaultCurrency()
{
    for (const auto& [type, amount] : AccountConfig::Instance().DefaultAccountCurrency) {
        const bool isCredited = CreditOnce(_accountCurrencyArchive, GameCurrencyScopeType::Account, type, amount);
        if (isCredited && type == GameCurrencyType::Diamond)
            IsNewData = true;
    }

    for (const SimLevelConfig& map : SimConfig::Instance().SimLevelConfigs) {
        CurrencyArchive& archive = _simLevelCurrencyArchiveMap[map.Id];
        for (const auto& [type, amount] : map.DefaultSimLevelCurrency)
            CreditOnce(archive, GameCurrencyScopeType::SimLevel, type, amount);
    }
}

CurrencyArchive& AccountManager::GetTargetCurrencyArchive(const GameCurrency& currency)
{
    if (BelongsToMap(currency))
        return _simLevelCurrencyArchiveMap[App::Instance().SimManager().TargetLevelId()];
    return _accountCurrencyArchive;
}

std::optional<int64_t> AccountManager::Balance(GameCurrencyType type) const
{
    const GameCurrency& currency = RowOf(type);
    if (!BelongsToMap(currency))
        return _accountCurrencyArchive.Balance(currency);

    const auto map = _simLevelCurrencyArchiveMap.find(App::Instance().SimManager().TargetLevelId());
    return map == _simLevelCurrencyArchiveMap.end() ? std::nullopt : map->second.Balance(currency);
}

int64_t AccountManager::GetCurrency(GameCurrencyType type) const
{
    return Balance(type).value_or(0);
}

bool AccountManager::CheckCurrencyCost(GameCurrencyType type, int64_t amount) const
{
    const auto balance = Balance(type);
    return balance && *balance >= amount;
}

void AccountManager::AddCurrency(GameCurrencyType type, int64_t amount, bool isSendMessage)
{
    const GameCurrency& currency = RowOf(type);
    if (amount < 1 || (BelongsToMap(currency) && !App::Instance().SimManager().IsLevelValid()))
        return;

    {
        RecordTransaction transaction(ETransactionName::AddCurrency, /*isEssential=*/false);
        GetTargetCurrencyArchive(currency).Change(currency, amount);
    }
    if (isSendMessage)
        MessageSystem::Send(CurrencyChangedEvent{type, /*IsAddCurrency=*/true});
}

void AccountManager::CostCurrency(GameCurrencyType type, int64_t amount)
{
    if (amount < 1)
        return;
    if (!CheckCurrencyCost(type, amount))
        return Log::Error(
            Fill("CostCurrency 货币不足【{0}】, costAmount:{1}, 货币值:{2}", type, amount, GetCurrency(type)));

    {
        // There is no name for a cost alone: a save that tells of one says "AddCurrency".
        RecordTransaction transaction(ETransactionName::AddCurrency, /*isEssential=*/false);
        GetTargetCurrencyArchive(RowOf(type)).Change(RowOf(type), -amount);
    }
    if (type == GameCurrencyType::Diamond)
        AnalyticsManager::OnDiamondUseInThreeDays();
    MessageSystem::Send(CurrencyChangedEvent{type, /*IsAddCurrency=*/false});
}

void AccountManager::SetNoAds(bool isNoAds)
{
    _isNoAds = isNoAds;
    AnalyticsManager::OnNoAdChanged(isNoAds);
}

void AccountManager::AddAdRevenue(double revenue)
{
    AddRevenue(_adRevenue, revenue);
}

void AccountManager::AddIapRevenue(double revenue)
{
    AddRevenue(_iapRevenue, revenue);
}

void AccountManager::RegisterGlobalRatingProvider(IGlobalRatingProvider& provider)
{
    _globalRatingProviders.push_back(&provider);
    EvaluateGlobalRating(/*sendRatingChangeEvent=*/true);
}

void AccountManager::EvaluateGlobalRating(bool sendRatingChangeEvent)
{
    const int before = std::exchange(_globalRating, 0);
    for (const IGlobalRatingProvider* provider : _globalRatingProviders)
        _globalRating += provider->GetRating();

    if (sendRatingChangeEvent && _globalRating != before) {
        AnalyticsManager::OnGlobalRatingChangeUserSet();
        MessageSystem::Send(GlobalRatingChangeEvent{});
    }
}

} // namespace AppLogic
