/*
 * Drives scene objects through the engine's world and checks which calls their components get, and
 * when. Teller writes every lifecycle call into a shared list, and hooks let a test hide, destroy,
 * add or throw in the middle of such a call. Most tests copy a prototype into the world, which
 * injects and creates its components, then run frames and compare the list. The rest cover
 * services, references inside copies, the lifetime of objects, and how objects are found, moved
 * and anchored.
 */
#include "Kiln/base/Log.h"
#include "Kiln/container/Container.h"
#include "Kiln/controls/Button.h"
#include "Kiln/objects/Class.h"
#include "Kiln/tasks/Routine.h"
#include "Kiln/tasks/Task.h"

#include "Kiln/TestEngine.h"

using namespace Kiln;

using WorldTest = EngineTest;
using Calls = std::vector<std::string>;

namespace {

// Points to the list of the running test. The TellerTest constructor sets it before any Teller
// exists, and Tell relies on that.
Calls* log = nullptr;

// Records its lifecycle calls.
class Teller : public Component {
public:
    // The registered fields are the ones whose values a copy is expected to take over, as
    // ReferencesInsideACopyPointInsideIt checks.
    static void Describe(ClassInfo& info) {
        Class<Teller>(info).Field("Friend", &Teller::Friend).Field("Number", &Teller::Number);
    }
    // Records the call before it runs the hook, so the list shows the injection even if the hook
    // throws.
    void Construct(Container&) {
        Tell("injected");
        if (atInjection) atInjection(*this);
    }
    // Names the method that injection calls. A derived class may have its own, which then runs
    // after this one.
    static constexpr auto Injection = &Teller::Construct;

    void OnCreated() override {
        Tell("created");
        if (atCreation) atCreation(*this);
    }
    void OnEnabled() override { Tell("enabled"); }
    void OnStart() override { Tell("started"); }
    void OnFrame() override { Tell("frame"); }
    void OnLateFrame() override { Tell("late"); }
    void OnDisabled() override {
        Tell("disabled");
        if (atDisabling) atDisabling(*this);
    }
    void OnDestroyed() override { Tell("destroyed"); }

    // Touches the component again after the wait, so its memory has to last until the task ends,
    // even if the object is destroyed meanwhile.
    Task<> Rest() {
        co_await Seconds(1);
        Tell("rested");
    }
    // Uses the object's name at the time of the call, so a copy shows up as "A(Clone)" until a
    // test renames it.
    void Tell(const std::string& what) const { log->push_back(Object().Name() + " " + what); }

    Ref<Teller> Friend;
    int Number = 0;
    // The hooks are shared by all Tellers, derived ones included. A hook that adds or copies
    // objects must therefore check which one it was called for.
    static inline std::function<void(Teller&)> atInjection;
    static inline std::function<void(Teller&)> atCreation;
    static inline std::function<void(Teller&)> atDisabling;
};

class LouderTeller : public Teller {
public:
    void Init(Container&) { Tell("injected louder"); }
    static constexpr auto Injection = &LouderTeller::Init;
    static void Describe(ClassInfo& info) { Class<LouderTeller>(info).Base<Teller>(); }
};

// Uses a service in its injection function.
class Reader : public Component {
public:
    // Reads the service during injection, so a missing one makes the injection itself fail.
    void Init() { seen = *_letter; }
    static constexpr auto Injection = &Reader::Init;

    std::string seen;

private:
    Need<const std::string> _letter{*this};
};

// Shows the tab that a button names.
struct Tabs : Component {
    // Makes Show available by name, so that a button's stored call can find it.
    static void Describe(ClassInfo& info) { Class<Tabs>(info).Operation("Show", &Tabs::Show); }
    void Show(const Ref<SceneObject>& tab) { shown = tab; }
    Ref<SceneObject> shown;
};

class TellerTest : public EngineTest {
protected:
    // Clears the hooks of the test before, which may have captured variables that are gone.
    TellerTest() {
        log = &calls;
        Teller::atInjection = nullptr;
        Teller::atCreation = nullptr;
        Teller::atDisabling = nullptr;
    }

    // Returns the calls since the last time.
    Calls TakeCalls() { return std::exchange(calls, {}); }

    // Builds an object outside the world. Its Teller gets no calls, so the lists contain only
    // those of the copies.
    std::shared_ptr<SceneObject> Prototype(const std::string& name) {
        auto object = std::make_shared<SceneObject>(name);
        object->AddComponent<Teller>();
        return object;
    }

