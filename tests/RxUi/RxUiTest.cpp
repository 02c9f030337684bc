/*
 * Tests the components that bind a screen to a model by names in a template. A source names a
 * component and a member, and may lead through converters after ">". The tests build small
 * templates around a Weather model, change its values and look at the resulting objects. Names and
 * types are checked when the template is built, while a missing model shows up only when the
 * objects start and is logged.
 */
#include "Kiln/TestEngine.h"
#include "Kiln/base/Log.h"
#include "Kiln/canvas/Text.h"
#include "Kiln/controls/Toggle.h"
#include "Kiln/motion/Animator.h"
#include "Kiln/objects/Class.h"
#include "Kiln/scenes/TreeBuilder.h"
#include "UIReference/UIReferenceModel.h"

using namespace Quorvel;
using namespace Kiln;

namespace {

enum class Season { Spring, Summer };

// A service that isn't a component.
struct Weather {
    // Makes the members known under the names that sources use. The error for an unknown member
    // lists them in this order.
    static void Describe(ClassInfo& info) {
        Class<Weather>(info)
            .Member("Raining", &Weather::Raining)
            .Member("Degrees", &Weather::Degrees)
            .Member("Now", &Weather::Now)
            .Member("Wind", &Weather::Wind)
            .Member("Kite", &Weather::Kite)
            .Property("Warm", &Weather::IsWarm);
    }
    // Offers a stream without a setter, so a binder can read it but not write it. 20 degrees
    // aren't warm yet, 21 are.
    Stream<bool> IsWarm() const {
        return Degrees.Map([](int degrees) { return degrees > 20; });
    }

    Kiln::Property<bool> Raining{false};
    Kiln::Property<int> Degrees{15};
    Kiln::Property<Season> Now{Season::Spring};
    Kiln::Property<float> Wind{1};
    Kiln::Property<Vector2> Kite{{0.2F, 0.5F}};
};

// Lets a test choose the model that each WeatherContext finds; null stands for a missing one. The
// fixture sets it anew for every test.
Weather* weather = nullptr;

struct WeatherContext : UIReferenceModel<Weather> {
    Weather* TypedModel() override { return weather; }
};
// A static object, so it exists before any test builds a template that names WeatherContext.
const Listed<WeatherContext> context;

// Has a converter.
struct Scale : Component {
    static void Describe(ClassInfo& info) {
        Class<Scale>(info).Field("Unit", &Scale::Unit).Converter("WithUnit", &Scale::WithUnit);
    }
    // The unit is read again for each value. The function keeps a pointer to this component, which
    // must outlive the stream.
    Stream<std::string> WithUnit(const Stream<int>& values) const {
        return values.Map([this](int value) { return std::to_string(value) + Unit; });
    }
    std::string Unit;
};
const Listed<Scale> scale;

class RxUiTest : public EngineTest {
protected:
    RxUiTest() { weather = &now; }

    // Makes the object that the text describes, and lets it start.
    SceneObject& Make(const std::string& text) {
        // Throws a TemplateError if a source is invalid, before any copy enters the world.
        const auto made = TreeBuilder(engine.templates).Build(Node::Parse(text, "Test"));
        auto& copy = engine.world.Copy(*made, nullptr);
        // Components start in this frame, so the binders have applied their first values when the
        // caller gets the object.
        Frame();
        return copy;
    }
    // Returns the error for a text with this source.
    std::string ErrorOf(const std::string& source) {
        try {
            // The source stands in the template without quotes, so it can't contain a comma or a
            // brace.
            Make("{name: Root, WeatherContext: , Scale: , Text: , RxUiText: {Source: " + source + "}}");
            return "";
        } catch (const TemplateError& error) {
            return error.what();
        }
    }

    Weather now;
};

} // namespace

