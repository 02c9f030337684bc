#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"
#include "Kiln/base/TemporaryFolder.h"
#include "Kiln/canvas/Text.h"
#include "Kiln/engine/ManualTime.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Game/ui/menus/MenuButtons.h"
#include "Tillwick.Game/ui/menus/PopupVisibilityReporter.h"
#include "Tillwick.Game/ui/menus/RxPopupOpener.h"

#include <gtest/gtest.h>

using namespace Quorvel::Tillwick;

namespace {

// What the test's menu shows. The menu gets it as its context.
struct Letter {
    static void Describe(Kiln::ClassInfo& info) { Kiln::Class<Letter>(info).Member("Text", &Letter::Text); }
    Kiln::Property<std::string> Text;
};
const Kiln::Listed<Letter> letter;

// Shows a letter, and can't exist without one.
class Reader : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info) { Kiln::Class<Reader>(info).Member("Text", &Reader::Text); }
    void Init(const Letter& given) { _letter = &given; }
    static constexpr auto Injection = &Reader::Init;
    Kiln::Stream<std::string> Text() const { return _letter->Text; }

private:
    const Letter* _letter = nullptr;
};
const Kiln::Listed<Reader> reader;

// An opener that records its calls, and can run code when it opens.
class Porter : public RxPopupOpener {
public:
    static void Describe(Kiln::ClassInfo& info) { Kiln::Class<Porter>(info).Base<RxPopupOpener>(); }
    void OnOpened() override {
        calls += "opened ";
        if (whenOpened) whenOpened();
    }
    void OnClosed() override { calls += "closed "; }
    Kiln::SceneObject* instantiate() override {
        calls += "made ";
        return &Kiln::Engine::Current().world.Make("Popup", &Object());
    }

    std::string calls;
    std::function<void()> whenOpened;
};
const Kiln::Listed<Porter> listedPorter;

// The part of the scene that shows menus, and some menu files.
class MenuScreensTest : public testing::Test {
protected:
    MenuScreensTest() {
        Write("templates/Menus/Survey", "{name: Survey, MenuCloserButton: }");
        Write("templates/Menus/Settings", "{name: Settings, MenuPage: }");
        Write("templates/Menus/LanguageSelection", "{name: Languages}");
        Write("templates/Menus/FarmerCareerRewardPopup",
              "{name: Reward, Text: , RxUiText: {Source: Letter.Text}}");
        Write("templates/Menus/GachaOdds", "{name: GachaOdds, Sign: }"); // there is no such component
        Write("templates/Menus/EventShopMenu", lonelyReader);
        engine.emplace(folder.Path(), time.Source());
        services->BindInstance(state);
        services->BindInstance(registry);
        Make(R"yaml(
name: HUD
children:
  - {name: pages}
  - {name: popups, MenuScreens: {Pages: ../pages}}
)yaml");
    }

    static constexpr const char* lonelyReader =
        "{name: Reader, Text: , Reader: , RxUiText: {Source: Reader.Text}}";

    void Write(const std::string& path, const std::string& text) const {
        Kiln::WriteFileWhole(folder.Path() + "/" + path + ".yaml", text);
    }
    // Adds an object to the scene.
    Kiln::SceneObject& Make(const std::string& text) {
        const auto made = engine->templates.Build(Kiln::Node::Parse(text, "Test"));
        auto& copy = engine->world.Copy(*made, services);
        Frame();
        return copy;
    }
    void Frame() { engine->RunFrame(0.1); }
    void Open(const Menu::Handle& menu) {
        state.MenuOpen.Set(menu);
        Frame();
    }
    void OpenLetter(const std::string& text) {
        Open(std::make_shared<SingleItemContextMenu<Letter>>(
            MenuId::FarmerCareerRewardPopup, MenuType::FullScreen, std::make_shared<Letter>(Letter{{text}})));
    }
    // Returns the visible object at this path, or null.
    Kiln::SceneObject* Shown(const std::string& path) const {
        auto* object = engine->world.Find(path);
        return object && object->IsActive() ? object : nullptr;
    }

