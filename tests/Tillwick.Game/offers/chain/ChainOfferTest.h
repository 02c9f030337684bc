/*
 * Sets up a running shop, a fake store and a one-hour chain offer for the tests built on
 * ChainOfferTest. Begin binds the fakes and the chain services into a container of their own and
 * starts it, Leave disposes it, and Restart does both around a restart of the farm, as if the game
 * had been killed. Tests claim cards through the manager and read the outcome from it. The fakes
 * and the process state belong to the fixture, so Restart doesn't replace them.
 */
#pragma once

#include "Tillwick.Ads/IAdService.h"
#include "Tillwick.Core/network/IConnectivityService.h"
#include "Tillwick.Game/ads/RewardedLoadPolicy.h"
#include "Tillwick.Game/cloud/login/IConnectionCheckService.h"
#include "Tillwick.Game/cloud/reload/ReloadBlockers.h"
#include "Tillwick.Game/cloud/sync/TestSync.h"
#include "Tillwick.Game/farm/upgrades/DurableMultipliers.h"
#include "Tillwick.Game/offers/OfferTest.h"
#include "Tillwick.Game/offers/chain/ChainOfferAnalytics.h"
#include "Tillwick.Game/offers/chain/ChainOfferCreation.h"
#include "Tillwick.Game/offers/chain/ChainOfferGameContext.h"
#include "Tillwick.Game/offers/chain/ChainOfferManager.h"
#include "Tillwick.Game/offers/chain/ChainOfferProcessState.h"
#include "Tillwick.Game/offers/chain/campaigns/ChainOfferConfig.h"
#include "Tillwick.Game/offers/chain/campaigns/ChainOfferSettingsBridge.h"
#include "Tillwick.Game/offers/chain/claims/ChainClaimCoordinator.h"
#include "Tillwick.Game/offers/chain/progress/ChainOfferProgressCodec.h"
#include "Tillwick.Game/offers/noads/NoAdsEntitlement.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/shop/store/TestStore.h"

namespace Quorvel::Tillwick {

// Ads that only report how they end.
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
    // Stays empty. It is a member because LastFullScreenAdEnd returns a reference, which must
    // outlive the call.
    const std::optional<FullScreenAdEnd> end;
};

struct Connected : IConnectionCheckService {
    Kiln::ReadOnlyProperty<bool> IsConnected() const override { return Kiln::Property<bool>(true); }
};

// A chain that ends in an hour: 3 gems, 5 for an ad, 2 shoeboxes for 25 gems, 200 gems for money, 2
// shoeboxes.
class ChainOfferTest : public OfferTest {
protected:
    // Plain numbers, so they can be passed as card indexes. They follow the add calls in
    // MakeChain, and End is 5, the number of cards.
    enum Step { Free, Ad, ForGems, Money, Last, End };

    ChainOfferTest() : OfferTest(std::make_unique<ChainOfferProgressCodec>()) {
        // The row gives 1 gem where the Money card promises 200, so the tests can tell whose
        // reward was paid. Its id is what the card's price refers to.
        tables.Ship(
            "iap",
            "Id\tStore\tKind\tName\tReward\t1\t2\t3\t4\tSale\tOld\tPrice\n"
            "chain_offer_1\tsku\tconsumable\tName\taddToGemsX1\tnoneX1\tnoneX1\tnoneX1\tnoneX1\t\t\t1\n");
        configs.campaigns.Set({MakeChain("a", 1)});
        lifecycles.Set("a", CampaignContentState::Ready);
        Begin();
    }
    // Dispose runs here while the fakes, which the services were given, still exist.
    ~ChainOfferTest() override { Leave(); }

