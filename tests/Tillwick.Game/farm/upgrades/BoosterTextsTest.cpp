/*
 * Checks the title, the text and the background name that a booster gets from its id and type. An
 * id that begins with a plot's name gives texts about that plot, while one with "player" gives the
 * global texts.
 */
#include "Tillwick.Game/farm/upgrades/BoosterTexts.h"

#include "Tillwick.Game/farm/FarmTest.h"

namespace Quorvel::Tillwick {

using BoosterTextsTest = FarmTest;

TEST_F(BoosterTextsTest, NameEachBooster) {
    const auto& texts = farm.Get<BoosterTexts>();
    const auto text = [&](const char* id, BoosterType type, float multiplier) {
        const UpgradeItem item(id, 1, {type, multiplier, BoosterCurrency::currencyCash});
        return texts.getTitle(item) + "; " + texts.getText(item) + "; " + BoosterTexts::upgradeBgName(item);
    };
    EXPECT_EQ(
        text("Cows_1", BoosterType::profit, 2),
        "CODE.Booster.Plot.Profit.Title Plots.Cows; CODE.Booster.Plot.Profit.Text Plots.Cows 2; ProfitX");
    EXPECT_EQ(text("Cows_1", BoosterType::unlockFarmer, 1),
              "CODE.Booster.Plot.UnlockAutomator.Title Plots.Cows; "
              "CODE.Booster.Plot.UnlockAutomator.Text Plots.Cows 1; UnlockFarmer");
    // A type without a text of its own falls back to the name of the type, after the plot if there
    // is one.
    EXPECT_EQ(text("Cows_1", BoosterType::seedBoost, 2),
              "Plots.Cows seedBoost; Plots.Cows seedBoost; SeedBoost");
    // Times are given as the share that is saved: a factor of 0.75 reads as 25.
    EXPECT_EQ(text("player_1", BoosterType::cutTime, 0.75F),
              "CODE.Booster.Global.CutTime.Title; CODE.Booster.Global.CutTime.Text 25; AllTimes");
    EXPECT_EQ(text("player_1", BoosterType::addToStack, 5), "addToStack; addToStack; AllProfits");
    EXPECT_EQ(texts.levelUpText(BoosterType::cutTime, 0.5F), "CODE.Milestones.Cuttime.Text 50");
    // The exact result is 12.5, which must not become 13.
    EXPECT_EQ(BoosterTexts::toDiscountPercentage(0.875F), "12");
    EXPECT_EQ(BoosterTexts::seedBoostPercentage(1.2F), "20");
}

} // namespace Quorvel::Tillwick
