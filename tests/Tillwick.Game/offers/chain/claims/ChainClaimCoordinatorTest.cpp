/*
 * Claims cards through the manager and checks what comes of each outcome: reward paid, price
 * taken, or card free again. TakeUntil moves the fixture's chain forward to the card of interest;
 * the test then claims it and publishes the end of the ad or payment. Gems start at 100, so 108
 * means that the first two cards were paid once and no gems were spent.
 */
#include "Tillwick.Game/offers/chain/claims/ChainClaimCoordinator.h"

#include "Tillwick.Game/offers/chain/ChainOfferTest.h"

#include <gmock/gmock.h>

namespace Quorvel::Tillwick {

using testing::ElementsAre;
using enum ChainClaimResult;
using State = ChainCardState;

using ChainClaimCoordinatorTest = ChainOfferTest;

TEST_F(ChainClaimCoordinatorTest, EachCardUnlocksTheNextOne) {
    EXPECT_EQ(manager->Claim(Ad), NotCurrentStep);
    EXPECT_EQ(manager->Claim(Free), Claimed);
    EXPECT_EQ(StateOf(Free), State::Claimed);
    EXPECT_EQ(StateOf(Ad), State::Available);
    TakeUntil(ForGems);
    // 24 is one gem too few, 25 just enough. That leaves 0, so the 200 at the end come from the
    // Money card.
    Player().Gems.Set(24);
    EXPECT_EQ(manager->Claim(ForGems), NotEnoughGems);
    Player().Gems.Set(25);
    EXPECT_EQ(manager->Claim(ForGems), Claimed);
    EXPECT_EQ(Gems(), 0);
    TakeUntil(End);
    EXPECT_EQ(Chain(), nullptr);
    EXPECT_EQ(Gems(), 200);
    EXPECT_THAT(reports.names, ElementsAre("Offer_Triggered", "Chain_Card_Claimed", "Chain_Card_Claimed",
                                           "Chain_Card_Claimed", "Chain_Card_Claimed", "Chain_Card_Claimed",
                                           "Offer_Purchased"));
    Restart();
    EXPECT_EQ(Chain(), nullptr);
}

TEST_F(ChainClaimCoordinatorTest, WheneverTheGameIsKilledEachRewardIsThereOnce) {
    const std::string file = SaveLoad::GetPersistentDataPath() + SaveLoad::SAVE_FILE;
    struct Moment {
        std::string save;
        std::vector<StorePayment> payments;
    };
    std::vector<Moment> moments; // after each save, and at each call of the store
    const auto remember = [&] { moments.push_back({Kiln::ReadFile(file), payments.payments}); };
    const int boxes = Boxes();
    {
        // The recorders end with this block, because the loop below goes by moments.size() and
        // saves again while it runs.
        payments.whenCalled = remember;
        const auto saved = farm.saves->saveLoad.SavedSnapshots().Subscribe([&](const auto&) { remember(); });
        TakeUntil(End);
        payments.whenCalled = [] {};
    }
    ASSERT_GE(moments.size(), 10U);
    for (std::size_t i = 0; i < moments.size(); ++i) {
        // Save and payments of the same moment belong together: a purchase may be in one and not
        // yet in the other when the game dies.
        Kiln::WriteFileWhole(file, moments[i].save);
        payments.payments = moments[i].payments;
        Restart();
        TakeUntil(End);
        // 283 gems. Without the Money reward it would be 83, with it twice 483.
        EXPECT_EQ(Gems(), 100 + 3 + 5 - 25 + 200) << i;
        EXPECT_EQ(Boxes(), boxes + 4) << i;
        EXPECT_EQ(Chain(), nullptr) << i;
    }
}

TEST_F(ChainClaimCoordinatorTest, ARewardThatCantBeGivenCostsNothing) {
    log.expectsErrors = true;
    TakeUntil(ForGems);
    // The reward is swapped for an empty one, and the blocked claim must leave the price of 25
    // gems with the player.
    const auto card = std::exchange(Chain()->Cards[ForGems].Reward, {});
    EXPECT_EQ(manager->Claim(ForGems), Blocked);
    EXPECT_EQ(Gems(), 108);
    Chain()->Cards[ForGems].Reward = card;
    EXPECT_EQ(manager->Claim(ForGems), Claimed);
}

// However an ad ends, its card can be claimed again. The reward counts even if it is reported late.
TEST_F(ChainClaimCoordinatorTest, AnAdPaysOnceOrItsCardStaysAvailable) {
    TakeUntil(Ad);
    // Checks the card half a second before and after patience runs out: for 5 that is at 4.5 and
    // 5.5 seconds. For 0.5 the first wait is zero, so its check is skipped.
    const auto watch = [&](double patience, const std::function<void()>& end) {
        EXPECT_EQ(manager->Claim(Ad), Started);
        EXPECT_EQ(manager->Claim(Ad), ClaimInFlight);
        end();
        farm.Play(patience - 0.5, 0.1);
        if (patience > 0.5) EXPECT_EQ(StateOf(Ad), State::Claiming);
        farm.Play(1, 0.1);
        EXPECT_EQ(StateOf(Ad), State::Available);
    };
    watch(0.5, [&] { ads.failed.Publish({AdPlacement::chainOffer}); });
    watch(5, [&] { ads.closed.Publish({AdPlacement::chainOffer}); });
    // The closed ad has another placement, so the claim waits for its limit of 300 seconds.
    watch(300, [&] { ads.closed.Publish({AdPlacement::sun}); });
    farm.ads.earned.Publish(AdPlacement::sun);
    EXPECT_EQ(StateOf(Ad), State::Available);
    farm.ads.earned.Publish(AdPlacement::chainOffer);
    EXPECT_EQ(StateOf(Ad), State::Claimed);
    farm.ads.earned.Publish(AdPlacement::chainOffer);
    EXPECT_EQ(Gems(), 108);
}

TEST_F(ChainClaimCoordinatorTest, APaymentFindsItsCardHoweverLateItComes) {
    TakeUntil(Money);
    const int gems = Gems();
    EXPECT_EQ(manager->Claim(Money), Started);
    EXPECT_EQ(StateOf(Money), State::Claiming);
    payments.Failed.Publish({.StoreProductId = "sku", .Status = PurchaseStatus::Cancelled});
    EXPECT_EQ(StateOf(Money), State::Available);

    EXPECT_EQ(manager->Claim(Money), Started);
    const auto late = payments.asked;
    Restart(); // killed in the store's dialog, so no result is reported
    EXPECT_EQ(StateOf(Money), State::Available);
    // A late notice with no claim in flight still blocks the card, so no second purchase is
    // started.
    payments.Pending.Publish(late);
    EXPECT_EQ(manager->Claim(Money), PurchasePending);
    payments.asked = late;
    payments.Pay();
    EXPECT_EQ(StateOf(Money), State::Claimed);
    EXPECT_EQ(Gems(), gems + 200);
}

TEST_F(ChainClaimCoordinatorTest, AChainEndsOnTimeButNotDuringAnAd) {
    TakeUntil(Ad);
    EXPECT_EQ(manager->Claim(Ad), Started);
    // 250 + 3400 seconds are past the chain's hour, but only 250 of them were played, less than
    // the 300 an ad may take. The claim is still in flight and keeps the chain until the reward
    // comes.
    farm.Play(250, 1);
    farm.Leave(3400);
    farm.Play(1.1);
    ASSERT_TRUE(Chain());
    farm.ads.earned.Publish(AdPlacement::chainOffer);
    EXPECT_EQ(Gems(), 108);
    EXPECT_EQ(Chain(), nullptr);
    EXPECT_EQ(reports.names.back(), "Chain_Offer_Expired");
}

// The shop delivers what the card promised, even if the chain is gone.
TEST_F(ChainClaimCoordinatorTest, APaymentAfterTheChainsEndDeliversTheReward) {
    TakeUntil(Money);
    const int gems = Gems();
    manager->Claim(Money);
    payments.Pending.Publish(payments.asked);
    EXPECT_EQ(StateOf(Money), State::Pending);
    // A pending payment doesn't keep the chain, so the later Pay has to do without it.
    farm.Play(3700, 1);
    EXPECT_EQ(Chain(), nullptr);
    payments.Pay();
    EXPECT_EQ(Gems(), gems + 200);
}

TEST_F(ChainClaimCoordinatorTest, AWithdrawnChainIsReplacedAndContinuesLater) {
    TakeUntil(ForGems);
    lifecycles.Set("b", CampaignContentState::Ready);
    configs.campaigns.Set({MakeChain("b", 5)});
    farm.Play(1.1);
    EXPECT_EQ(Chain()->CampaignId, "b");
    EXPECT_TRUE(manager->IsShowable().Value());
    // Leaves b at its second card, which the last line of the test looks for.
    TakeUntil(Ad);
    Restart();
    EXPECT_EQ(Chain()->CampaignId, "b");

    configs.campaigns.Set({MakeChain("b", 5), MakeChain("a", 1)});
    Restart();
    EXPECT_EQ(Chain()->CampaignId, "a"); // this chain ends first
    EXPECT_EQ(Chain()->CurrentStep, ForGems);
    // b takes over only during the next play, so TakeUntil stops at the end of a and doesn't touch
    // b's cards.
    TakeUntil(End);
    farm.Play(1.1);
    EXPECT_EQ(Chain()->CampaignId, "b");
    EXPECT_EQ(Chain()->CurrentStep, Ad);
}

} // namespace Quorvel::Tillwick
