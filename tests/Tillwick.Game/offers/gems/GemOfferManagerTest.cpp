#include "Tillwick.Game/offers/gems/GemOfferManager.h"

#include "Tillwick.Core/network/IServerTimeSync.h"
#include "Tillwick.Game/analytics/GameAnalytics.h"
#include "Tillwick.Game/campaigns/TestLifecycles.h"
#include "Tillwick.Game/campaigns/progress/CampaignProgressStore.h"
#include "Tillwick.Game/cloud/config/IConfigProvider.h"
#include "Tillwick.Game/cloud/config/IConfigsSettingsManager.h"
#include "Tillwick.Game/farm/FarmTest.h"
#include "Tillwick.Game/offers/OfferThanks.h"
#include "Tillwick.Game/offers/PromotionSlot.h"
#include "Tillwick.Game/offers/gems/GemOfferAnalytics.h"
#include "Tillwick.Game/offers/gems/GemOfferConfig.h"
#include "Tillwick.Game/offers/gems/GemOfferPresenter.h"
#include "Tillwick.Game/offers/gems/GemOfferProgress.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

#include <gmock/gmock.h>

namespace Quorvel::Tillwick {

using testing::ElementsAre;
using enum CampaignContentState;
using enum GemOfferPurchaseResult;

namespace {

// Campaigns that a test publishes by hand, and a clock that is right.
struct TestConfigs : IConfigProvider, IConfigsSettingsManager, IServerTimeSync {
    Kiln::ReadOnlyProperty<std::vector<Campaign::Pointer>> GetCampaigns(const std::string&) const override {
        return campaigns;
    }
    Kiln::ReadOnlyProperty<std::vector<ConfigRejection>> Rejections() const override { return {}; }
    Kiln::ReadOnlyProperty<CampaignPackage> Applied() const override { return {}; }
    Kiln::ReadOnlyProperty<CampaignPackage> Held() const override { return {}; }
    Kiln::ReadOnlyProperty<bool> IsServerTimeSyncedThisSession() const override {
        return Kiln::Property<bool>(true);
    }
    const Kiln::Property<std::vector<Campaign::Pointer>> campaigns;
};

struct Reports : GameAnalytics {
    void TrackEvent(const std::string& name, const Parameters&) override { names.push_back(name); }
    std::vector<std::string> names;
};

} // namespace

// A farm of level 8 with 100 gems, and an offer for 60 of them that ends in an hour.
class GemOfferManagerTest : public FarmTest {
protected:
    GemOfferManagerTest() {
        Game().IsSceneStarted.Set(true);
        Player().SessionNumber.Set(1);
        Player().Level.Set(8);
        Player().Gems.Set(100);
        configs.campaigns.Set({Make("a")});
        Begin();
    }
    ~GemOfferManagerTest() override { manager->Dispose(); }

    void Begin() {
        manager.reset();
        store.emplace(Player(), Game().timeService, configs, configs, codecs);
        manager.emplace(Game(), *store, configs, lifecycles, configs, farm.saves->saveLoad,
                        farm.Get<RewardService>(), analytics, sales);
        manager->Initialize();
        farm.Play(1.1);
    }
    Kiln::DateTime In(double hours) const {
        return Game().timeService.NowUTC() + Kiln::TimeSpan::FromHours(hours);
    }
    Campaign::Pointer Make(const std::string& id) const {
        const auto content = std::make_shared<GemOfferConfig>();
        static_cast<GemOfferTerms&>(*content) = terms;
        content->Requirements = {{"player_level", "InRange", 8, {}}};
        return std::make_shared<const Campaign>(Campaign{id, {}, id, content, In(-1), In(1)});
    }
    std::string Active() {
        farm.Play(1.1);
        const auto offer = manager->ActiveInstance().Value();
        return offer ? offer->CampaignId : "";
    }
    int Gems() const { return Player().Gems.Value().ToInt(); }
    int Boxes() const { return Player().UnopenedNormalGachaBoxes.Value(); }