    std::shared_ptr<Container> container = Container::Make();
};

} // namespace

TEST_F(TellerTest, LifecycleCallsComeInOrder) {
    const auto original = Prototype("A");
    original->AddChild(Prototype("B"));
    auto& copy = engine.world.Copy(*original, container);
    // Each stage is finished for the whole tree before the next begins, parents first. Thus A can
    // rely in OnCreated on B having been injected. Only the root gets the suffix "(Clone)".
    EXPECT_EQ(TakeCalls(), (Calls{"A(Clone) injected", "B injected", "A(Clone) created", "B created",
                                  "A(Clone) enabled", "B enabled"}));
    copy.SetName("A");
    Frame();
    EXPECT_EQ(TakeCalls(), (Calls{"A started", "B started", "A frame", "B frame", "A late", "B late"}));
    copy.Destroy();
    // Destroy only marks the object; it still gets the next frame's calls and is taken down after
    // them.
    EXPECT_FALSE(copy.IsDestroyed());
    Frame();
    EXPECT_EQ(TakeCalls(), (Calls{"A frame", "B frame", "A late", "B late", "A disabled", "B disabled",
                                  "A destroyed", "B destroyed"}));
}

TEST_F(TellerTest, AnObjectThatWasNeverActiveIsOnlyInjectedAndEndsItsSubscriptions) {
    const auto original = Prototype("A");
    original->SetActive(false);
    auto& copy = engine.world.Copy(*original, container);
    Property<int> value(0);
    int seen = 0;
    // The subscription belongs to the copy, so it must end with it even though no lifecycle call
    // ever ran.
    value.Subscribe([&](int each) { seen = each; }).AddTo(copy);
    value.Set(1);
    Frame();
    copy.DestroyNow();
    value.Set(2);
    EXPECT_EQ(seen, 1);
    EXPECT_EQ(TakeCalls(), Calls{"A(Clone) injected"});
}

TEST_F(TellerTest, InjectionRunsTheBaseClassFirst) {
    const auto original = std::make_shared<SceneObject>("A");
    original->AddComponent<LouderTeller>();
    // Hidden, so that the list holds nothing but the injections.
    original->SetActive(false);
    engine.world.Copy(*original, container);
    EXPECT_EQ(TakeCalls(), (Calls{"A(Clone) injected", "A(Clone) injected louder"}));
}

TEST_F(TellerTest, ACopyGetsTheServicesThatItNeeds) {
    const LogSink errors;
    const auto original = std::make_shared<SceneObject>("A");
    original->AddComponent<Reader>();
    // The container has no string yet. The copy is still made, and only its component is marked as
    // broken; the error goes to the log.
    EXPECT_TRUE(engine.world.Copy(*original, container).Get<Reader>()->IsBroken());
    const std::string letter = "dear farmer";
    container->BindInstance(letter);
    EXPECT_EQ(engine.world.Copy(*original, container).Get<Reader>()->seen, letter);
}

TEST_F(TellerTest, TheButtonsOfACopiedMenuSwitchItsOwnTabs) {
    auto& menu = engine.world.Make("menu");
    auto& tabs = menu.AddComponent<Tabs>();
    const Ref<SceneObject> shop(engine.world.Make("shop", &menu));
    // The stored call consists of a target component, an operation and its argument, packed in a
    // std::any.
    menu.AddComponent<Button>().OnClick.SetCalls({{tabs, tabs.Info().FindOperation("Show"), std::any(shop)}});

    const auto& copy = engine.world.Copy(menu, container);
    copy.Get<Button>()->Click();
    // Copying has to redirect both the target and the reference inside the std::any. Otherwise the
    // copied button would switch the tabs of the original menu.
    EXPECT_EQ(copy.Get<Tabs>()->shown.Get(), copy.FindChild("shop"));
    EXPECT_FALSE(tabs.shown);
}

TEST_F(TellerTest, ObjectsMayHideAndDestroyThemselvesInsideTheirOwnCalls) {
    // B and C change the tree while the world is still going through it to create components. D
    // comes after both and must not be skipped.
    Teller::atCreation = [](Teller& self) {
        if (self.Object().Name() == "B") self.Object().SetActive(false);
        if (self.Object().Name() == "C") self.Object().DestroyNow();
    };
    const auto original = Prototype("A");
    for (const auto* name : {"B", "C", "D"})
        original->AddChild(Prototype(name));
    engine.world.Copy(*original, container);
    TakeCalls();
    Frame();
    EXPECT_EQ(TakeCalls(), (Calls{"A(Clone) started", "D started", "A(Clone) frame", "D frame",
                                  "A(Clone) late", "D late"}));
}

