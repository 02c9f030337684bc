/*
 * Takes a chain of five reward cards from its first claim to its end, and checks that each reward
 * is paid once and no price is taken for nothing. ChainClaimTest builds manager and claim in
 * Begin, disposes them in Leave and does both in Restart, so a test can act out a killed game. A
 * test claims a card and then publishes the end of the ad or of the payment itself, through the
 * fixture's fakes, which live on over a restart.
 */
#include "Tillwick.Game/offers/chain/ChainClaim.h"

#include "Tillwick.Ads/IAdService.h"
#include "Tillwick.Core/network/IConnectivityService.h"
#include "Tillwick.Game/ads/RewardedLoadPolicy.h"
#include "Tillwick.Game/farm/upgrades/DurableMultipliers.h"
#include "Tillwick.Game/offers/OfferTest.h"
#include "Tillwick.Game/offers/chain/ChainOfferAnalytics.h"
#include "Tillwick.Game/offers/chain/ChainOfferConfig.h"
#include "Tillwick.Game/offers/chain/ChainOfferManager.h"
#include "Tillwick.Game/offers/chain/ChainOfferProgress.h"
#include "Tillwick.Game/offers/noads/NoAdsEntitlement.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/shop/store/TestStore.h"

#include <gmock/gmock.h>

namespace Quorvel::Tillwick {

using testing::ElementsAre;
using enum ChainClaimResult;
using State = ChainCardState;

namespace {

// Tells only how ads end.
struct EndingAds : IAdService {
    Kiln::Stream<AdResult> AdFailed() const override { return failed; }
    Kiln::Stream<AdResult> AdClosed() const override { return closed; }

    void ShowAd(AdPlacement) override {}
    Kiln::ReadOnlyProperty<bool> AdReady() const override { return {}; }
    Kiln::Stream<AdResult> AdStarted() const override { return {}; }
    Kiln::Stream<AdResult> AdsWatched() const override { return {}; }
    Kiln::Stream<AdResult> AdWatchedAndClosed() const override { return {}; }
    Kiln::Stream<Tillwick::ImpressionData> ImpressionData() const override { return {}; }
    AdPlacement LastAdPlacement() const override { return AdPlacement::none; }
    void SetInterstitialDemand(bool) override {}
    Kiln::ReadOnlyProperty<bool> InterstitialReady() const override { return {}; }
    bool TryShowInterstitial(const InterstitialAttempt&) override { return false; }
    bool IsInterstitialAttemptInFlight(const std::string&) const override { return false; }
    Kiln::Subscription AttachInterstitialSink(IInterstitialEventSink&) override { return {}; }
    Kiln::ReadOnlyProperty<bool> IsInitialized() const override { return {}; }
    Kiln::ReadOnlyProperty<bool> FullScreenAdInFlight() const override { return {}; }
    const std::optional<FullScreenAdEnd>& LastFullScreenAdEnd() const override { return end; }
    void LaunchDebugger() override {}

    const Kiln::Subject<AdResult> failed;
    const Kiln::Subject<AdResult> closed;
    const std::optional<FullScreenAdEnd> end;
};

} // namespace

// A chain that ends in an hour: 3 gems, 5 for an ad, 2 shoeboxes for 25 gems, 200 gems for money, 2
// shoeboxes.
class ChainClaimTest : public OfferTest {
protected:
    // Unscoped, so the names serve as card indexes. They must keep the order of the add calls in
    // MakeChain. End is 5, one past the last card, so TakeUntil(End) takes the whole chain.
    enum Step { Free, Ad, ForGems, Money, Last, End };

