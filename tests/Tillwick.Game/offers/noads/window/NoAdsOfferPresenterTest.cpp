#include "Tillwick.Game/offers/noads/window/NoAdsOfferPresenter.h"

#include "Tillwick.Game/ads/RewardedLoadPolicy.h"
#include "Tillwick.Game/cloud/sync/TestSync.h"
#include "Tillwick.Game/farm/upgrades/DurableMultipliers.h"
#include "Tillwick.Game/offers/OfferTest.h"
#include "Tillwick.Game/offers/coupons/CouponProgressCodec.h"
#include "Tillwick.Game/offers/noads/NoAdsEntitlement.h"
#include "Tillwick.Game/offers/noads/NoAdsOfferConfig.h"
#include "Tillwick.Game/offers/noads/NoAdsOfferManager.h"
#include "Tillwick.Game/offers/noads/NoAdsPersistence.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/shop/store/TestStore.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

// A campaign that offers the game without ads, and ends in an hour.
class NoAdsOfferPresenterTest : public OfferTest {
protected:
    NoAdsOfferPresenterTest() : OfferTest(std::make_unique<CouponProgressCodec>()) {
        std::string products = "Id\n";
        for (const std::string product : {"weeks\tweeks\tconsumable", "life\tlife\tdurable"})
            products += "com.quorvel.brusk.noads." + product +
                        "\tName\tnoneX1\tnoneX1\tnoneX1\tnoneX1\tnoneX1\tfalse\t\t1\n";
        tables.Ship("iap", products);
        const auto services = farm.engine.scenes.SceneContainer();
        noAds = services->Create<NoAdsEntitlement>(loadPolicy);
        noAds->Initialize();
        iap = services->Create<IAPManager, IStore, IPurchaseErrorUiPresenter, ISyncManager>(shop, errors,
                                                                                            sync, *noAds);
        iap->Initialize();
        Game().IsSceneStarted.Set(true);
        Player().InstallTime -= 2 * Kiln::ticksPerDay;

        const auto content = std::make_shared<NoAdsOfferConfig>();
        const std::string stem = "com.quorvel.brusk.noads.";
        content->Package1 = content->Package2 = {.BundleId = stem + "weeks", .DurationDays = 14};
        content->Lifetime = {.BundleId = stem + "life"};
        configs.campaigns.Set({Make("quiet", content, 1)});
        lifecycles.Set("quiet", CampaignContentState::Ready);

        persistence.emplace(Player(), farm.saves->saveLoad);
        manager.emplace(Game(), configs, lifecycles, *noAds, *iap, *persistence);
        manager->Initialize();
        presenter.emplace(Game(), *manager, *noAds, lifecycles, *iap, *persistence, farm.Get<UIState>());
        presenter->Initialize();
        closing = presenter->ClosedWithoutPurchase.Subscribe([this](NoAdsEntryPoint) { ++closedByPlayer; });
        farm.Play(1.1);
    }
    ~NoAdsOfferPresenterTest() override {
        presenter->Dispose();
        manager->Dispose();
    }

    bool Open() { return presenter->Open(NoAdsEntryPoint::Hud); }
    bool IsOpen() const { return Menus().Value() == Menu::NoAdsOfferPopup; }
    Kiln::Property<Menu::Handle>& Menus() const { return farm.Get<UIState>().MenuOpen; }

    TestStore shop;
    TestErrors errors;
    TestSync sync;
    RewardedLoadPolicy loadPolicy;
    std::shared_ptr<NoAdsEntitlement> noAds;
    std::shared_ptr<IAPManager> iap;
    std::optional<NoAdsPersistence> persistence;
    std::optional<NoAdsOfferManager> manager;
    std::optional<NoAdsOfferPresenter> presenter;
    Kiln::Subscription closing;
    int closedByPlayer = 0;
};

TEST_F(NoAdsOfferPresenterTest, IsSoldOnceAndThenGone) {
    EXPECT_TRUE(manager->IsIconVisible().Value());
    Menus().Set(Menu::Settings);
    EXPECT_FALSE(Open());
    Menus().Set(Menu::None);
    EXPECT_TRUE(Open());
    EXPECT_FALSE(Open());
    EXPECT_TRUE(
        Player().NoAds.AutoShow.IsBlockedThisSession(Player().SessionNumber.Value(), Kiln::DateTime()));
    Menus().Set(Menu::None);
    EXPECT_EQ(closedByPlayer, 1);

    EXPECT_TRUE(Open());
    presenter->Buy(NoAdsSlot::Package1);
    shop.Pay();
    EXPECT_FALSE(IsOpen());
    EXPECT_EQ(closedByPlayer, 1);
    EXPECT_TRUE(noAds->IsActive().Value());
    EXPECT_FALSE(Open());
    farm.Play(1.1);
    EXPECT_FALSE(manager->IsIconVisible().Value());
    EXPECT_EQ(manager->DebugIconReport(), "NoAdsOffer: failed gates: Eligible");
    EXPECT_TRUE(manager->Offer().Value());
}

TEST_F(NoAdsOfferPresenterTest, ClosesWithItsCampaignButNotDuringAPayment) {
    EXPECT_TRUE(Open());
    presenter->Buy(NoAdsSlot::Lifetime);
    configs.campaigns.Set({});
    farm.Play(1.1);
    EXPECT_FALSE(manager->Offer().Value());
    EXPECT_TRUE(IsOpen());
    shop.Failed.Publish({.StoreProductId = "life", .Status = PurchaseStatus::Cancelled});
    EXPECT_FALSE(IsOpen());
    EXPECT_EQ(closedByPlayer, 0);
}

// The save has kept from the offer how many days the product brings.
TEST_F(NoAdsOfferPresenterTest, APaymentFromAnotherDeviceIsDeliveredAfterTheOffer) {
    configs.campaigns.Set({});
    farm.Play(1.1);
    shop.payments = {{"weeks", "of another device"}};
    shop.ResendPayments();
    EXPECT_TRUE(noAds->IsActive().Value());
}

} // namespace Quorvel::Tillwick
