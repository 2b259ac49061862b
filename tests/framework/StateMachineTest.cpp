/*
 * Builds a small tree of states, switches between them and checks which callbacks run and in what
 * order. Each callback adds a mark and the state's name to one shared string, and Told() hands
 * that string over and empties it, so an expectation covers only what happened since the last
 * call. A test can also hook into the moment of entry through onEnter to change the activation or
 * ask for another switch. Both are globals, so the fixture resets them around every test.
 */
#include "framework/states/StateMachine.inl"
#include "platform/core/RunState.h"

#include <gmock/gmock.h>

using namespace Vornet;
using testing::HasSubstr;
using testing::ThrowsMessage;

namespace {

// Lost is never added to a tree; it stands for an id that can't be found.
NAMED_ENUM(Id, int, Root, Zone, Detail, Shop, Lost);

using Machine = StateMachine<Id>;

std::string story;
std::function<void(Id, State<Id>::Activation&)> onEnter;

// Writes the marks that the tests read: + entered, < entered by going back, - left, = now the
// innermost active state, ^ moved to the stack's top, x removed from the stack.
struct Plain : State<Id> {
    void Tell(const std::string& what) { story += what + Platform::ToString(StateId()) + " "; }

    void OnActive(Activation& activation) override
    {
        Tell(activation.FromRevert ? "<" : "+");
        if (onEnter)
            onEnter(StateId(), activation);
    }
    void OnDeactivate(State&) override { Tell("-"); }
    void OnBecomeLastActiveState() override { Tell("="); }
    void OnMoveToStackTop(StateParamBase*) override { Tell("^"); }
    void OnRemoveFromStack(StateParamBase*) override { Tell("x"); }
};

struct ZoneParam : StateParamBase {
    int ZoneId = 0;
};

struct ZoneState : Plain {
    int ZoneId = 0;
    bool SavesTemporary = false;

    // Naming a type makes the parameter compulsory: a GoTo without one throws, and such a state
    // can't be the fallback.
    const std::type_info* StateParamType() const override { return &typeid(ZoneParam); }
    void OnActive(Activation& activation) override
    {
        // Taken before the base call, so that onEnter already finds the zone set.
        ZoneId = activation.Param<ZoneParam>().ZoneId;
        Plain::OnActive(activation);
    }
    void OnDeactivate(State& target) override
    {
        // Wiped on leaving, so a zone seen after going back can only come from the saved
        // parameter. This also means that OnPushToStack has to run before this.
        ZoneId = 0;
        Plain::OnDeactivate(target);
    }
    StateParamBase* OnPushToStack() override
    {
        // The stack needs a parameter from the persistent pool, since a temporary one may be
        // handed out again while the stack still holds it.
        auto& saved = SavesTemporary ? StateParamPool::GetTempStateParam<ZoneParam>()
                                     : StateParamPool::GetPersistentStateParam<ZoneParam>();
        saved.ZoneId = ZoneId;
        return &saved;
    }
};

struct ShopState : Plain {
    ZoneState* Zone = nullptr;
    // Fails when the id isn't in the tree or its state isn't of the field's type.
    void BindStateRefs() override { BindStateRef(Zone, Id::Zone); }
};

/// Root holds Zone, with Detail below it, and Shop. Tests begin in Detail, for zone 7.
class States : public testing::Test {
protected:
    States()
    {
        // BeginSubStates makes the state added last the parent of those that follow, and
        // EndSubStates goes back up a level. The id given to EndBuild is the fallback for when
        // there is nothing to go back to.
        auto builder = Machine::BeginBuild();
        builder.State<Plain>(Id::Root).BeginSubStates();
        builder.State<ZoneState>(Id::Zone).BeginSubStates().State<Plain>(Id::Detail).EndSubStates();
        machine = builder.State<ShopState>(Id::Shop).EndSubStates().EndBuild(Id::Root);

        story.clear();
        // Parents are entered before their children. The parameter is meant for Zone, which is
        // entered on the way to Detail.
        machine->GoTo(Id::Detail, false, Zone(7));
        EXPECT_EQ(Told(), "+Root +Zone +Detail =Detail ");
    }
    ~States() override
    {
        // The hooks capture the fixture by reference; one left behind would reach a dead machine
        // in the next test.
        onEnter = nullptr;
        Platform::EndRun();
    }

    // The result belongs to the pool and is only good until RecycleTempStateParam frees it for
    // reuse.
    static ZoneParam& Zone(int id)
    {
        auto& param = StateParamPool::GetTempStateParam<ZoneParam>();
        param.ZoneId = id;
        return param;
    }
    static std::string Told() { return std::exchange(story, {}); }

    std::unique_ptr<Machine> machine;
};

} // namespace

TEST_F(States, GoingBackRestoresWhatWasLeftThenFallsBack)
{
    machine->GoTo(Id::Shop, true);
    EXPECT_EQ(Told(), "-Detail -Zone +Shop =Shop ");
    StateParamPool::RecycleTempStateParam();
    Zone(8); // reuses the first parameter, which must not be the saved one

    machine->RevertToPreviousState();
    EXPECT_EQ(Told(), "-Shop <Zone <Detail =Detail ");
    EXPECT_EQ(machine->GetState<ShopState>(Id::Shop).Zone->ZoneId, 7);

    // The stack is empty now, so the machine falls back to Root. Root was active all along and
    // isn't entered again; it only becomes the innermost state.
    machine->RevertToPreviousState();
    EXPECT_EQ(Told(), "-Detail -Zone =Root ");
}