    ChainClaimTest() : OfferTest(std::make_unique<ChainOfferProgressCodec>()) {
        // The row's own reward is 1 gem while the Money card promises 200, so a rise of 200 in the
        // tests shows that the card's reward was paid and not the row's.
        tables.Ship(
            "iap",
            "Id\tStore\tKind\tName\tReward\t1\t2\t3\t4\tSale\tOld\tPrice\n"
            "chain_offer_1\tsku\tconsumable\tName\taddToGemsX1\tnoneX1\tnoneX1\tnoneX1\tnoneX1\t\t\t1\n");
        configs.campaigns.Set({MakeChain("a", 1)});
        lifecycles.Set("a", CampaignContentState::Ready);
        Begin();
    }
    ~ChainClaimTest() override { Leave(); }

    // Also used by Restart, where emplace replaces the objects of the run before. The manager
    // comes first because claim is built on it. Tests read Chain() straight after this, so the
    // chain has to appear within the 1.1 seconds played.
    void Begin() {
        const auto services = farm.engine.scenes.SceneContainer();
        noAds = services->Create<NoAdsEntitlement>(loadPolicy);
        iap = services->Create<IAPManager, IStore, IPurchaseErrorUiPresenter>(payments, errors, *noAds);
        iap->Initialize();
        manager.emplace(Game(), *store, configs, lifecycles, configs, farm.saves->saveLoad, analytics, *iap,
                        farm.ads, farm.Get<IConnectivityService>());
        claim.emplace(Game(), *manager, *store, farm.saves->saveLoad, *iap, payments, farm.ads, ads,
                      analytics, *sales);
        manager->Initialize();
        claim->Initialize();
        Game().IsSceneStarted.Set(true);
        farm.Play(1.1);
    }
    void Leave() {
        claim->Dispose();
        manager->Dispose();
    }
    void Restart() {
        Leave();
        farm.Restart();
        FindServices();
        Begin();
    }

    Campaign::Pointer MakeChain(const std::string& id, double hours) const {
        const auto content = std::make_shared<ChainOfferConfig>();
        content->OfferId = "parcel";
        const auto add = [&](CurrencyConfig price, const char* reward) {
            content->Steps.push_back({price, {{1, reward}}});
        };
        add({ConfigCurrencyType::FREE}, "addToGemsX3");
        add({ConfigCurrencyType::AD}, "addToGemsX5");
        add({ConfigCurrencyType::GEMS, 25}, "addToShoeboxesX2");
        add({ConfigCurrencyType::IAP, {}, "chain_offer_1"}, "addToGemsX200");
        add({ConfigCurrencyType::FREE}, "addToShoeboxesX2");
        return Make(id, content, hours);
    }

    std::shared_ptr<ChainOfferProgress> Chain() const { return manager->CurrentInstance(); }
    State StateOf(int step) const { return manager->GetCardState(*Chain(), step); }

    // Takes all cards that are left before this one, whatever it takes.
    void TakeUntil(int end) {
        // Free and gem cards are done when Claim returns Claimed. For the others the result is
        // published here, which moves CurrentStep on. A card refused for lack of gems would end up
        // in Pay, so the player needs 25 gems to pass ForGems. After the last card Chain() is null
        // and ends the loop.
        while (Chain() && Chain()->CurrentStep < end) {
            if (claim->Claim(Chain()->CurrentStep) == Claimed) continue;
            Chain()->CurrentStep == Ad ? farm.ads.earned.Publish(AdPlacement::chainOffer) : payments.Pay();
        }
    }

