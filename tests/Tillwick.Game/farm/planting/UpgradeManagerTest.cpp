#include "Tillwick.Game/farm/planting/UpgradeManager.h"

#include "Kiln/controls/Toggle.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

// The price shakes, with a sound, only if the finger buys nothing.
TEST(UpgradeManagerTest, SpendingTheLastCoinsDoesNotShakeThePrice) {
    RunningGame game(SkipTutorial);
    auto& farm = game.Get<GameService>();
    game.Get<Purchases>().ActivateAndUnlockPlotWithCropForFree(farm.Plots.At(1), "Carrots");
    game.Wait(1);
    const auto& carrots = farm.Plots.At(1);
    const auto& world = game.phone.engine.world;
    world.Find("toggles/Plant")->Get<Kiln::Toggle>()->SetIsOn(true);
    game.Wait(1);
    const auto& panel = *world.Find("upgradeItem_Carrots/parent");
    const auto& button = *panel.FindChild("add");
    const auto place = game.phone.screen.PlaceOf(*button.Get<Kiln::Image>())->Centre();

    struct Case {
        std::string name;
        double coins; // as a multiple of the next stack's price
        Kiln::Vector2 from;
        double seconds; // for which the button is held
        bool buys;
        float volume; // of the last sound, which is quieter the higher its pitch is
    };
    const Case cases[] = {
        {"a tap", 1, place, 0.1, true, 1 / 1.15F},
        {"a tap on the grey button", 0, place, 0.1, false, 1 / 1.15F},
        {"a finger that slides onto it", 1, {5, 5}, 0.1, true, 1 / 1.15F},
        {"a hold for the last coins", 1, place, 2, true, 1 / 1.15F},
        {"a hold until they run out", 60, place, 3, true, 1 / 2.25F},
    };
    for (const auto& [name, coins, from, seconds, buys, volume] : cases) {
        const auto before = carrots.State->ProductionAmount.Value();
        farm.CurrentLocation.Money.Set(carrots.StackPrice.Value() * coins);
        game.Wait(1);
        game.phone.input.PressAt(from);
        game.phone.input.MoveTo(place);
        game.Wait(seconds);
        game.phone.input.ReleaseAt(place);
        game.Wait(0.1);
        EXPECT_EQ(carrots.State->ProductionAmount.Value() > before, buys) << name;
        EXPECT_EQ(panel.Get<Kiln::Animator>()->Current(), buys ? "Planted" : "TooDear") << name;
        EXPECT_NEAR(button.Get<Kiln::SoundSource>()->Volume(), volume, 1e-3) << name;
        EXPECT_LT(farm.CurrentLocation.Money.Value(), carrots.StackPrice.Value()) << name;
    }
}

} // namespace Quorvel::Tillwick
