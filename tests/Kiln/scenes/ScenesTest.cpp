#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"
#include "Kiln/base/TemporaryFolder.h"
#include "Kiln/objects/Class.h"
#include "Kiln/tasks/Resumption.h"

#include "Kiln/TestEngine.h"

using namespace Kiln;

using Calls = std::vector<std::string>;

namespace {

Calls* log = nullptr;

struct Weather : IInitializable, IDisposable {
    Weather() { log->push_back("weather made"); }
    ~Weather() override { log->push_back("weather freed"); }
    void Initialize() override { log->push_back("weather starts"); }
    void Dispose() override { log->push_back("weather ends"); }

    static void Describe(ClassInfo& info) { Class<Weather>(info).Operation("Rain", &Weather::Rain); }
    void Rain() { log->push_back("rain"); }
};
const Listed<Weather> weather;

class WeatherInstaller : public SceneInstaller {
public:
    void InstallBindings(Container& container) override {
        log->push_back("bindings");
        container.Bind<Weather>();
    }
};
const Listed<WeatherInstaller> weatherInstaller;

class BrokenInstaller : public SceneInstaller {
public:
    void InstallBindings(Container&) override { throw Error("no"); }
};
const Listed<BrokenInstaller> brokenInstaller;

// The application's installer, which outlives scenes.
class Office : public ApplicationInstaller {
public:
    void InstallBindings(Container&) override {}
    void OnCreated() override { log->push_back("office created"); }
    void OnDestroyed() override { log->push_back("office destroyed"); }
};
const Listed<Office> office;

// A component with many kinds of fields, and with operations.
class Sign : public Component {
public:
    enum class Kind { Wood, Stone };
    struct Nail {
        static void Describe(ClassInfo& info) { Class<Nail>(info).Field("Place", &Nail::Place); }
        Vector2 Place;
    };

    static void Describe(ClassInfo& info) {
        Class<Sign>(info)
            .Field("Text", &Sign::Text)
            .Field("Kind", &Sign::Material)
            .Field("Colour", &Sign::Paint)
            .Field("Nails", &Sign::Nails)
            .Field("Neighbour", &Sign::Neighbour)
            .Field("Swing", &Sign::Swing)
            .Field("OnTurned", &Sign::OnTurned)
            .Operation("Write", &Sign::Write)
            .Operation("Turn", &Sign::Turn);
    }
    void Construct(Weather&) {
        log->push_back(Object().Name() + " injected");
        Object().SetActive(false); // some windows hide themselves here, to open later
        Object().SetActive(true);
    }
    static constexpr auto Injection = &Sign::Construct;
    void OnCreated() override { log->push_back(Object().Name() + " created"); }
    void OnStart() override { log->push_back(Object().Name() + " started"); }
    void OnDestroyed() override { log->push_back(Object().Name() + " destroyed"); }

    void Write(const std::string& text) { Text = text; }
    void Turn() { OnTurned.Raise(); }

    std::string Text;
    Kind Material = Kind::Wood;
    Colour Paint;
    std::vector<Nail> Nails;
    Ref<Sign> Neighbour;
    Curve Swing;
    Event<> OnTurned;
};
const Listed<Sign> sign;

// Global, so scene files call it by its class name.
class Clock : public Component, public Global {
public:
    static void Describe(ClassInfo& info) { Class<Clock>(info).Operation("Strike", &Clock::Strike); }
    void Strike(int times) { log->push_back("strikes " + std::to_string(times)); }
};
const Listed<Clock> listedClock;

class ScenesTest : public testing::Test {
protected:
    ScenesTest() { log = &calls; }

    void Write(const std::string& path, const std::string& text) {
        WriteFileWhole(folder.Path() + "/" + path + ".yaml", text);
    }
    void Start() { engine.emplace(folder.Path(), time.Source()); }
    void Frame() { engine->RunFrame(0.1); }

    const TemporaryFolder folder;
    Calls calls;
    ManualTime time;
    std::optional<Engine> engine;
};

} // namespace

TEST_F(ScenesTest, ASceneStartsInOrderAfterTheOldOneHasEnded) {
    Write("scenes/Main", "- {name: A, WeatherInstaller: , Sign: }");
    Start();
    engine->scenes.Load("main", 1);
    EXPECT_TRUE(calls.empty());
    Frame();
    Frame();
    EXPECT_EQ(std::exchange(calls, {}),
              (Calls{"bindings", "weather made", "A injected", "A created", "weather starts", "A started"}));
    // Requested during a frame of the old scene.
    Post([&] { engine->scenes.Load("Main", 2); });
    Frame();
    Frame();
    EXPECT_EQ(std::exchange(calls, {}),
              (Calls{"A destroyed", "weather ends", "weather freed", "bindings", "weather made", "A injected",
                     "A created", "weather starts", "A started"}));
    EXPECT_EQ(std::any_cast<int>(engine->scenes.Argument()), 2);
}

TEST_F(ScenesTest, AWholeSceneIsInjectedBeforeAnyOfItIsCreated) {
    Write("scenes/Main",
          "- {name: O, Office: }\n- {name: A, WeatherInstaller: , Sign: }\n- {name: B, Sign: }");
    Start();
    engine->scenes.Load("Main");
    Frame();
    EXPECT_EQ(std::exchange(calls, {}),
              (Calls{"bindings", "weather made", "A injected", "B injected", "office created", "A created",
                     "B created", "weather starts"}));
    engine.reset();
    EXPECT_EQ(calls,
              (Calls{"A destroyed", "B destroyed", "weather ends", "office destroyed", "weather freed"}));
}