TEST_F(RxUiTest, AScreenFollowsItsModel) {
    // The children have no model of their own; their sources find the WeatherContext on the
    // parent.
    const auto& screen = Make(R"yaml(
name: Screen
WeatherContext:
children:
  - {name: Umbrella, RxUiActive: {Source: WeatherContext.Raining}}
  - {name: Chair, RxUiAnd: {Sources: [WeatherContext.Warm, WeatherContext.Raining > Invert]}, RxUiActive: {Source: RxUiAnd.Value}}
  - {name: Degrees, Text: , Scale: {Unit: "°"}, RxUiText: {Source: WeatherContext.Degrees > Scale.WithUnit}}
  - {name: Season, Text: , RxUiText: {Source: "..:WeatherContext.Now > ConvertToString"}}
  - {name: Flag, RxUiScale: {Source: WeatherContext.Wind, ScaleY: true}}
  - {name: Frog, active: false, RxUiCompareSetActiveMultistring: {Source: WeatherContext.Now > ConvertToString, CompareTo: [Summer], TargetObject: "/Flag"}}
)yaml");
    const auto shows = [&](const char* name) { return screen.FindChild(name)->IsSetActive(); };
    const auto textOf = [&](const char* name) { return screen.FindChild(name)->Get<Text>()->GetText(); };
    EXPECT_FALSE(shows("Umbrella"));
    // The chair needs warm and dry weather. 15 degrees hide it, 25 show it, and rain hides it
    // again.
    EXPECT_FALSE(shows("Chair"));
    EXPECT_EQ(textOf("Degrees"), "15°");
    EXPECT_EQ(textOf("Season"), "Spring");
    EXPECT_TRUE(shows("Flag")); // the inactive frog doesn't hide the flag

    // Bound values change within Set, so the checks that follow need no frame.
    now.Degrees.Set(25);
    now.Wind.Set(3);
    now.Now.Set(Season::Summer);
    EXPECT_TRUE(shows("Chair")); // its binder works while it is hidden
    EXPECT_EQ(textOf("Degrees"), "25°");
    EXPECT_EQ(textOf("Season"), "Summer");
    // With ScaleY alone, the other two axes keep their scale of 1.
    EXPECT_EQ(screen.FindChild("Flag")->transform.LocalScale(), (Vector3{1, 3, 1}));
    now.Raining.Set(true);
    EXPECT_TRUE(shows("Umbrella"));
    EXPECT_FALSE(shows("Chair"));
}

TEST_F(RxUiTest, AToggleSetsOnlyWritableValues) {
    const auto& switches = Make(R"yaml(
name: Switches
WeatherContext:
children:
  - {name: Both, Toggle: , RxUiToggle: {Source: WeatherContext.Raining}}
  - {name: Shows, Toggle: , RxUiToggle: {Source: WeatherContext.Warm}}
)yaml");
    auto& both = *switches.FindChild("Both")->Get<Toggle>();
    both.SetIsOn(true);
    EXPECT_TRUE(now.Raining.Value());
    now.Raining.Set(false);
    EXPECT_FALSE(both.IsOn());

    auto& shows = *switches.FindChild("Shows")->Get<Toggle>();
    shows.SetIsOn(true);
    // Warm can't be written, so the tap changes the toggle but not the model.
    EXPECT_EQ(now.Degrees.Value(), 15);
    // 16 degrees still aren't warm, but the stream gives false again, and that puts the toggle
    // back.
    now.Degrees.Set(16);
    EXPECT_FALSE(shows.IsOn());
}

TEST_F(RxUiTest, AnAnimatorGetsItsParameterBackWhenItIsShownAgain) {
    auto& mill =
        Make("{name: Mill, WeatherContext: , Animator: , RxAnimatorBool: {Source: WeatherContext.Raining, "
             "parameterName: wet}}");
    const auto& animator = *mill.Get<Animator>();
    now.Raining.Set(true);
    EXPECT_EQ(animator.GetFloat("wet"), 1);
    mill.SetActive(false);
    // Hiding the object clears the animator's parameters. Raining doesn't change meanwhile, so the
    // binder itself has to write the value again when the object is shown.
    EXPECT_EQ(animator.GetFloat("wet"), 0);
    mill.SetActive(true);
    EXPECT_EQ(animator.GetFloat("wet"), 1);
}

