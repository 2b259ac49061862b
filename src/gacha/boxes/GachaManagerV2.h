#pragma once

#include "framework/messages/Subscriptions.h"
#include "gacha/GachaPrice.h"
#include "gacha/boxes/GachaPoolModelV2.h"
#include "gacha/boxes/GachaProcessDataV2.h"
#include "gacha/scene/GachaStage.h"
#include "records/IRecorderHandler.h"

#include <deque>
#include <functional>

namespace AppLogic {

class GachaCinematicControllerV2;

/// The aircraft draw by boxes. While the other version is live it has no pools, and only carries its record.
class GachaManagerV2 final : public IRecorderHandler {
public:
    using ProcessData = GachaV2::GachaProcessData;
    /// May be called much later, when a video has ended: let it hold no page.
    using OnSuccess = std::function<void(const ProcessData&)>;

    static constexpr int ScoreBoxId = 4;
    static constexpr std::string_view ScenePath = "Assets/Airport/Prefabs/GachaV2/GachaCinematic.prefab";

    void Load(const GameRecord& record) override;
    void Save(GameRecord& record) override;
    void Init();
    void Update();

    // Pools
    const GachaPoolModelV2* TryGetGachaPoolModel(int poolId) const;
    const GachaPoolModelV2* GetFirstGachaPoolModel() const { return _pools.empty() ? nullptr : &_pools.front(); }
    const GachaPoolModelV2& ScoreBoxModel() const { return PoolOf(ScoreBoxId); }
    int GlobalGachaTimes() const { return _saved.GlobalGachaCounter; }
    int GachaScore() const { return _saved.GachaScore; }
    bool CanOpenScoreBox() const { return GachaScore() >= ScoreBoxModel().Info.ScoreConsume; }
    bool CheckHasRareAdCheat() const; // the first pool has draws by video left
    void TryTriggerGoGachaUIHint() const;

    // Ways to pay. Each refuses an unknown pool, and changes nothing when it refuses.
    GachaPrice GetCurrentDrawPrice(int poolId, bool isTen) const;
    std::optional<ProcessData> TryStartGachaProcessGameCurrency(int poolId, bool isTenGacha);
    /// With a wrench; or else free, or by video; or else with diamonds.
    bool TryStartSingleGachaProcess(int poolId, const OnSuccess& onSuccess);
    /// Free if that is due. True also when the video has only started.
    bool TryStartGachaProcessAdEvent(int poolId, const OnSuccess& onSuccess);
    bool TryOpenScoreBox(const OnSuccess& onSuccess);

    // The presentation
    bool IsInCinematic() const { return _phase != Phase::Off; } // from its first fade to its last
    /// Before a presentation that starts from the main page: clears the screen for it.
    void SetOpenFromOtherPage();
    void StartGachaCinematic(const ProcessData& gachaProcessData);
    void ExitGachaCinematicScene();
    void AbortGachaCinematic();
    GachaCinematicControllerV2& CinematicController() const;

private:
    enum class Phase { Off, Entering, Shown, Leaving };

    const GachaPoolModelV2& PoolOf(int poolId) const;
    void SetRedDotUIHint() const;

    ProcessData DoGachaProcess(int poolId, GachaV2::GachaPaymentMethod paymentMethod, bool isTenGacha = false);
    GachaPrice Pay(GachaPoolModelV2& pool, GachaV2::GachaPaymentMethod paymentMethod, bool isTenGacha);
    GachaV2::GachaSlotCinematicData ApplyGachaSlotGroupReward(GachaPoolModelV2& pool, int aircraftId);

    Task<> RunCinematicGacha(ProcessData data);
    Task<> RunExitCinematic();
    void CloseScene();

    GachaSystemRecordV2 _saved;
    std::deque<GachaPoolModelV2> _pools; // in table order
    float _updateTimer = 0;
    Subscriptions _subscriptions;

    GachaStage _stage;
    Phase _phase = Phase::Off;
    bool _isFromOtherPage = false;
};

} // namespace AppLogic