    const Kiln::TemporaryFolder folder;
    Kiln::ManualTime time;
    UIState state;
    PopupVisibilityRegistry registry;
    const std::shared_ptr<Kiln::Container> services = Kiln::Container::Make();
    std::optional<Kiln::Engine> engine;
};

} // namespace

TEST_F(MenuScreensTest, TheOpenMenuIsShown) {
    EXPECT_FALSE(Shown("popups/Survey"));
    Open(Menu::Survey);
    const auto* survey = Shown("popups/Survey/Survey(Clone)");
    ASSERT_TRUE(survey);
    Open(Menu::Settings);
    EXPECT_FALSE(Shown("Survey"));
    EXPECT_TRUE(Shown("pages/Settings/Settings(Clone)")); // pages are drawn behind the counters
    Open(Menu::Survey);
    EXPECT_EQ(Shown("popups/Survey/Survey(Clone)"), survey); // the same one again

    survey->Get<MenuCloserButton>()->CloseMenus();
    EXPECT_TRUE(Shown("Survey"));
    Frame();
    EXPECT_EQ(state.MenuOpen.Value(), Menu::None);
    EXPECT_FALSE(Shown("Survey"));
}

TEST_F(MenuScreensTest, APopupLeavesItsPageVisible) {
    Open(Menu::Settings);
    Open(Menu::LanguageSelection);
    EXPECT_TRUE(Shown("popups/LanguageSelection"));
    EXPECT_TRUE(Shown("pages/Settings"));
    Open(Menu::None);
    EXPECT_FALSE(Shown("Settings"));
}

TEST_F(MenuScreensTest, AMenuWithAContextIsRebuiltEachTime) {
    const auto text = [&] {
        return Shown("popups/FarmerCareerRewardPopup")->GetInChildren<Kiln::Text>()->GetText();
    };
    OpenLetter("dear player");
    EXPECT_EQ(text(), "dear player");
    OpenLetter("dear farmer"); // replaces the first letter
    EXPECT_EQ(text(), "dear farmer");
    Open(Menu::None);
    auto& old = *engine->world.Find("popups/FarmerCareerRewardPopup")->Children().front();
    bool isBack = false;
    old.Add(old.WhenEnabled().Subscribe([&](bool) { isBack = true; }));
    OpenLetter("dear friend");
    EXPECT_EQ(text(), "dear friend");
    EXPECT_FALSE(isBack) << "the old popup would close once more, with its sound";
    EXPECT_EQ(Shown("popups/FarmerCareerRewardPopup")->Children().size(), 1U);
}

TEST_F(MenuScreensTest, AMenuThatCantBeSeenDoesntStayOpen) {
    const Kiln::LogSink log;
    Open(Menu::SocialPopup); // has no file
    EXPECT_EQ(state.MenuOpen.Value(), Menu::None);
    Open(Menu::GachaOdds);
    Frame();
    EXPECT_EQ(state.MenuOpen.Value(), Menu::None);
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Exception, "No component is Listed as \"Sign\""));
    Open(Menu::EventShopMenu); // there is no letter for its Reader
    Frame();
    EXPECT_EQ(state.MenuOpen.Value(), Menu::None);
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Exception, "making Menus/EventShopMenu"));
    Make(lonelyReader);         // outside of menus, such a view doesn't crash, either
    Open(Menu::InterstitialAd); // stays open without a template: other code shows the ad
    EXPECT_EQ(state.MenuOpen.Value(), Menu::InterstitialAd);
}