TEST_F(RxUiTest, EachValueCallsAnOperation) {
    const auto& yard = Make(R"yaml(
name: Yard
WeatherContext:
Toggle:
RxUiEventBool: {Source: WeatherContext.Raining, Inverted: true, OnEvent: Toggle.SetIsOn}
)yaml");
    // The value that exists at the start counts too: false, inverted, switches the toggle on.
    EXPECT_TRUE(yard.Get<Toggle>()->IsOn());
    now.Raining.Set(true);
    EXPECT_FALSE(yard.Get<Toggle>()->IsOn());
}

TEST_F(RxUiTest, ARectangleIsAnchoredToValues) {
    const auto& kite =
        Make("{name: Kite, rect: {}, WeatherContext: , RxUiConvertOffsetVector2: {Offset: [0.1, 0]}, "
             "RxUiAnchorMin: {Source: WeatherContext.Kite}, RxUiAnchorMax: {Source: "
             "WeatherContext.Kite > RxUiConvertOffsetVector2.PlusOffset}}");
    EXPECT_EQ(kite.transform.Anchors().min, (Vector2{0.2F, 0.5F}));
    // Written as the sum that the converter makes, so that the exact comparison doesn't depend on
    // how 0.3 is rounded.
    EXPECT_EQ(kite.transform.Anchors().max, (Vector2{0.2F + 0.1F, 0.5F}));
}

TEST_F(RxUiTest, EachValueDeletesTheChildren) {
    const auto& yard =
        Make("{name: Yard, WeatherContext: , RxDeleteChildren: {Source: WeatherContext.Raining}, "
             "children: [{name: Hen}]}");
    // Make has already run the frame in which the value arrives; this one lets the deletion take
    // effect.
    Frame();
    EXPECT_TRUE(yard.Children().empty()); // false is a value too
}

TEST_F(RxUiTest, ConvertersCompareNumbers) {
    // Holds a converter with its settings, and whether the view should be shown at 15 and at 16
    // degrees.
    struct Case {
        std::string converter;
        std::string settings;
        bool at15;
        bool at16;
    };
    for (const auto& each : std::vector<Case>{
             {"RxUiConvertCompareValue.IsEqualInt", "{ValueToCompare: ' +15 '}", true, false},
             {"RxUiConvertCompareValue.IsInEqualInt", "{ValueToCompare: 15}", false, true},
             {"RxUiConvertCompareValue.IsSmallerThanInt", "{ValueToCompare: 16}", true, false},
             {"RxUiConvertCompareValue.IsGreaterThanInt", "{ValueToCompare: 15}", false, true},
             {"RxUiConvertIntToBool.IntToBoolEquals", "{ComparisonValue: 15}", true, false},
             {"RxUiConvertIntToBool.IntToBoolGreaterOrEquals", "{ComparisonValue: 16}", false, true}}) {
        // Set before the view is made, because the previous round has left 16 behind.
        now.Degrees.Set(15);
        // The component's name is the part before the dot: "RxUiConvertIntToBool" for
        // "RxUiConvertIntToBool.IntToBoolEquals".
        const auto& view = Make("{name: View, WeatherContext: , " +
                                each.converter.substr(0, each.converter.find('.')) + ": " + each.settings +
                                ", RxUiActive: {Source: WeatherContext.Degrees > " + each.converter + "}}");
        EXPECT_EQ(view.IsSetActive(), each.at15) << each.converter;
        now.Degrees.Set(16);
        EXPECT_EQ(view.IsSetActive(), each.at16) << each.converter;
    }
    const LogSink log;
    Make("{name: View, WeatherContext: , RxUiConvertCompareValue: {ValueToCompare: 1x}, RxUiActive: {Source: "
         "WeatherContext.Degrees > RxUiConvertCompareValue.IsEqualInt}}");
    // A wrong number doesn't stop the template from being built; it is found when the converter is
    // used, and logged.
    EXPECT_TRUE(log.Has(LogLevel::Exception, "\"1x\" isn't a whole number"));
}

