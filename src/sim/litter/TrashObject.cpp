/*
 * Takes one piece of litter through its life: Init dresses a pooled object with a model and a
 * bubble, PlayClean sweeps it, and Release gives both objects back. Release may also come without
 * a sweep, or in the middle of one. As the object is reused, Init has to reset whatever an earlier
 * life left behind.
 */
#include "sim/litter/TrashObject.h"

#include "app/account/AccountManager.h"
#include "framework/messages/MessageSystem.h"
#include "platform/host/Host.h"
#include "platform/scene/Pools.h"
#include "platform/scene/SceneObject.h"
#include "platform/tasks/Waits.h"
#include "sim/litter/TrashBubble.h"
#include "sim/scene/SpendMoney.h"
#include "ui/pages/UIManager.h"

namespace AppLogic {
namespace {

constexpr Vec3 BubbleOffset{-1, 2, 1.17f};
constexpr float SecondsOfSweeping = 2, SecondsAfterTheCoins = 0.81f;

} // namespace

void TrashObject::Init(const Template& model, SceneObject& spot)
{
    _refTransform = spot;
    Object().SetPosition(spot.Position());
    _trashObj = Host::Current().Pools().Take(model, TrashObjRoot.Get());
    BroomRoot->SetLocalScale(Vec3(0));
    Animation->Play(SpawnClip);
    FX_Smoke->SetActive(false);
    StopArrow();

    _trashBubble = UIManager::Instance()
                       .OpenWorldUI(WorldUIId::TrashBubble, Object(), /*needAnim=*/true, /*needFollowTransform=*/true,
                           BubbleOffset)
                       .As<TrashBubble>();
    _trashBubble->SetData(*this);
    _isActive = true;
}

void TrashObject::KeepBubbleBefore(SceneObject& other) const
{
    // The lower index wins: with the bubble at 4, another at 7 moves to 4 and one at 2 stays.
    if (_trashBubble)
        other.SetSiblingIndex(std::min(other.SiblingIndex(), _trashBubble->Object().SiblingIndex()));
}

void TrashObject::ShowArrow()
{
    Arrow->SetActive(true);
    ArrowAnimation->Play(ArrowClip);
}

void TrashObject::StopArrow()
{
    Arrow->SetActive(false); // which stops its clip
}

void TrashObject::Deactivate(bool isAnimated)
{
    _isActive = false;
    StopArrow();
    // The reference is emptied first, so the Release that follows a sweep finds no bubble to close
    // again.
    if (TrashBubble* bubble = std::exchange(_trashBubble, {}).Get())
        UIManager::Instance().CloseWorldUI(*bubble, isAnimated);
}

Task<> TrashObject::PlayClean()
{
    Deactivate(/*isAnimated=*/true);
    Animation->Play(CleanClip);
    co_await UnscaledSeconds(SecondsOfSweeping);
    ShowSpendMoney(_trashObj->Position());
    // The reward was booked silently at the tap; listeners learn of it only now, 2 seconds later,
    // along with the coins.
    MessageSystem::Send(AccountManager::CurrencyChangedEvent{GameCurrencyType::Cash, /*IsAddCurrency=*/true});
    co_await UnscaledSeconds(SecondsAfterTheCoins);
}

void TrashObject::Release()
{
    Deactivate(/*isAnimated=*/false);
    // The model hangs below the piece, so it returns to its own pool before the piece goes.
    Host::Current().Pools().GiveBack(*_trashObj);
    Host::Current().Pools().GiveBack(Object());
}

} // namespace AppLogic
