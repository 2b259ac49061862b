#pragma once

#include "config/enums/AdEventId.h"
#include "platform/content/Asset.h"
#include "platform/scene/Component.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "ui/rewards/Reward.h"

#include <optional>

namespace AppLogic {

class CellList;
class CountDown;

/// A pack is `Sold` with what it holds: nobody who owns its aircraft can buy it, but its buyer owns it at once.
enum class RewardState { Shown, Sold, Locked, Claimable, Claimed };

/// A reward of any kind on a tile that says whether it can be had.
class RewardCell final : public Component {
public:
    template <class F> void Fields(F& f)
    {
        FIELDS(f, _ground, _icon, _aircraft, _quality, _value, _minutes, _lock, _check, _video);
        FIELDS(f, _plainGround, _claimableGround, _claimedGround, _videoSign, _ticketSign, _namesAircraft);
    }

    /// Until the reward is claimed, a mark says what its placement would take: a video, a ticket, or nothing.
    void Show(const Reward& reward, RewardState state = RewardState::Shown, std::optional<AdEventId> placement = {});

    /// A cell for each reward, in a list of reward cells.
    static void ShowAll(CellList& list, const Rewards& rewards, RewardState state = RewardState::Shown);

private:
    Link<Picture> _ground, _icon, _aircraft, _quality, _video;
    Link<Label> _value, _minutes;
    Link<SceneObject> _lock, _check;
    AssetLink<Sprite> _plainGround, _claimableGround, _claimedGround, _videoSign, _ticketSign;
    bool _namesAircraft = false;
};

/// A reward with what it is for, and at the right its button, the time to wait for it, or a check.
class RewardRow final : public Component {
public:
    Link<Button> BtnCollect; // shown while claimable
    Link<CountDown> Wait; // shown while locked

    template <class F> void Fields(F& f) { FIELDS(f, BtnCollect, Wait, _icon, _value, _detail, _check, _claimable); }

    void Show(const Reward& reward, std::string_view detail, RewardState state);

private:
    Link<Picture> _icon;
    Link<Label> _value, _detail;
    Link<SceneObject> _check, _claimable;
};

} // namespace AppLogic
