#include "Tillwick.Game/engagement/review/ReviewPopupManager.h"

#include "Kiln/controls/Button.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/crops/PlotDatas.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/offers/bundles/OfferManager.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

using ReviewStates = BaseData::ReviewStates;

// A first farm with four open beds. The offer for the fifth has been made.
class ReviewPopupManagerTest : public testing::Test {
protected:
    ReviewPopupManagerTest() {
        player.OffersShown = {OfferPlacement::afterPlotFivePurchase};
        for (int position = 1; position <= 4; ++position)
            OpenBed(position);
    }
    void OpenBed(int position) {
        const auto& plots = game.Get<FarmPlots>();
        game.Get<Purchases>().ActivateAndUnlockPlotWithCropForFree(
            plots.At(position), plots.PlotData.getDefaultPlotNameForPosition(position));
    }
    bool IsAsked() { return game.Get<UIState>().MenuOpen.Value() == Menu::ReviewMenu; }

    RunningGame game;
    PlayerData& player = game.Get<PlayerData>();
};

TEST_F(ReviewPopupManagerTest, AsksWhenTheFifthBedOpens) {
    std::string opened;
    Kiln::ApplicationFacts::Current().openLink = [&](const std::string& link) { opened = link; };
    OpenBed(5);
    game.Wait(2);
    EXPECT_FALSE(IsAsked()); // first the player sees the bed
    game.Wait(1);
    EXPECT_TRUE(IsAsked());
    game.phone.engine.world.Find("ReviewMenu(Clone)/panel/yes")->Get<Kiln::Button>()->Click();
    EXPECT_FALSE(IsAsked());
    EXPECT_EQ(player.ReviewState.Value(), ReviewStates::Reviewed);
    EXPECT_EQ(opened, "market://details?id=" + Kiln::ApplicationFacts::Current().applicationId);
}

TEST_F(ReviewPopupManagerTest, WaitsForADayWithoutOffers) {
    player.OffersShown.clear();
    OpenBed(5);
    game.Wait(5);
    ASSERT_EQ(game.Get<UIState>().MenuOpen.Value()->MenuId, MenuId::Plot5OfferPopup);
    game.Get<OfferManager>().RejectCurrentOffer();
    player.HasAnsweredMessages.Set(true); // otherwise the sixth bed would ask about messages
    OpenBed(6);
    game.Wait(5);
    EXPECT_FALSE(IsAsked());
    player.LastOfferOpened -= Kiln::ticksPerDay;
    player.HarvestsDone.Set(2);
    game.Get<GameService>().ReloadMain();
    game.Wait(10);
    EXPECT_TRUE(IsAsked());
}

TEST_F(ReviewPopupManagerTest, DoesntAskAtABadMoment) {
    const std::pair<const char*, std::function<void()>> moments[] = {
        {"harvests", [&] { player.HarvestsDone.Set(2); }},
        {"the sun", [&] { player.SunTimer.Set(60); }},
        {"answered", [&] { game.Get<ReviewPopupManager>().NeedsImprovement(); }},
        {"offline", [] { Kiln::ApplicationFacts::Current().isNetworkReachable = [] { return false; }; }},
    };
    auto& plots = game.Get<FarmPlots>().UnlockedPlots;
    for (const auto& [name, begin] : moments) {
        player.HarvestsDone.Set(1);
        player.SunTimer.Set(0);
        player.ReviewState.Set(ReviewStates::Pending);
        player.IsReviewDue.Set(false);
        begin();
        plots.Add(plots[0]);
        game.Wait(3);
        EXPECT_FALSE(IsAsked()) << name;
        plots.Remove(plots[4]);
    }
}

TEST_F(ReviewPopupManagerTest, AClosedQuestionReturnsOnlyAfterSomeDays) {
    auto& plots = game.Get<FarmPlots>().UnlockedPlots;
    const auto isAskedAgain = [&](int days) {
        player.LastReviewQuestion -= days * Kiln::ticksPerDay;
        plots.Remove(plots[4]);
        game.Get<ReviewPopupManager>().Initialize(); // as the next season does
        plots.Add(plots[0]);
        game.Wait(3);
        return IsAsked();
    };
    OpenBed(5);
    game.Wait(3);
    ASSERT_TRUE(IsAsked());
    game.Get<UIState>().MenuOpen.Set(Menu::None);
    EXPECT_FALSE(isAskedAgain(1));
    EXPECT_TRUE(isAskedAgain(3));
}

TEST_F(ReviewPopupManagerTest, ANewVersionAsksAgainUnlessThePlayerWasDissatisfied) {
    for (const auto& [before, after] : {std::pair{ReviewStates::Reviewed, ReviewStates::Pending},
                                        {ReviewStates::NeedsImprovement, ReviewStates::NeedsImprovement}}) {
        player.ReviewState.Set(before);
        game.Get<ReviewPopupManager>().Initialize();
        EXPECT_EQ(player.ReviewState.Value(), before);
        player.LastVersionReviewed = "0.1";
        game.Get<ReviewPopupManager>().Initialize();
        EXPECT_EQ(player.ReviewState.Value(), after);
    }
}

} // namespace Quorvel::Tillwick