TEST_F(MenuScreensTest, AnOpenerMakesItsPopupOnceAndSurvivesErrors) {
    auto& porter = *Make("{name: Door, Porter: {Menus: [InterstitialAd]}, children: [{name: Placeholder}]}")
                        .Get<Porter>();
    EXPECT_FALSE(Shown("Door(Clone)"));
    const Kiln::LogSink log;
    porter.whenOpened = [] { throw Kiln::Error("no key"); };
    Open(Menu::InterstitialAd);
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Warning,
                        "[UI] Porter on Door(Clone) OnOpened threw for InterstitialAd: no key"));
    EXPECT_TRUE(Shown("Door(Clone)/Popup"));
    EXPECT_EQ(porter.Object().Children().size(), 1U);
    porter.InvalidatePopup(); // ignored while it is open
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Warning, "ignored InvalidatePopup while InterstitialAd is open"));
    Open(Menu::None);
    EXPECT_EQ(porter.calls, "opened made closed ");

    porter.calls.clear();
    porter.whenOpened = [&] { porter.InvalidatePopup(); };
    Open(Menu::InterstitialAd);
    porter.whenOpened = [&] { state.MenuOpen.Set(Menu::None); }; // closes the menu while it opens
    Open(Menu::None);
    Open(Menu::InterstitialAd);
    EXPECT_FALSE(Shown("Door(Clone)"));
    EXPECT_EQ(porter.calls, "opened made closed opened closed ");
}

TEST_F(MenuScreensTest, BindersInstantiateTheTemplatesThatTheyReceive) {
    Write("templates/Egg", "{name: Egg}");
    Write("templates/Chick", "{name: Chick}");
    engine.emplace(folder.Path(), time.Source());
    Letter told{std::string("Egg")};
    services->BindInstance(told);
    const auto& nest = Make(R"yaml(
name: Nest
children:
  - {name: All, RxInstantiateResource: {Source: Letter.Text}, children: [{name: Placeholder}]}
  - {name: Latest, RxInstantiateResource: {Source: Letter.Text, KeepOnlyLatest: true}}
  - {name: Once, RxUiCompareInstantiateMultistring: {Source: Letter.Text, CompareTo: [Hen, Chick], Prefab: Chick}}
  - {name: Taken, RxInstantiate: {Source: "../Given:RxInstantiateResource.Instantiated"}}
  - {name: Given, RxInstantiateResource: {Source: Letter.Text}}
)yaml");
    Frame();
    const auto count = [&](const char* name) { return nest.FindChild(name)->Children().size(); };
    EXPECT_EQ(count("All"), 1U);
    for (const auto* text : {"Chick", "Egg", "Chick"})
        told.Text.Set(text);
    Frame();
    EXPECT_EQ(count("All"), 4U);
    EXPECT_EQ(count("Latest"), 1U);
    EXPECT_EQ(count("Once"), 1U);
    EXPECT_EQ(count("Taken"), 4U);
    EXPECT_EQ(count("Given"), 0U);
}

TEST_F(MenuScreensTest, ObjectsFollowTheOpenMenu) {
    const auto& signs = Make(R"yaml(
name: Signs
children:
  - {name: Settings, RxActiveWhenMenuActive: {Menus: [Settings]}}
  - {name: Else, RxActiveWhenMenuActive: {Menus: [Settings], ActiveWhenOpen: false}}
  - {name: Page, RxActiveWhenMenuTypeActive: {Menus: [FullScreen], MenuIdExceptions: [EventFarmFTUEPopup]}}
)yaml");
    const auto shown = [&] {
        std::string names;
        for (const auto& sign : signs.Children())
            if (sign->IsSetActive()) names += sign->Name() + " ";
        return names;
    };
    EXPECT_EQ(shown(), "Else ");
    state.MenuOpen.Set(Menu::Settings);
    EXPECT_EQ(shown(), "Settings Page ");
    state.MenuOpen.Set(Menu::EventFarmFTUEPopup);
    EXPECT_EQ(shown(), "Else ");
}

TEST_F(MenuScreensTest, PopupsOutsideUIStateAreReported) {
    auto& first = Make("{name: First, PopupVisibilityReporter: }");
    auto& second = Make("{name: Second, PopupVisibilityReporter: }");
    first.SetActive(false);
    EXPECT_TRUE(registry.AnyVisible().Value());
    second.DestroyNow();
    EXPECT_FALSE(registry.AnyVisible().Value());
}