TEST_F(RxUiTest, ConvertersEaseDelayAndFormatValues) {
    now.Wind.Set(10);
    const auto& screen = Make(R"yaml(
name: Screen
WeatherContext:
children:
  - {name: Flag, RxUiConvertEasing: {Duration: 1}, RxUiScale: {Source: WeatherContext.Wind > RxUiConvertEasing.EaseFloat, ScaleY: true}}
  - {name: Umbrella, RxUiConvertDelay: {Delay: 2}, RxUiActive: {Source: WeatherContext.Raining > RxUiConvertDelay.DelayedBool}}
  - {name: Degrees, Text: , RxUiConvertInterpolateString: {Template: "{0:F1}°"}, RxUiText: {Source: WeatherContext.Degrees > RxUiConvertInterpolateString.InterpolateInt}}
)yaml");
    const auto height = [&] { return screen.FindChild("Flag")->transform.LocalScale().y; };
    const auto& umbrella = *screen.FindChild("Umbrella");
    // The format F1 asks for one decimal, so the integer 15 becomes "15.0".
    EXPECT_EQ(screen.FindChild("Degrees")->Get<Text>()->GetText(), "15.0°");
    Play(0.1);
    // The first value is shown without easing; 0.1 s of the duration of 1 s would not be enough to
    // reach it.
    EXPECT_EQ(height(), 10);
    now.Wind.Set(20);
    Play(0.5);
    // Half of the duration has passed, so the height is halfway from 10 to 20.
    EXPECT_NEAR(height(), 15, 0.5F);
    now.Wind.Set(30); // begins at 20, the target of the last change
    Play(0.5);
    EXPECT_NEAR(height(), 25, 0.5F);
    Play(0.6);
    EXPECT_EQ(height(), 30);
    // 0.1 + 0.5 + 0.5 + 0.6 makes 1.7 s, less than the delay of 2 s, so the first value hasn't
    // arrived and the umbrella is still shown. The next 0.5 s bring it.
    EXPECT_TRUE(umbrella.IsSetActive());
    Play(0.5);
    EXPECT_FALSE(umbrella.IsSetActive());
}

TEST_F(RxUiTest, AnInvalidSourceIsAnErrorWhenItsFileIsRead) {
    // The valid source proves that the errors below come from the sources and not from the rest of
    // the template.
    EXPECT_EQ(ErrorOf("WeatherContext.Degrees > Scale.WithUnit"), "");
    EXPECT_EQ(ErrorOf("WeatherContext.Snow"),
              "Test:1: Weather has no member \"Snow\". There are: Raining, Degrees, Now, Wind, Kite, Warm.");
    // The text needs a string, and numbers aren't converted silently.
    EXPECT_EQ(
        ErrorOf("WeatherContext.Degrees"),
        "Test:1: \"WeatherContext.Degrees\" has another type than what is shown here: it needs a converter.");
    EXPECT_EQ(ErrorOf("WeatherContext.Degrees > Boil"), "Test:1: There is no converter \"Boil\".");
    // WithUnit takes whole numbers, but Wind is a float.
    EXPECT_EQ(ErrorOf("WeatherContext.Wind > Scale.WithUnit"),
              "Test:1: \"Scale.WithUnit\" doesn't convert what \"Wind\" gives.");
}

TEST_F(RxUiTest, AViewWithoutAModelIsReported) {
    // Must come before Make, as the binder asks for the model when it starts.
    weather = nullptr;
    const LogSink log;
    Make("{name: Root, WeatherContext: , children: [{name: View, RxUiActive: {Source: "
         "WeatherContext.Raining}}]}");
    EXPECT_TRUE(log.Has(LogLevel::Exception,
                        "Invalid field/property/method: Raining, for Root(Clone) (WeatherContext)"));
    // A binder without a source is logged in the same way, with blanks for the missing names and
    // the path of its object.
    Make("{name: Root, children: [{name: View, RxUiActive: }]}");
    EXPECT_TRUE(log.Has(LogLevel::Exception, "Invalid Method: , for , called from: Root(Clone).View"));
}