TEST_F(TellerTest, AComponentAddedInsideOnCreatedGetsAllLaterCalls) {
    Teller::atCreation = [](Teller& self) {
        // The added component runs this same hook, so the check for a single component keeps it
        // from adding others without end.
        if (self.Object().Components().size() == 1) self.Object().AddComponent<LouderTeller>();
    };
    engine.world.Copy(*Prototype("A"), container).SetName("A");
    TakeCalls();
    Frame();
    // Every call appears twice because both components write the same object name.
    EXPECT_EQ(TakeCalls(), (Calls{"A started", "A started", "A frame", "A frame", "A late", "A late"}));
}

TEST_F(TellerTest, ObjectsMadeDuringAnInjectionGetOnCreatedWithTheRest) {
    const auto item = Prototype("Item");
    Teller::atInjection = [&](Teller& self) {
        // The hook also runs for Item and B; without this check each new Item would make another
        // one.
        if (self.Object().Name() != "A(Clone)") return;
        engine.world.Copy(*item, container, &self.Object());
    };
    const auto original = Prototype("A");
    original->AddChild(Prototype("B"));
    engine.world.Copy(*original, container);
    // Item is injected at once, inside A's injection, but joins the later stages with the others.
    // It comes after B there because it was made last.
    EXPECT_EQ(TakeCalls(), (Calls{"A(Clone) injected", "Item(Clone) injected", "B injected",
                                  "A(Clone) created", "B created", "Item(Clone) created", "A(Clone) enabled",
                                  "B enabled", "Item(Clone) enabled"}));
}

TEST_F(TellerTest, AComponentWhoseInjectionFailsGetsNoLifecycleCalls) {
    const LogSink errors;
    // Only B's Teller fails. It gets no further calls, while A above it goes on as usual.
    Teller::atInjection = [](Teller& self) {
        if (self.Object().Name() == "B") throw Error("nothing there");
    };
    const auto original = Prototype("A");
    original->AddChild(Prototype("B"));
    engine.world.Copy(*original, container).SetName("A");
    TakeCalls();
    Frame();
    EXPECT_EQ(TakeCalls(), (Calls{"A started", "A frame", "A late"}));
    // The path still says "A(Clone)" because the error was logged during the copy, before the new
    // name was set.
    EXPECT_TRUE(
        errors.Has(LogLevel::Exception, "the injection of Teller on A(Clone)/B: Error: nothing there"));
}

TEST_F(TellerTest, AnObjectMayBeDestroyedWhileItIsBeingHidden) {
    Teller::atDisabling = [](Teller& self) { self.Object().DestroyNow(); };
    const auto original = Prototype("A");
    // With two components the hook runs twice, so the second DestroyNow meets an object that is
    // already being destroyed. Each component must still get one disabled and one destroyed call.
    original->AddComponent<Teller>();
    auto& copy = engine.world.Copy(*original, container);
    Frame();
    copy.SetName("A");
    TakeCalls();
    copy.SetActive(false);
    Frame(2); // the memory is gone now
    EXPECT_EQ(TakeCalls(), (Calls{"A disabled", "A disabled", "A destroyed", "A destroyed"}));
}

TEST_F(TellerTest, AComponentEnabledInsideOnCreatedStaysIdleInAHiddenObject) {
    Teller::atCreation = [](Teller& self) {
        self.SetEnabled(false);
        self.SetEnabled(true);
        self.Object().SetActive(false);
    };
    auto& copy = engine.world.Copy(*Prototype("A"), container);
    TakeCalls();
    Frame();
    copy.DestroyNow();
    Frame(2); // the memory is gone now
    // Had the component been enabled, "disabled" would come before "destroyed".
    EXPECT_EQ(TakeCalls(), Calls{"A(Clone) destroyed"});
}

