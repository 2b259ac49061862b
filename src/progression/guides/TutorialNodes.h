#pragma once

#include "config/enums/CrowdEnums.h"
#include "crowd/ai/CrowdActorAi_Interaction.h"
#include "platform/motion/Tween.h"
#include "progression/guides/TutorialFlowGraphModel.h"
#include "ui/pages/UIPageId.h"

#include <string>

namespace AppLogic {

/// A step that is over at once.
class InstantNode : public TutorialNode {
public:
    Task<> Run() const final;

private:
    virtual void Do() const = 0;
};

/// A step that takes so many real seconds, or waits that long at most.
struct TimedNode : TutorialNode {
    float Seconds = 0;

    template <class F> void Fields(F& f) { FIELDS(f, Seconds); }
    float MaxSeconds() const final { return Seconds; }
};

struct DelayNode final : TimedNode {
    Task<> Run() const override;
};

/// Sets the pace of the game until the next such step, or the end of the graph. What is left out runs as usual.
struct PaceNode final : InstantNode {
    float TimeRate = 1, CrowdSpeedRate = 1;
    bool PauseGame = false, PauseSimTime = false, PauseCrowdSpawner = false;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, TimeRate, CrowdSpeedRate, PauseGame, PauseSimTime, PauseCrowdSpawner);
    }
    void Do() const override;
};

/// The map's opening, which a tap cuts short.
struct OpeningCinematicNode final : TimedNode {
    Task<> Run() const override;
};

/// The camera comes down on that point of the map.
struct CameraZoomInNode final : TimedNode {
    Vec3 Position{0};

    template <class F> void Fields(F& f)
    {
        TimedNode::Fields(f);
        FIELDS(f, Position);
    }
    Task<> Run() const override;
};

struct MoveCameraNode final : TimedNode {
    Vec3 Position{0};
    float Size = 28;
    Ease Easing = Ease::InOutCubic;

    template <class F> void Fields(F& f)
    {
        TimedNode::Fields(f);
        FIELDS(f, Position, Size, Easing);
    }
    Task<> Run() const override;
};

struct SelectDevZoneNode final : InstantNode {
    int DevZoneId = 0;

    template <class F> void Fields(F& f) { FIELDS(f, DevZoneId); }
    void Do() const override;
};

/// A zone's clerk says a line.
struct SpeakNode final : TimedNode {
    int DevZoneId = 0;
    std::string Idt;
    SimActorLinesEmojiType Emoji{};

    template <class F> void Fields(F& f)
    {
        TimedNode::Fields(f);
        FIELDS(f, DevZoneId, Idt, Emoji);
    }
    Task<> Run() const override;
};

struct SpawnByPasswordNode final : InstantNode {
    std::string Password;
    int CrowdNum = 0;

    template <class F> void Fields(F& f) { FIELDS(f, Password, CrowdNum); }
    void Do() const override;
};

/// The facility sends a vehicle with the first guests.
struct OpeningWaveNode final : InstantNode {
    int FacilityId = 0;
    int CrowdNum = 0;

    template <class F> void Fields(F& f) { FIELDS(f, FacilityId, CrowdNum); }
    void Do() const override;
};

/// Until the first guest has stepped out of the facility's vehicle.
struct WaitForOpeningWaveNode final : TimedNode {
    int FacilityId = 0;

    template <class F> void Fields(F& f)
    {
        TimedNode::Fields(f);
        FIELDS(f, FacilityId);
    }
    Task<> Run() const override;
};

NAMED_ENUM(GuideEvent, int, BoardingPrepare, BoardingStart, AircraftActionEarning);

struct WaitForEventNode final : TimedNode {
    GuideEvent Event{};

    template <class F> void Fields(F& f)
    {
        TimedNode::Fields(f);
        FIELDS(f, Event);
    }
    Task<> Run() const override;
};

/// Until some guest has come this far with the facility.
struct WaitForPassengerNode final : TimedNode {
    int FacilityId = 0;
    CrowdActorAi_InteractionState State = CrowdActorAi_InteractionState::Interaction;

    template <class F> void Fields(F& f)
    {
        TimedNode::Fields(f);
        FIELDS(f, FacilityId, State);
    }
    Task<> Run() const override;
};

struct WaitWhilePageIsOpenNode final : TimedNode {
    UIPageId Page{};

    template <class F> void Fields(F& f)
    {
        TimedNode::Fields(f);
        FIELDS(f, Page);
    }
    Task<> Run() const override;
};

/// The hand stands on what is registered under the id. Skipped when nothing is.
struct PointNode final : TimedNode {
    std::string Id;

    template <class F> void Fields(F& f)
    {
        TimedNode::Fields(f);
        FIELDS(f, Id);
    }
    Task<> Run() const override;
};

/// Leaves cargo at a terminal, whose bubbles show only while they hold some.
struct SpawnOrderResourceNode final : InstantNode {
    int DevZoneId = 0;
    int HowMany = 0;

    template <class F> void Fields(F& f) { FIELDS(f, DevZoneId, HowMany); }
    void Do() const override;
};

struct SpawnBattlePassStarNode final : InstantNode {
    int DevZoneId = 0;

    template <class F> void Fields(F& f) { FIELDS(f, DevZoneId); }
    void Do() const override;
};

struct SetExtraCashFeatureReadyNode final : InstantNode {
    void Do() const override;
};

} // namespace AppLogic