TEST_F(ScenesTest, NothingStaysOfASceneThatFailsHalfWay) {
    Write("scenes/Broken", "- {name: W, WeatherInstaller: }\n- {name: O, Office: , BrokenInstaller: }");
    Start();
    const LogSink errors;
    engine->scenes.Load("Broken");
    Frame();
    EXPECT_TRUE(errors.Has(LogLevel::Exception, "the load of scene Broken"));
    EXPECT_TRUE(engine->world.Roots().empty());
    EXPECT_EQ(engine->scenes.ApplicationContainer(), nullptr);
}

TEST_F(ScenesTest, ABackgroundLoadOpensItsSceneOnlyWhenAllowed) {
    Write("scenes/Main", "- {name: A}");
    Start();
    const auto load = engine->scenes.LoadWhenAllowed("Main");
    Frame();
    EXPECT_EQ(engine->world.Find("A"), nullptr);
    load->Allow();
    Frame();
    EXPECT_NE(engine->world.Find("A"), nullptr);
    EXPECT_TRUE(load->IsDone().Value());
}

TEST_F(ScenesTest, ATemplateMayIncludeAndChangeAnother) {
    Write("templates/Board", R"yaml(
name: Board
Sign: {Text: old, Kind: Stone, Colour: "#ff000080", Swing: "0:1 2:3"}
children:
  - name: Nail
    Sign: {Nails: [{Place: [1, 2]}], Neighbour: ..}
)yaml");
    Write("templates/Gate/Sign", R"yaml(
name: Gate
include: board
Sign: {Text: new}
children:
  - name: Nail
    active: false
  - name: Bell
    Sign: {Neighbour: "/Nail:Sign", OnTurned: ["/:Sign.Write(ding)", Sign.Write(dong)]}
)yaml");
    Start();
    auto& gate = engine->world.Copy(engine->templates.Get("GATE/sign"), nullptr);
    const auto* own = gate.Get<Sign>();
    EXPECT_EQ(own->Text, "new");
    EXPECT_EQ(own->Material, Sign::Kind::Stone);
    EXPECT_EQ(own->Paint.r, 1);
    EXPECT_NEAR(own->Paint.a, 0.5F, 0.01F);
    EXPECT_EQ(own->Swing.At(1), 2);
    const auto* nail = gate.FindChild("Nail")->Get<Sign>();
    EXPECT_FALSE(nail->Object().IsSetActive());
    EXPECT_EQ(nail->Neighbour.Get(), own);
    EXPECT_EQ(nail->Nails.at(0).Place, (Vector2{1, 2}));
    auto* bell = gate.FindChild("Bell")->Get<Sign>();
    EXPECT_EQ(bell->Neighbour.Get(), nail);
    bell->Turn();
    EXPECT_EQ(own->Text, "ding"); // the call reaches the copy, not the template
    EXPECT_EQ(bell->Text, "dong");
}

TEST_F(ScenesTest, ATemplateMayCallServicesAndGlobalComponents) {
    Write("templates/Bell", "{name: Bell, Sign: {OnTurned: [Weather.Rain, Clock.Strike(3)]}}");
    Write("scenes/Main", "[{name: Services, WeatherInstaller: }, {name: Tower, active: false, Clock: }]");
    Start();
    const auto& bell = engine->templates.Get("Bell"); // read before its services exist
    engine->scenes.Load("Main");
    Frame();
    const auto& services = engine->scenes.SceneContainer();
    calls.clear();
    engine->world.Copy(bell, services).Get<Sign>()->Turn();
    EXPECT_EQ(std::vector(calls.end() - 2, calls.end()), (Calls{"rain", "strikes 3"}));

    engine->world.Find("Tower")->DestroyNow();
    const LogSink sink;
    engine->world.Copy(bell, services).Get<Sign>()->Turn();
    EXPECT_TRUE(sink.Has(LogLevel::Error, "Clock.Strike can't be called: its object doesn't exist now."));
}

TEST_F(ScenesTest, AnErrorMessageSaysTheLineAndTheMistake) {
    const std::vector<std::pair<std::string, std::string>> cases = {
        {"name: A\nSing: {}", "templates/Bad.yaml:2: No component is Listed as \"Sing\"."},
        {"name: A\nSign:\n  Txt: a", "templates/Bad.yaml:3: Sign has no field \"Txt\". There are: "
                                     "Text, Kind, Colour, Nails, Neighbour, Swing, OnTurned."},
        {"name: A\nSign:\n  Kind: Glass", "templates/Bad.yaml:3: \"Glass\" isn't a value of Kind."},
        {"name: A\nSign:\n  Neighbour: B", "templates/Bad.yaml:3: There is no object \"B\" from A."},
        {"name: A\nSign:\n  OnTurned: Sign.Fly",
         "templates/Bad.yaml:3: Sign has no operation \"Fly\". There are: Write, Turn."},
        {"name: A\nSign:\n  OnTurned: Sign.Write",
         "templates/Bad.yaml:3: \"Write\" needs an argument: Write(...)."},
        {"name: A\nSign:\n  OnTurned: Office.Open",
         "templates/Bad.yaml:3: There is no Office on A or above."},
        {"name: A\nSign:\n  OnTurned: Weather.Snow",
         "templates/Bad.yaml:3: Weather has no operation \"Snow\". There are: Rain."},
        {"name: A\nname: B", "templates/Bad.yaml:2: \"name\" appears twice."},
        {"name: A\ncolour: red", "templates/Bad.yaml:2: An object has no \"colour\"."},
        {"name: [A", "templates/Bad.yaml:1: end of sequence flow not found"},
    };
    for (const auto& [text, message] : cases) {
        Write("templates/Bad", text);
        Start();
        try {
            engine->templates.Get("Bad");
            ADD_FAILURE() << text;
        } catch (const TemplateError& error) {
            EXPECT_EQ(std::string(error.what()), message);
        }
    }
}
