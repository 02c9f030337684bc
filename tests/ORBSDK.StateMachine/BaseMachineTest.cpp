/*
 * Runs a small traffic light through the state machine and records what its states and its change
 * event do, in order, in one list. The states share a Road as their target, which holds that list,
 * two event sources and a hook for leaving red. Most cases concern nested calls: a state changes
 * the state, or disposes the machine, while it is being entered, left or called back. The recorded
 * order shows which step of a change has run at that point.
 */
#include "ORBSDK.StateMachine/BaseMachine.h"
#include "Kiln/TestEngine.h"

using namespace Quorvel;

namespace {

enum class Light { Off, Green, Yellow, Red };

using Calls = std::vector<std::string>;

struct Road {
    Calls calls;
    Kiln::Subject<bool> button;
    Kiln::Subject<bool> seconds;
    // Starts as an empty function, so RedState can call it without a check.
    std::function<void()> whenRedIsLeft = [] {};
};

// Waits for the button, and still runs code after the machine has left this state.
struct OffState : BaseState<Light, Road*> {
    void OnActivate() override {
        Target->calls.push_back("off");
        // Kept in a member, so this subscription lasts until the state object is freed. The one
        // for seconds goes into Subscriptions and ends as soon as the state is left.
        pressed = Target->button.Subscribe([this](bool) {
            // The whole change to red runs inside this call. The next line still uses Target, so
            // the machine must not free this state before the callback has returned.
            ChangeState(Light::Red);
            Target->calls.push_back("off is over");
        });
        Target->seconds.Subscribe([this](bool) { Target->calls.push_back("blinks"); }).AddTo(Subscriptions);
    }
    void OnDeactivate() override {}
    Kiln::Subscription pressed;
};

// Changes to the next state while it is being entered, and still runs code afterwards.
struct YellowState : BaseState<Light, Road*> {
    void OnActivate() override {
        ChangeState(Light::Red);
        Target->calls.push_back(IsActive() ? "yellow active" : "yellow over");
        ChangeState(Light::Green); // ignored: the machine has left this state
    }
    // The state still counts as active while it is being left.
    void OnDeactivate() override { Target->calls.push_back(IsActive() ? "leaves yellow" : "wrong"); }
};

struct RedState : BaseState<Light, Road*> {
    // The provider takes sign from the container, where the fixture has bound it.
    explicit RedState(std::string& sign) : sign(sign) {}
    void OnActivate() override { Target->calls.push_back(sign); }
    void OnDeactivate() override {
        Target->calls.push_back("leaves red");
        // Empties the hook before calling it, so a hook that changes the state runs once, and not
        // again when red is left later.
        std::exchange(Target->whenRedIsLeft, [] {})();
    }
    std::string& sign;
};

struct TrafficLight : BaseMachine<Light> {};

class BaseMachineTest : public Kiln::EngineTest {
protected:
    BaseMachineTest() {
        // The machine's states need sign when they are built, so it is bound before the first
        // change.
        container->BindInstance(sign);
        StatesProvider<Light>::Install(*container);
        machine.SetProvider(MakeProvider());
        machine.OnStateChanged.Raised()
            .Subscribe([this](Kiln::NoValue) {
                // Writes the previous and the current state as digits: "told 03" means from Off to
                // Red.
                road.calls.push_back("told " + std::to_string(static_cast<int>(machine.PrevState())) +
                                     std::to_string(static_cast<int>(machine.CurrentState())));
            })
            .AddTo(subscriptions);
    }
    std::shared_ptr<IStatesProvider<Light>> MakeProvider() {
        auto provider = std::make_shared<StatesProvider<Light, Road*>>(&road);
        // Green is left out on purpose for the tests: a state without a class can still be entered
        // and is reported.
        provider->State<OffState>(Light::Off).State<YellowState>(Light::Yellow).State<RedState>(Light::Red);
        return provider;
    }

    // The states refer to sign and road, so both are declared before machine and outlive it.
    std::string sign = "stop";
    std::shared_ptr<Kiln::Container> container = Kiln::Container::Make();
    Road road;
    TrafficLight machine;
    Kiln::Subscriptions subscriptions;
};

} // namespace

TEST_F(BaseMachineTest, ReportsEachChangeOnceAndInOrder) {
    machine.SetState(Light::Off); // the first call counts, though Off is the default value
    machine.SetState(Light::Off);
    machine.SetState(Light::Green); // this state has no class
    EXPECT_EQ(road.calls, (Calls{"off", "told 00", "told 01"}));
    road.calls.clear();
    machine.SetState(Light::Yellow);
    // Yellow asks for red while it is entered. Its own change is reported first, then red is
    // entered and reported, and only then does Yellow's code continue. Its request for green adds
    // nothing.
    EXPECT_EQ(road.calls, (Calls{"told 12", "leaves yellow", "stop", "told 23", "yellow over"}));
}

TEST_F(BaseMachineTest, AStateMayLeaveFromItsOwnCallback) {
    machine.SetState(Light::Off);
    road.calls.clear();
    road.button.Publish(true);
    road.seconds.Publish(true); // no longer blinks
    EXPECT_EQ(road.calls, (Calls{"stop", "told 03", "off is over"}));
    EXPECT_TRUE(road.button.HasSubscribers()) << "the state was freed while its callback ran";
    // Freeing happens in a later frame, and it is what ends the subscription to the button.
    Frame(2); // the state is freed
    EXPECT_FALSE(road.button.HasSubscribers());
}

TEST_F(BaseMachineTest, ANewProviderReentersTheStateAndDisposeEndsTheMachine) {
    machine.SetState(Light::Red);
    machine.SetProvider(MakeProvider());
    machine.SetState(Light::Red);
    // Red is set again under a new provider, so it is left and entered anew and reported as a
    // change from 3 to 3.
    EXPECT_EQ(road.calls, (Calls{"stop", "told 03", "leaves red", "stop", "told 33"}));
    EXPECT_EQ(BaseMachine<>::Machines(), std::vector<BaseMachine<>*>{&machine});
    EXPECT_EQ(machine.Name(), "TrafficLight");
    machine.Dispose();
    // A disposed machine ignores this and keeps its last state.
    machine.SetState(Light::Off);
    EXPECT_EQ(machine.CurrentState(), Light::Red);
    EXPECT_TRUE(BaseMachine<>::Machines().empty());
}

TEST_F(BaseMachineTest, AStateMayChangeTheStateAgainWhileItIsLeft) {
    machine.SetState(Light::Red);
    road.calls.clear();
    road.whenRedIsLeft = [this] { machine.SetState(Light::Red); };
    machine.SetState(Light::Off);
    // Off is never entered, as there is no "off", but the change to it is still reported before
    // red is entered again.
    EXPECT_EQ(std::exchange(road.calls, {}), (Calls{"leaves red", "told 30", "stop", "told 03"}));
    machine.SetState(Light::Green);
    EXPECT_EQ(road.calls, (Calls{"leaves red", "told 31"}));
}

TEST_F(BaseMachineTest, AStateMayDisposeTheMachineWhileItIsLeft) {
    machine.SetState(Light::Red);
    road.calls.clear();
    road.whenRedIsLeft = [this] { machine.Dispose(); };
    machine.SetState(Light::Off);
    // Disposal cuts the change short: Off is neither entered nor reported.
    EXPECT_EQ(road.calls, (Calls{"leaves red"}));
}