TEST_F(TellerTest, AnObjectShownAgainInsideOnDisabledIsFullyActiveUnlessDestroyed) {
    Teller::atDisabling = [](Teller& self) {
        // Hides the object, which is already being hidden, and shows it again, so the outer call
        // must not carry on as if it were still hidden.
        self.Object().SetActive(false);
        self.Object().SetActive(true);
    };
    const auto original = Prototype("A");
    original->AddComponent<Teller>();
    original->AddChild(Prototype("B"));
    auto& copy = engine.world.Copy(*original, container);
    copy.SetName("A");
    Frame();
    copy.SetActive(false);
    TakeCalls();
    Frame();
    // The three Tellers get one call each per stage, so none was lost or registered twice. They
    // don't start again, since OnStart ran in the earlier frame.
    EXPECT_EQ(TakeCalls(), (Calls{"A frame", "B frame", "A frame", "A late", "B late", "A late"}));

    const auto kept = copy.shared_from_this(); // as a waiting task would keep it
    // The hook tries to show the object again while it is being destroyed, and that must have no
    // effect.
    copy.DestroyNow();
    TakeCalls();
    Frame(2);
    EXPECT_EQ(TakeCalls(), Calls{});
    EXPECT_FALSE(kept->Get<Teller>()->IsActive());
}

TEST_F(TellerTest, AnObjectIsDestroyedThoughSubscribersThrow) {
    const LogSink errors;
    auto& object = engine.world.Make("A");
    // Thrown from both streams in turn, the error may neither stop the destruction nor keep the
    // second subscriber from being called.
    const auto fail = [](bool) { throw Error("no"); };
    const auto a = object.WhenDisabled().Subscribe(fail);
    const auto b = object.WhenDestroyed().Subscribe(fail);
    object.Destroy();
    Frame();
    EXPECT_EQ(engine.world.Find("A"), nullptr);
    EXPECT_EQ(errors.Entries().size(), 2U);
}

TEST_F(TellerTest, AComponentLivesUntilItsLastTaskEnds) {
    auto& object = engine.world.Make("A");
    // Watches the memory without keeping it alive.
    const std::weak_ptr<SceneObject> memory = object.weak_from_this();
    Forget(object.AddComponent<Teller>().Rest(), "resting");
    object.Destroy();
    Frame(2);
    // The object is destroyed by now, but the waiting task still holds its memory. It is freed
    // once the task has written its last line.
    ASSERT_FALSE(memory.expired());
    Play(1);
    EXPECT_EQ(calls.back(), "A rested");
    EXPECT_TRUE(memory.expired());
}

TEST_F(TellerTest, ClearingASceneDestroysObjectsMadeOrMovedMeanwhile) {
    auto& pool = engine.world.Make("Pool");
    pool.KeepAcrossScenes();
    auto& object = engine.world.Make("A");
    engine.world.Make("B", &object);
    // While A is destroyed, its child flees to the kept Pool and a new root appears. A single pass
    // over the objects known at the start would miss both.
    const auto a = object.WhenDestroyed().Subscribe([&](bool) {
        object.FindChild("B")->SetParent(&pool);
        engine.world.Make("C");
    });
    engine.world.ClearScene();
    EXPECT_TRUE(pool.Children().empty());
    // Pool itself survives but isn't counted among the roots.
    EXPECT_TRUE(engine.world.Roots().empty());
}

TEST_F(TellerTest, ReferencesInsideACopyPointInsideIt) {
    const auto original = Prototype("A");
    original->AddChild(Prototype("B"));
    auto* inner = original->Children()[0]->Get<Teller>();
    original->Get<Teller>()->Friend = inner;
    inner->Friend = original->Get<Teller>();
    inner->Number = 7;
    auto& copy = engine.world.Copy(*original, container);
    // GetInChildren looks at the object itself first, so this is the Teller of the copied A, and
    // its Friend is the one in the copied B.
    auto* copiedInner = copy.GetInChildren<Teller>()->Friend.Get();
    EXPECT_EQ(copiedInner, copy.Children()[0]->Get<Teller>());
    EXPECT_EQ(copiedInner->Number, 7);
    // The two point at each other, so references can only be redirected once the whole tree has
    // been copied.
    EXPECT_EQ(copiedInner->Friend.Get(), copy.Get<Teller>());
}

TEST_F(TellerTest, AReferenceToADestroyedObjectReadsAsMissing) {
    auto& object = engine.world.Make("A");
    const Ref<Teller> teller = object.AddComponent<Teller>();
    const Ref<SceneObject> reference = object;
    object.DestroyNow();
    Frame(2); // the memory is gone now
    EXPECT_FALSE(teller);
    EXPECT_EQ(reference.Get(), nullptr);
    // Get gives null for a destroyed object, while the arrow throws instead of following a null
    // pointer.
    EXPECT_THROW(reference->Name(), InvalidOperationError);
}