    void Begin() {
        // A new container for each run, on top of the scene's own.
        services = Kiln::Container::Make(farm.engine.scenes.SceneContainer());
        noAds = services->Create<NoAdsEntitlement>(loadPolicy);
        iap = services->Create<IAPManager, IStore, IPurchaseErrorUiPresenter, ISyncManager>(payments, errors,
                                                                                            sync, *noAds);
        iap->Initialize();
        // One object stands in for both interfaces, so a test changes campaigns and clock sync in
        // the same place.
        services->BindInstance<TestConfigs, IConfigProvider, IServerTimeSync>(configs);
        services->BindInstance<TestLifecycles, ICampaignLifecycles>(lifecycles);
        services->BindInstance(*store);
        services->BindInstance(*sales);
        services->BindInstance<Reports, GameAnalytics>(reports);
        services->BindInstance(*iap);
        services->BindInstance<TestStore, IStore>(payments);
        services->BindInstance<EndingAds, IAdService>(ads);
        services->BindInstance(process);
        services->Bind<ReloadBlockers>();
        services->Bind<Connected, IConnectionCheckService>();
        services->Bind<ChainOfferGameContext>();
        services->Bind<ChainOfferAnalytics>();
        services->Bind<ChainProgressWriter>();
        services->Bind<ChainOfferSettingsBridge>();
        services->Bind<ChainOfferCreation>();
        services->Bind<ChainClaimCoordinator>().AtStart();
        services->Bind<ChainOfferManager>().AtStart();
        // The states are installed before Start, so they are there when the services bound AtStart
        // come up.
        StatesProvider<ChainOfferStateType>::Install(*services);
        StatesProvider<ChainClaimStateType>::Install(*services);
        services->Start();
        manager = &services->Get<ChainOfferManager>();
        Game().IsSceneStarted.Set(true);
        // Tests read Chain() right after Begin, so 1.1 seconds are played for the chain to appear.
        farm.Play(1.1);
    }
    void Leave() { services->Dispose(); }
    void Restart() {
        // Leave comes first, since the container sits on top of the farm's scene.
        Leave();
        farm.Restart();
        FindServices();
        Begin();
    }

    Campaign::Pointer MakeChain(const std::string& id, double hours) const {
        const auto content = std::make_shared<ChainOfferConfig>();
        content->OfferId = "parcel";
        const auto add = [&](CurrencyConfig price, const char* reward) {
            // Each card has one reward with amount 1; its size, such as X200, is part of the id.
            content->Steps.push_back({price, {{1, reward}}});
        };
        add({ConfigCurrencyType::FREE}, "addToGemsX3");
        add({ConfigCurrencyType::AD}, "addToGemsX5");
        add({ConfigCurrencyType::GEMS, 25}, "addToShoeboxesX2");
        add({ConfigCurrencyType::IAP, {}, "chain_offer_1"}, "addToGemsX200");
        add({ConfigCurrencyType::FREE}, "addToShoeboxesX2");
        return Make(id, content, hours);
    }

    ChainOfferProgress::Pointer Chain() const { return manager->CurrentInstance(); }
    ChainCardState StateOf(int step) const { return manager->GetCardState(step); }

    // Claims the remaining cards before this one. Watches ads and pays where a card needs it.
    void TakeUntil(int end) {
        // A Claimed result means a free or gem card is done. Otherwise the ad's reward or the
        // payment is delivered here, and CurrentStep moves on. A completed chain stays while its
        // popup is open, so the loop asks IsLive and not just for null. With fewer than 25 gems,
        // ForGems would fall through to Pay.
        while (ChainOfferProgress::IsLive(Chain()) && Chain()->CurrentStep < end) {
            if (manager->Claim(Chain()->CurrentStep) == ChainClaimResult::Claimed) continue;
            Chain()->CurrentStep == Ad ? farm.ads.earned.Publish(AdPlacement::chainOffer) : payments.Pay();
        }
    }

    TestStore payments;
    TestErrors errors;
    TestSync sync;
    EndingAds ads;
    RewardedLoadPolicy loadPolicy;
    ChainOfferProcessState process;
    std::shared_ptr<NoAdsEntitlement> noAds;
    std::shared_ptr<IAPManager> iap;
    std::shared_ptr<Kiln::Container> services;
    // Owned by services. Begin sets it anew, as Leave disposes the container it came from.
    ChainOfferManager* manager = nullptr;
};

} // namespace Quorvel::Tillwick