TEST_F(States, OnlyASwitchThatLeavesSomethingIsRemembered)
{
    // Detail is already the active state, so nothing is left and nothing may be pushed.
    machine->GoTo(Id::Detail, true);
    EXPECT_EQ(Told(), "");
    EXPECT_FALSE(machine->IsInStateStack(Id::Detail));

    machine->GoTo(Id::Shop, true);
    Told();
    machine->GoTo(Id::Detail, true, Zone(8));
    EXPECT_EQ(Told(), "^Detail -Shop +Zone +Detail =Detail ");

    // Zone is already active as Detail's parent, so only Detail is left. Clearing with Shop then
    // reports Shop and Detail as removed, yet going back still leads to Shop.
    machine->GoTo(Id::Zone, true);
    machine->ClearStateStack(Id::Shop);
    machine->RevertToPreviousState();
    EXPECT_EQ(Told(), "-Detail =Zone xShop xDetail -Zone <Shop =Shop ");
}

TEST_F(States, AStateCanCutARevertShortButNoOtherSwitch)
{
    // Every entry asks to interrupt. Going back to Detail therefore stops at Zone, while the plain
    // GoTo below runs through to Detail.
    onEnter = [](Id, auto& activation) { activation.InterruptRecovery = true; };
    machine->GoTo(Id::Shop, true);
    machine->RevertToPreviousState();
    EXPECT_EQ(machine->LastActiveState()->StateId(), Id::Zone);

    machine->GoTo(Id::Shop, false);
    machine->GoTo(Id::Detail, false, Zone(8));
    EXPECT_TRUE(machine->IsActive(Id::Detail));
}

TEST_F(States, ASwitchAskedForDuringASwitchRunsAfterIt)
{
    machine->GoTo(Id::Root, false);
    Told();
    onEnter = [&](Id id, auto&) {
        if (id == Id::Zone)
            machine->GoTo(Id::Shop, false);
    };

    machine->GoTo(Id::Detail, false, Zone(8));

    // The request made inside Zone's entry waits until Detail has been entered too. There is no
    // =Detail, because only the state in which the whole chain ends is told that it is the last
    // one.
    EXPECT_EQ(Told(), "+Zone +Detail -Detail -Zone +Shop =Shop ");
}

TEST_F(States, AFailedSwitchDropsTheQueueAndLeavesTheMachineUsable)
{
    // Both requests queue up behind the switch to Shop. The first fails for want of a parameter,
    // and its exception leaves through the outer GoTo.
    onEnter = [&](Id, auto&) {
        machine->GoTo(Id::Zone, false); // without its parameter
        machine->GoTo(Id::Shop, false);
    };
    EXPECT_THAT([&] { machine->GoTo(Id::Shop, false); },
        ThrowsMessage<std::logic_error>(HasSubstr("[Shop->Zone]：状态需要参数，但是没有传入！")));
    onEnter = nullptr;
    Told();

    machine->GoTo(Id::Zone, false, Zone(8));

    // No +Shop: the second request went with the queue. No -Shop either, as Shop was no longer
    // active after the failed switch.
    EXPECT_EQ(Told(), "+Zone =Zone ");
}

TEST_F(States, TheStackRefusesAParameterThatWouldBeReusedUnderIt)
{
    machine->GetState<ZoneState>(Id::Zone).SavesTemporary = true;

    EXPECT_THAT(
        [&] { machine->GoTo(Id::Shop, true); }, ThrowsMessage<std::logic_error>(HasSubstr("GetPersistentStateParam")));
}

TEST_F(States, MistakesInTheTreeAreNamed)
{
    // In order the messages say: id added twice, no state added yet, not adding sub-states, the
    // fallback can't take a parameter, target state missing, field type mismatch, state type
    // mismatch, id missing. The sixth puts a ShopState under the Zone id, so its own Zone field
    // meets the wrong type.
    const std::pair<std::function<void()>, const char*> mistakes[] = {
        {[] { Machine::BeginBuild().State<Plain>(Id::Root).State<Plain>(Id::Root); }, "状态Id重复添加！StateId：Root"},
        {[] { Machine::BeginBuild().BeginSubStates(); }, "当前没添加任何状态"},
        {[] { Machine::BeginBuild().EndSubStates(); }, "当前没有进入子状态添加模式"},
        {[] { Machine::BeginBuild().State<ZoneState>(Id::Zone).EndBuild(Id::Zone); }, "保底状态不能有参数"},
        {[] { Machine::BeginBuild().State<ShopState>(Id::Shop).EndBuild(Id::Shop); }, "目标状态不存在！StateId：Zone"},
        {[] { Machine::BeginBuild().State<ShopState>(Id::Zone).EndBuild(Id::Zone); }, "字段类型不匹配"},
        {[&] { machine->GetState<Plain>(Id::Zone); }, "状态类型不匹配"},
        {[&] { machine->IsActive(Id::Lost); }, "状态Id不存在！StateId：Lost"},
    };
    for (const auto& [mistake, message] : mistakes)
        EXPECT_THAT(mistake, ThrowsMessage<std::logic_error>(HasSubstr(message)));
}