TEST_F(TellerTest, AnErrorInOneCallLeavesTheOthersAlone) {
    Teller::atCreation = [](Teller&) { throw Error("a stone"); };
    const LogSink errors;
    engine.world.Copy(*Prototype("A"), container);
    // The failed OnCreated is logged, and the component is enabled all the same. A failed
    // injection, by contrast, ends its calls.
    EXPECT_EQ(TakeCalls().back(), "A(Clone) enabled");
    EXPECT_TRUE(errors.Has(LogLevel::Exception, "Teller.OnCreated on A(Clone): Error: a stone"));
}

TEST_F(TellerTest, TimersAndFrameStreamsKeepTheirPlaceInTheFrame) {
    auto& object = engine.world.Make("A");
    object.AddComponent<Teller>();
    Frame();
    TakeCalls();
    const auto three = AfterFrames(3).Subscribe([&](std::int64_t) { calls.push_back("three frames later"); });
    // Even without a delay the timer waits for the next frame, where it runs after posted work and
    // before OnFrame.
    const auto timer = MainThread().After(0, [&] { calls.push_back("timer"); });
    Post([&] { calls.push_back("posted"); });
    Frame(2);
    EXPECT_EQ(TakeCalls(), (Calls{"posted", "timer", "A frame", "A late", "A frame", "A late"}));
    Frame();
    // The stream fires in the third frame, between OnFrame and OnLateFrame.
    EXPECT_EQ(TakeCalls(), (Calls{"A frame", "three frames later", "A late"}));
}

TEST_F(WorldTest, FindsObjectsByNameAndPathAlsoInactiveOnes) {
    auto& hud = engine.world.Make("HUD");
    auto& menus = engine.world.Make("menus", &hud);
    auto& shop = engine.world.Make("Shop", &menus);
    menus.SetActive(false);
    EXPECT_EQ(engine.world.Find("Shop"), &shop);
    EXPECT_EQ(engine.world.Find("HUD/menus/Shop"), &shop);
    EXPECT_EQ(hud.FindDescendant("Shop"), &shop);
    // Goes from Shop up to menus and HUD, then down again.
    EXPECT_EQ(shop.FindChild("../../menus"), &menus);
    // Names are compared with regard to case.
    EXPECT_EQ(engine.world.Find("shop"), nullptr);
}

TEST_F(WorldTest, MovingToANewParentKeepsTheWorldOrTheLocalPlace) {
    auto& field = engine.world.Make("Field");
    field.transform.SetLocalPosition({10, 20, 0});
    field.transform.SetLocalScale({2, 2, 1});
    auto& cow = engine.world.Make("Cow");
    cow.transform.SetLocalPosition({14, 20, 0});
    cow.SetParent(&field);
    EXPECT_EQ(cow.transform.Position(), (Vector3{14, 20, 0}));
    // The world place stays at 14, so the local one is (14 - 10) / 2 = 2.
    EXPECT_EQ(cow.transform.LocalPosition(), (Vector3{2, 0, 0}));
    // With false the local place is kept instead, and 2 becomes the world position.
    cow.SetParent(nullptr, false);
    EXPECT_EQ(cow.transform.Position(), (Vector3{2, 0, 0}));
}

TEST_F(WorldTest, AnObjectCannotBeMovedBelowItself) {
    const auto shed = std::make_shared<SceneObject>("Shed");
    const auto door = std::make_shared<SceneObject>("Door");
    shed->AddChild(door);
    // A parent below its own child would close a circle, so this has to be refused before anything
    // changes hands.
    EXPECT_THROW(shed->SetParent(door.get(), false), ArgumentError);
}

TEST_F(WorldTest, ARectangleFollowsItsAnchors) {
    auto& panel = engine.world.Make("Panel");
    panel.transform.SetRootSize(Vector2{1000, 500});
    auto& bar = engine.world.Make("Bar", &panel);
    // As wide as the panel less 100 at each side, 50 high, hanging from its upper edge.
    bar.transform.SetAnchors({{0, 1}, {1, 1}, {0.5F, 1}, {0, -10}, {-200, 50}});
    EXPECT_EQ(bar.transform.Size(), (Vector2{800, 50}));
    // The upper edge is 250 above the panel's centre, and the bar hangs 10 below it by its own
    // upper edge.
    EXPECT_EQ(bar.transform.LocalPosition(), (Vector3{0, 240, 0}));
    panel.transform.SetRootSize(Vector2{600, 300});
    // The width follows the panel, 600 - 200, while the height stays 50 because both vertical
    // anchors lie on the same edge.
    EXPECT_EQ(bar.transform.Size(), (Vector2{400, 50}));
}
