#include "Kiln/base/EnumText.h"
#include "Kiln/canvas/Text.h"
#include "Kiln/controls/Button.h"
#include "Kiln/controls/ScrollView.h"
#include "Tillwick.Game/boot/CleanLog.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/save/GameFeatures.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

// Every menu that a button can open, on a farm with most of its buttons.
class EveryMenuTest : public testing::Test {
protected:
    EveryMenuTest() {
        for (auto* feature : {&features.Gems, &features.Planting, &features.Silo, &features.FarmShop,
                              &features.Market, &features.DailyGoals})
            feature->Set(true);
        game.Wait(1);
    }

    Kiln::SceneObject& Find(const std::string& path) const { return *game.phone.engine.world.Find(path); }

    // These menus show an event, and can't open without one.
    static constexpr MenuId ofEvents[] = {MenuId::EventFarmStatusFullScreen, MenuId::EventFarmFTUEPopup,
                                          MenuId::EventGoalGompletedOverlay, MenuId::EventShopMenu,
                                          MenuId::NewEventAvailablePopup};

    std::vector<Menu::Handle> Menus() const {
        auto menus = Menu::Menus;
        std::erase_if(menus, [this](const Menu::Handle& menu) {
            return std::ranges::count(ofEvents, menu->MenuId) > 0 ||
                   !game.phone.engine.templates.Has("Menus/" + Kiln::EnumText(menu->MenuId));
        });
        return menus;
    }

    int CountObjects() const {
        int count = 0;
        for (const auto& root : game.phone.engine.world.Roots())
            root->ForEachBelow([&](const Kiln::SceneObject&) { ++count; });
        return count;
    }

    // Expects every text and button inside the window, unless it can be scrolled there.
    void ExpectNothingCutOff(const std::string& menu, Kiln::Vector2 window) const {
        const auto isInside = [&](const Kiln::Rect& place) {
            const Kiln::Rect whole{{-1, -1}, window + Kiln::Vector2{2, 2}};
            return whole.Contains(place.min) && whole.Contains(place.Max());
        };
        for (const auto* part : {"SafeAreaPanel/popups", "SafeAreaPanel/pages"})
            for (const auto* graphic : Find(part).GetAllInChildren<Kiln::Graphic>()) {
                const auto& object = graphic->Object();
                if (!dynamic_cast<const Kiln::Text*>(graphic) && !object.Get<Kiln::Button>()) continue;
                if (object.GetInParents<Kiln::ScrollView>()) continue;
                const auto place = game.phone.screen.PlaceOf(*graphic);
                EXPECT_TRUE(!place || isInside(*place)) << object.Path() << " is cut off in " << menu;
            }
    }

    bool AFingerReachesPlant() const {
        const auto* plant = Find("toggles/Plant").Get<Kiln::Graphic>();
        const auto place = game.phone.screen.PlaceOf(*plant);
        const auto* hit = place ? game.phone.screen.Hit(place->Centre()) : nullptr;
        return hit && (hit == plant || hit->Object().IsBelow(plant->Object()));
    }

    const CleanLog log;
    mutable RunningGame game;
    GameService& farm = game.Get<GameService>();
    GameFeatures& features = *farm.Player.Features;
    UIManager& ui = *farm.UI;
    Kiln::Property<Menu::Handle> shown = game.Get<UIState>().MenuOpen;
};

TEST_F(EveryMenuTest, OpensAndLeavesNothingBehind) {
    const Kiln::Vector2 windows[] = {{540, 960}, {540, 1200}, {720, 960}};
    for (const auto window : windows) {
        game.phone.screen.Resize(window);
        for (const auto& menu : Menus()) {
            const auto name = Kiln::EnumText(menu->MenuId);
            int objects = 0;
            for (const bool isFirst : {true, false}) {
                shown.Set(menu);
                game.Wait(0.6);
                EXPECT_NE(shown.Value(), Menu::None) << name << " did not open";
                ExpectNothingCutOff(name, window);
                game.phone.input.ReleaseBackKey();
                game.Wait(0.6);
                // Some menus don't close with the back key.
                ui.closeMenus("Test");
                shown.Set(Menu::None);
                game.Wait(0.6);
                EXPECT_TRUE(AFingerReachesPlant()) << name << " keeps taps from the Plant button";
                if (isFirst) objects = CountObjects();
            }
            EXPECT_EQ(CountObjects(), objects) << name << " leaves objects behind";
        }
    }
}

} // namespace Quorvel::Tillwick
