/*
 * Builds a debug panel for the fleet and carries out its cheats. It is drawn with ImGui, where a
 * button's call returns true in the frame it is pressed, so each action sits right beside its
 * widget. Fleet changes go through the manager's own methods with costs switched off, so the
 * archive, the models and the events follow the same path as in normal play.
 */
#include "fleet/AircraftManager.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "config/TableManager.h"
#include "framework/console/GameConsole.h"
#include "framework/localization/UiUtility.h"
#include "platform/core/Random.h"
#include "platform/core/Text.h"
#include "platform/host/Host.h"
#include "records/RecordTransaction.h"

#include <imgui.h>

namespace AppLogic {
namespace {

void DrawFragments()
{
    using enum GameCurrencyType;
    AccountManager& account = App::Instance().AccountManager();
    for (const GameCurrencyType type : {AircraftFragmentRare, AircraftFragmentEpic, AircraftFragmentLegend}) {
        ImGui::TextUnformatted(Fill("{0}: {1}", ToString(type), account.GetCurrency(type)).c_str());
        for (const int64_t amount : {5, 10}) {
            ImGui::SameLine();
            // ImGui hides what follows ## but counts it in the widget's id. Without it the three
            // +5 buttons would share one id.
            if (ImGui::Button(Fill("+{0}##{1}", amount, ToString(type)).c_str()))
                account.AddCurrency(type, amount);
        }
    }
}

void UnlockAtRandom(AircraftManager& fleet, int count)
{
    std::vector<AircraftModel*> locked = fleet.GetAllAircraftModel();
    std::erase_if(locked, [](const AircraftModel* aircraft) { return aircraft->IsUnlocked; });
    // Stops early when nothing is left: with 3 locked aircraft and a count of 5, 3 are unlocked.
    for (; count > 0 && !locked.empty(); --count) {
        const auto drawn = locked.begin() + Host::Current().Random().Int(0, static_cast<int>(locked.size()));
        fleet.UnlockAircraft((*drawn)->Id);
        // Taken out so that the same aircraft can't be drawn twice. The iterator is invalid from
        // here on, so the unlock has to come first.
        locked.erase(drawn);
    }
}

void DrawAttributes(const AircraftAttributes& attributes)
{
    ImGui::Text(
        "票价 %d  载客 %d  载货 %d", attributes.TicketPrice, attributes.PassengerCapacity, attributes.CargoCapacity);
}

void DrawAircraft(AircraftManager& fleet, AircraftModel& aircraft)
{
    ImGui::Text("%d %s %s", aircraft.Id, UiUtility::GetText(aircraft.NameIdt()).c_str(),
        ToString(aircraft.QualityType()).c_str());
    if (!aircraft.IsUnlocked) {
        if (ImGui::Button("解锁"))
            fleet.UnlockAircraft(aircraft.Id);
        // A locked aircraft shows its best possible attributes. The controls below need an owned
        // one: RankUpAircraft and LevelUpAircraftEquipment throw without it.
        DrawAttributes(aircraft.AttributeBest);
        return;
    }

    ImGui::Text("星级 %d  等级 %d", aircraft.Rank, aircraft.Level());
    if (ImGui::Button("升星"))
        fleet.RankUpAircraft(aircraft, /*needCost=*/false);
    DrawAttributes(aircraft.AttributeCurrent);
    if (const AircraftSpecialtyData* specialty = aircraft.CurrentSpecialtyData)
        ImGui::Text(
            "专长 %s %g", UiUtility::GetText(specialty->NameIdt).c_str(), static_cast<double>(specialty->BuffFactor));
    for (const AircraftSpecialtyData& specialty : TableManager::Tables().TbAircraftSpecialty.DataList()) {
        if (ImGui::Button(UiUtility::GetText(specialty.NameIdt).c_str()))
            fleet.ChangeAircraftSpecialty(aircraft.Id, specialty.Id, /*needCost=*/false);
    }
    for (const AircraftEquipmentType type : ValuesOf<AircraftEquipmentType>()) {
        const AircraftEquipmentModel& equipment = aircraft.Equipment(type);
        if (ImGui::Button(Fill("升级 {0} ({1})", ToString(type), equipment.Level).c_str()))
            fleet.LevelUpAircraftEquipment(aircraft, type, /*needCost=*/false);
        DrawAttributes(equipment.AttributeCurrent);
    }
}

} // namespace

void AircraftManager::DebugGiveLevels(int levels)
{
    RecordTransaction transaction(ETransactionName::AircraftUpgrade, /*isEssential=*/true);
    for (AircraftModel& aircraft : _models) {
        // One budget per aircraft, spent on its equipments in turn; what none of them can take is
        // dropped. With 5 levels, a first equipment at 8 of 10 takes 2 and the next gets the other
        // 3 if its cap allows.
        int left = aircraft.IsUnlocked ? levels : 0;
        for (const AircraftEquipmentType type : ValuesOf<AircraftEquipmentType>()) {
            for (; left > 0 && aircraft.Equipment(type).Level < GetMaxEquipmentLevel(aircraft.Id, type); --left)
                RaiseEquipmentLevel(aircraft, type);
        }
    }
}

void AircraftManager::AddDebugPanel()
{
    // The closure keeps `selected` from one draw to the next. It holds the manager and a pointer
    // into _models, so both must outlive the panel and the models must not move.
    GameConsole::AddDebug("飞机养成", [this, selected = static_cast<AircraftModel*>(nullptr)]() mutable {
        DrawFragments();
        if (ImGui::Button("解锁全部飞机")) {
            for (const AircraftModel& aircraft : _models)
                UnlockAircraft(aircraft.Id);
        }
        if (ImGui::Button("随机解锁5架飞机"))
            UnlockAtRandom(*this, 5);
        if (ImGui::Button("已拥有的飞机升5级"))
            DebugGiveLevels(5);

        if (ImGui::BeginTable("aircraft", 4)) {
            for (AircraftModel& aircraft : _models) {
                ImGui::TableNextColumn();
                if (ImGui::Selectable(UiUtility::GetText(aircraft.NameIdt()).c_str(), selected == &aircraft))
                    selected = &aircraft;
            }
            // ImGui wants EndTable only after a BeginTable that returned true.
            ImGui::EndTable();
        }
        if (selected)
            DrawAircraft(*this, *selected);
    });
}

} // namespace AppLogic