    ChainOfferAnalytics analytics{reports};
    TestStore payments;
    TestErrors errors;
    EndingAds ads;
    RewardedLoadPolicy loadPolicy;
    std::shared_ptr<NoAdsEntitlement> noAds;
    std::shared_ptr<IAPManager> iap;
    std::optional<ChainOfferManager> manager;
    std::optional<ChainClaim> claim;
};

TEST_F(ChainClaimTest, EachCardUnlocksTheNextOne) {
    EXPECT_EQ(claim->Claim(Ad), NotCurrentStep);
    EXPECT_EQ(claim->Claim(Free), Claimed);
    EXPECT_EQ(StateOf(Free), State::Claimed);
    EXPECT_EQ(StateOf(Ad), State::Available);
    TakeUntil(ForGems);
    // One gem short of the price, then exactly the price, which leaves 0. The 200 gems at the end
    // are therefore the Money card's alone.
    Player().Gems.Set(24);
    EXPECT_EQ(claim->Claim(ForGems), NotEnoughGems);
    Player().Gems.Set(25);
    EXPECT_EQ(claim->Claim(ForGems), Claimed);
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

TEST_F(ChainClaimTest, WheneverTheGameIsKilledEachRewardIsThereOnce) {
    const std::string file = SaveLoad::GetPersistentDataPath() + SaveLoad::SAVE_FILE;
    struct Moment {
        std::string save;
        std::vector<StorePayment> payments;
    };
    std::vector<Moment> moments; // after each save, and at each call of the store
    const auto remember = [&] { moments.push_back({Kiln::ReadFile(file), payments.payments}); };
    const int boxes = Boxes();
    {
        // The block ends both recorders. The loop below saves again after each restart, and
        // moments would otherwise grow while it is walked.
        payments.whenCalled = remember;
        const auto saved = farm.saves->saveLoad.SavedSnapshots().Subscribe([&](const auto&) { remember(); });
        TakeUntil(End);
        payments.whenCalled = [] {};
    }
    ASSERT_GE(moments.size(), 10U);
    for (std::size_t i = 0; i < moments.size(); ++i) {
        Kiln::WriteFileWhole(file, moments[i].save);
        payments.payments = moments[i].payments;
        Restart();
        TakeUntil(End);
        // 283 gems: a lost Money reward would give 83, one paid twice 483. The boxes are 2 from
        // ForGems and 2 from Last.
        EXPECT_EQ(Gems(), 100 + 3 + 5 - 25 + 200) << i;
        EXPECT_EQ(Boxes(), boxes + 4) << i;
        EXPECT_EQ(Chain(), nullptr) << i;
    }
}

TEST_F(ChainClaimTest, ARewardThatCantBeGivenCostsNothing) {
    expectsErrors = true;
    TakeUntil(ForGems);
    // Leaves an empty reward in the card and keeps the real one. The 108 gems below are 100 + 3 +
    // 5, so the price of 25 wasn't taken.
    const auto card = std::exchange(Chain()->Cards[ForGems].Reward, {});
    EXPECT_EQ(claim->Claim(ForGems), Blocked);
    EXPECT_EQ(Gems(), 108);
    Chain()->Cards[ForGems].Reward = card;
    EXPECT_EQ(claim->Claim(ForGems), Claimed);
}

// However an ad ends, its card can be had again, and its reward counts whenever it is told of.
TEST_F(ChainClaimTest, AnAdPaysOnceOrLeavesItsCard) {
    TakeUntil(Ad);
    // patience is how many seconds the card stays Claiming after the ad's end. With 5, it must
    // still wait after 4.5 seconds and be free after 5.5. With 0.5 the first wait is zero, so its
    // check is left out.
    const auto watch = [&](double patience, const std::function<void()>& end) {
        EXPECT_EQ(claim->Claim(Ad), Started);
        EXPECT_EQ(claim->Claim(Ad), ClaimInFlight);
        end();
        farm.Play(patience - 0.5, 0.1);
        if (patience > 0.5) EXPECT_EQ(StateOf(Ad), State::Claiming);
        farm.Play(1, 0.1);
        EXPECT_EQ(StateOf(Ad), State::Available);
    };
    watch(0.5, [&] { ads.failed.Publish({AdPlacement::chainOffer}); });
    watch(5, [&] { ads.closed.Publish({AdPlacement::chainOffer}); });
    // An ad closed elsewhere doesn't count as the end of this one, so only the limit of 300
    // seconds frees the card.
    watch(300, [&] { ads.closed.Publish({AdPlacement::sun}); });
    farm.ads.earned.Publish(AdPlacement::sun);
    EXPECT_EQ(StateOf(Ad), State::Available);
    // No claim is in flight any more, yet the reward is paid. The second report finds the card
    // claimed and adds nothing.
    farm.ads.earned.Publish(AdPlacement::chainOffer);
    EXPECT_EQ(StateOf(Ad), State::Claimed);
    farm.ads.earned.Publish(AdPlacement::chainOffer);
    EXPECT_EQ(Gems(), 108);
}

TEST_F(ChainClaimTest, APaymentFindsItsCardHoweverLateItComes) {
    TakeUntil(Money);
    const int gems = Gems();
    EXPECT_EQ(claim->Claim(Money), Started);
    EXPECT_EQ(StateOf(Money), State::Claiming);
    payments.Failed.Publish({.StoreProductId = "sku", .Status = PurchaseStatus::Cancelled});
    EXPECT_EQ(StateOf(Money), State::Available);

    EXPECT_EQ(claim->Claim(Money), Started);
    const auto late = payments.asked;
    Restart(); // killed in the store's dialog, which tells nobody
    EXPECT_EQ(StateOf(Money), State::Available);
    // Arrives with no claim in flight and still marks the card, so a new claim is refused instead
    // of asking for a second payment.
    payments.Pending.Publish(late);
    EXPECT_EQ(claim->Claim(Money), PurchasePending);
    EXPECT_EQ(errors.shown.back(), "sku");
    payments.asked = late;
    payments.Pay();
    EXPECT_EQ(StateOf(Money), State::Claimed);
    EXPECT_EQ(Gems(), gems + 200);
}

TEST_F(ChainClaimTest, AChainEndsWithItsTimeButNotUnderThePlayersHands) {
    TakeUntil(Ad);
    EXPECT_EQ(claim->Claim(Ad), Started);
    // 250 seconds stay under the ad's limit of 300, and 3400 more away pass the chain's hour: 3650
    // > 3600. The time away doesn't use up the ad's limit, so the chain waits for the reward and
    // ends as soon as it is paid.
    farm.Play(250, 1);
    farm.Leave(3400);
    farm.Play(1.1);
    ASSERT_TRUE(Chain());
    farm.ads.earned.Publish(AdPlacement::chainOffer);
    EXPECT_EQ(Gems(), 108);
    EXPECT_EQ(Chain(), nullptr);
    EXPECT_EQ(reports.names.back(), "Chain_Offer_Expired");
}

// What was promised is paid by the shop, whatever has become of the chain.
TEST_F(ChainClaimTest, APaymentAfterTheEndPaysWhatTheCardHadPromised) {
    TakeUntil(Money);
    const int gems = Gems();
    claim->Claim(Money);
    payments.Pending.Publish(payments.asked);
    EXPECT_EQ(StateOf(Money), State::Pending);
    // Unlike a claim in flight, a pending payment doesn't hold the chain past its hour.
    farm.Play(3700, 1);
    EXPECT_EQ(Chain(), nullptr);
    payments.Pay();
    EXPECT_EQ(Gems(), gems + 200);
}

TEST_F(ChainClaimTest, AChainThatIsAwayIsInNobodysWay) {
    TakeUntil(ForGems);
    lifecycles.Set("b", CampaignContentState::Ready);
    configs.campaigns.Set({MakeChain("b", 5)});
    farm.Play(1.1);
    EXPECT_EQ(Chain()->CampaignId, "b");
    // Chain a comes back with its progress kept. It wins though it is listed second, as it ends
    // sooner.
    configs.campaigns.Set({MakeChain("b", 5), MakeChain("a", 1)});
    farm.Play(1.1);
    EXPECT_EQ(Chain()->CampaignId, "a");
    EXPECT_EQ(Chain()->CurrentStep, ForGems);
    // The last card is claimed by hand, since b takes over at once and TakeUntil(End) would go on
    // with its cards.
    TakeUntil(Last);
    EXPECT_EQ(claim->Claim(Last), Claimed);
    EXPECT_EQ(Chain()->CampaignId, "b");
}

} // namespace Quorvel::Tillwick