    const GemOfferTerms terms{"pack", 60, 33, "addToShoeboxesX3", "addToHoursX4"};
    TestConfigs configs;
    TestLifecycles lifecycles;
    Reports reports;
    GemOfferAnalytics analytics{reports};
    OfferSales sales;
    GemOfferProgressCodec codec;
    const std::vector<ICampaignProgressCodec*> codecs{&codec};
    std::optional<CampaignProgressStore> store;
    std::optional<GemOfferManager> manager;
};

TEST_F(GemOfferManagerTest, BeginsForWhomItIsMeantWhenItsSkinIsThere) {
    Player().Level.Set(7);
    EXPECT_EQ(Active(), "");
    EXPECT_FALSE(lifecycles.Kept.IsKept("a"));
    Player().Level.Set(8);
    EXPECT_EQ(Active(), "");
    EXPECT_TRUE(lifecycles.Kept.IsKept("a"));
    lifecycles.Set("a", Ready);
    EXPECT_EQ(Active(), "a");
    EXPECT_TRUE(manager->IsShowable().Value());
    EXPECT_THAT(reports.names, ElementsAre("Offer_Triggered"));

    farm.Play(3600, 1);
    EXPECT_EQ(Active(), "");
    EXPECT_EQ(manager->SecondsLeft().Value(), 0);
    EXPECT_EQ(manager->Purchase(), Unavailable);
}

TEST_F(GemOfferManagerTest, GoesWithItsCampaign) {
    lifecycles.Set("a", Ready);
    EXPECT_EQ(Active(), "a");
    configs.campaigns.Set({});
    EXPECT_EQ(Active(), "");
    configs.campaigns.Set({Make("b"), Make("a")});
    EXPECT_EQ(Active(), "a");
}

TEST_F(GemOfferManagerTest, IsSoldOnceAndTogetherWithItsPrice) {
    const int boxes = Boxes();
    lifecycles.Set("a", Ready);
    EXPECT_EQ(Active(), "a");
    Player().Gems.Set(59);
    EXPECT_EQ(manager->Purchase(), NotEnoughGems);
    Player().Gems.Set(60);
    std::vector<RewardType> delivered;
    const auto watch = sales.Delivered.Subscribe([&](const Reward& reward) {
        delivered.push_back(reward.Type);
        EXPECT_EQ(manager->Purchase(), Unavailable);
    });
    EXPECT_EQ(manager->Purchase(), Purchased);
    EXPECT_THAT(delivered, ElementsAre(RewardType::addToShoeboxes, RewardType::addToHours));
    EXPECT_THAT(reports.names, ElementsAre("Offer_Triggered", "Offer_Purchased"));

    manager->Dispose();
    farm.Restart(); // as after a kill
    Begin();
    EXPECT_EQ(Gems(), 0);
    EXPECT_EQ(Boxes(), boxes + 3);
    EXPECT_EQ(Active(), "");
}

TEST_F(GemOfferManagerTest, OpensOnceByItselfAndComesBackWhenPushedAside) {
    const auto& open = farm.Get<UIState>().MenuOpen;
    const PromotionSlot place(nullptr, &*manager);
    GemOfferPresenter presenter(*manager, analytics, place, Game().settings, farm.Get<PopupHost>(),
                                farm.Get<UIState>());
    const auto opensIn = [&](double seconds) {
        farm.Play(seconds);
        return open.Value() == Menu::GemOfferPopup;
    };
    presenter.Initialize();
    EXPECT_FALSE(opensIn(5));
    lifecycles.Set("a", Ready);
    EXPECT_TRUE(opensIn(5));
    EXPECT_TRUE(manager->ActiveInstance().Value()->IsSeen);
    open.Set(Menu::None);
    EXPECT_FALSE(opensIn(60));

    open.Set(Menu::GemOfferPopup);
    open.Set(Menu::FarmImprovementsFullscreen); // for gems
    EXPECT_FALSE(opensIn(5));
    open.Set(Menu::None);
    EXPECT_TRUE(opensIn(1));
    presenter.Dispose();
}

TEST_F(GemOfferManagerTest, GivesTheGemsBackWhenSomethingCantBeDelivered) {
    expectsErrors = true;
    auto broken = terms;
    broken.SecondRewardId = "noneX1";
    store->Upsert(std::make_shared<GemOfferProgress>("a", In(-1), In(1), broken));
    EXPECT_EQ(Active(), "a");
    EXPECT_EQ(manager->Purchase(), Unavailable);
    EXPECT_EQ(Gems(), 100);
    EXPECT_EQ(Active(), "");
    EXPECT_TRUE(reports.names.empty());
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Exception, "what is in pack"));
}

} // namespace Quorvel::Tillwick
