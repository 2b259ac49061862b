#pragma once

#include "framework/messages/Subscriptions.h"
#include "gacha/scene/GachaStage.h"
#include "gacha/slotgroups/GachaPoolModel.h"
#include "records/IRecorderHandler.h"

#include <deque>
#include <functional>

namespace AppLogic {

class GachaCinematicController;

struct GachaSlotGroupTimeRunOutEvent {
    int GachaPoolId = 0;
};

enum class GachaFocusOutcome { Changed, NoSuchPool, InCinematic, Locked };

/// The aircraft draw by slot groups. While the other version is live it has no pools, and only carries its record.
class GachaManager final : public IRecorderHandler {
public:
    using ProcessData = Gacha::GachaProcessData;
    /// May be called much later, when a video has ended: let it hold no page.
    using OnSuccess = std::function<void(const ProcessData&)>;

    static constexpr std::string_view ScenePath = "Assets/Airport/Prefabs/Gacha/GachaCinematic.prefab";

    void Load(const GameRecord& record) override;
    void Save(GameRecord& record) override;
    void Init();
    void Update();

    // Pools
    const std::deque<GachaPoolModel>& GetAllGachaPoolModels() const { return _pools; }
    const GachaPoolModel* TryGetGachaPoolModel(int poolId) const;
    int PlayerFocusedGachaPoolId() const { return _playerFocusedGachaPoolId; }
    const GachaPoolModel& PlayerFocusedGachaPoolModel() const { return PoolOf(_playerFocusedGachaPoolId); }
    GachaFocusOutcome TryChangePlayerFocusedGachaPool(int poolId);
    void AbandonGachaSlotGroupByPlayer(int poolId);
    int GlobalGachaTimes() const { return _saved.GlobalGachaCounter; }
    bool CheckHasRareAdCheat() const; // the first pool has draws by video left

    static bool CheckHasAnyFragmentCanExchange();
    static void TryTriggerAircraftCanExchangeUIHint();
    void TryTriggerGoGachaUIHint() const;

    // Ways to pay. Each refuses an unknown pool, and changes nothing when it refuses.
    std::optional<ProcessData> TryStartGachaProcessGameCurrency(int poolId);
    /// Only for the draw that deals a group. Free if that is due; true also when the video has only started.
    bool TryStartGachaProcessAdEvent(int poolId, const OnSuccess& onSuccess);

    // The scene behind the page, and the presentation in it
    static bool GetCinematicSkip();
    static void SetCinematicSkip(bool isSkip);
    bool IsInCinematic() const { return _isInCinematic; }
    void EnterGachaCinematicScene();
    void ExitGachaCinematicScene();
    /// Shows nothing outside the gacha's state, or while another draw is being shown.
    void StartGachaCinematic(const ProcessData& data);
    void AbortGachaCinematic();
    void OnSlotGrpTimeRunOut();
    GachaCinematicController& CinematicController() const;

private:
    const GachaPoolModel& PoolOf(int poolId) const;
    GachaPoolModel& PoolOf(int poolId);
    void CheckAndUnlockGachaPool();
    void SetRedDotUIHint() const;
    static void SetExchangeRedDots();

    ProcessData DoGachaProcess(int poolId, Gacha::GachaPaymentMethod paymentMethod);
    void ApplyGachaSlotGroupReward(GachaPoolModel& pool, const ProcessData& draw, std::string_view source);

    Task<> DoEnterGachaCinematicProcess();
    Task<> DoExitGachaCinematicProcess();
    Task<> RunCinematicDraw(ProcessData data);
    void EndCinematic();

    GachaSystemRecord _saved;
    std::deque<GachaPoolModel> _pools; // in table order
    int _playerFocusedGachaPoolId = 0;
    float _updateTimer = 0;
    Subscriptions _subscriptions;

    GachaStage _stage;
    bool _isInCinematic = false;
};

} // namespace AppLogic
