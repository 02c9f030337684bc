#include "Kiln/TestEngine.h"
#include "Kiln/controls/Button.h"
#include "Kiln/controls/Toggle.h"
#include "Kiln/scenes/TreeBuilder.h"

using namespace Kiln;

// Small components that scene files put together.
class ScenePartsTest : public EngineTest {
protected:
    SceneObject& Make(const std::string& yaml) {
        const auto made = TreeBuilder(engine.templates).Build(Node::Parse(yaml, "Test"));
        auto& object = engine.world.Copy(*made, Container::Make());
        Frame();
        return object;
    }
    static bool IsShown(const SceneObject& object, const char* child) {
        return object.FindChild(child)->IsSetActive();
    }
};

TEST_F(ScenePartsTest, OneOfSeveralTabsIsShown) {
    const auto& tabs =
        Make("{name: Tabs, TabSwitcher: {Tabs: [a, b]}, Button: {OnClick: TabSwitcher.ActivateTab(b)}, "
             "children: [{name: a}, {name: b, active: false}]}");
    tabs.Get<Button>()->Click();
    EXPECT_FALSE(IsShown(tabs, "a"));
    EXPECT_TRUE(IsShown(tabs, "b"));
}

TEST_F(ScenePartsTest, AToggleTellsOnlyOfThePlayersOwnChangesToOneSide) {
    const auto& object =
        Make("{name: Sounds, Toggle: , ToggleChange: {OnChange: 'count:Toggle.SetIsOn(true)'}, "
             "children: [{name: count, Toggle: }]}");
    auto& toggle = *object.Get<Toggle>();
    auto& told = *object.FindChild("count")->Get<Toggle>();
    const auto click = [&] {
        const auto components = object.Components();
        for (const auto& component : components)
            if (auto* listener = dynamic_cast<IPointerClick*>(component.get())) listener->OnPointerClick({});
    };
    toggle.SetIsOn(true);
    click(); // off
    EXPECT_FALSE(told.IsOn());
    click();
    EXPECT_TRUE(told.IsOn());
}

TEST_F(ScenePartsTest, AnObjectAppearsAndGoesWithAnother) {
    const auto& object = Make("{name: Rain, children: [{name: cloud}, "
                              "{name: drops, EnableWhenTargetEnables: {target: ../cloud}}]}");
    for (const bool rains : {false, true}) {
        object.FindChild("cloud")->SetActive(rains);
        EXPECT_EQ(IsShown(object, "drops"), rains);
    }
}

TEST_F(ScenePartsTest, APartMovesToWhereItBelongs) {
    const auto& object =
        Make("{name: HUD, children: [{name: top}, "
             "{name: list, children: [{name: badge, MoveAfterStart: {FutureParent: /top}}]}]}");
    EXPECT_NE(object.FindChild("top/badge"), nullptr);
    EXPECT_EQ(object.FindChild("list/badge"), nullptr);
}

TEST_F(ScenePartsTest, EachOfSeveralObjectsIsShownNowAndThenAndNeverTwo) {
    int cats = 0;
    for (int i = 0; i < 60; ++i) {
        const auto& yard = Make("{name: Yard, RandomObject: {objectPool: [dog, cat]}, "
                                "children: [{name: dog}, {name: cat, active: false}]}");
        EXPECT_NE(IsShown(yard, "dog"), IsShown(yard, "cat"));
        cats += IsShown(yard, "cat");
    }
    EXPECT_GT(cats, 5);
    EXPECT_LT(cats, 55);
}
