#include "Tillwick.Game/offers/gems/GemOfferManager.h"

#include "Tillwick.Game/offers/OfferTest.h"
#include "Tillwick.Game/offers/PromotionSlot.h"
#include "Tillwick.Game/offers/gems/GemOfferAnalytics.h"
#include "Tillwick.Game/offers/gems/GemOfferConfig.h"
#include "Tillwick.Game/offers/gems/GemOfferMachineDriver.h"
#include "Tillwick.Game/offers/gems/GemOfferPresenter.h"
#include "Tillwick.Game/offers/gems/GemOfferProgress.h"
#include "Tillwick.Game/offers/gems/GemOfferProgressCodec.h"
#include "Tillwick.Game/offers/gems/GemOfferSessionState.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

#include <gmock/gmock.h>

namespace Quorvel::Tillwick {

using testing::ElementsAre;
using enum CampaignContentState;
using enum GemOfferPurchaseResult;

// An offer for 60 gems that ends in an hour.
class GemOfferManagerTest : public OfferTest {
protected:
    GemOfferManagerTest() : OfferTest(std::make_unique<GemOfferProgressCodec>()) {
        Game().IsSceneStarted.Set(true);
        Player().SessionNumber.Set(1);
        configs.campaigns.Set({MakeOffer("a")});
        Begin();
    }
    ~GemOfferManagerTest() override { manager->Dispose(); }

    void Begin() {
        purchase.emplace(Game(), farm.saves->saveLoad, *sales, analytics);
        manager.emplace(Game(), *store, configs, lifecycles, configs, farm.saves->saveLoad, analytics,
                        *purchase);
        manager->Initialize();
        farm.Play(1.1);
    }
    Campaign::Pointer MakeOffer(const std::string& id) const {
        const auto content = std::make_shared<GemOfferConfig>();
        static_cast<GemOfferTerms&>(*content) = terms;
        content->Requirements = {{"player_level", "InRange", 8, {}}};
        return Make(id, content, 1);
    }
    std::string Active() {
        farm.Play(1.1);
        const auto offer = manager->CurrentInstance();
        return offer ? offer->CampaignId : "";
    }

    const GemOfferTerms terms{"pack", 60, 33, "addToShoeboxesX3", "addToHoursX4"};
    GemOfferSessionState session;
    GemOfferAnalytics analytics{reports};
    std::optional<GemOfferPurchase> purchase;
    std::optional<GemOfferManager> manager;
};

TEST_F(GemOfferManagerTest, BeginsForEligiblePlayersOnceItsSkinIsLoaded) {
    Player().Level.Set(7);
    EXPECT_EQ(Active(), "");
    Player().Level.Set(8);
    EXPECT_EQ(Active(), "");
    lifecycles.Set("a", Ready);
    for (const auto& [name, isDone] : {std::pair("the server's time", &configs.isTimeSynced),
                                       {"the tutorial", &Game().UI->TutorialDone}}) {
        isDone->Set(false);
        EXPECT_EQ(Active(), "") << "it must wait for " << name;
        isDone->Set(true);
    }
    EXPECT_EQ(Active(), "a");
    EXPECT_TRUE(manager->IsShowable().Value());
    EXPECT_THAT(reports.names, ElementsAre("Offer_Triggered"));

    farm.Play(3600, 1);
    EXPECT_EQ(Active(), "");
    EXPECT_EQ(manager->SecondsLeft().Value(), 0);
    EXPECT_EQ(manager->Purchase(), Unavailable);
}

TEST_F(GemOfferManagerTest, EndsAndReturnsWithItsCampaign) {
    lifecycles.Set("a", Ready);
    EXPECT_EQ(Active(), "a");
    configs.campaigns.Set({});
    EXPECT_EQ(Active(), "");
    configs.campaigns.Set({MakeOffer("b"), MakeOffer("a")});
    EXPECT_EQ(Active(), "a");
}

TEST_F(GemOfferManagerTest, IsHiddenOnAnEventFarmUntilItExpires) {
    lifecycles.Set("a", Ready);
    EXPECT_EQ(Active(), "a");
    manager->Dispose();
    farm.Restart(Island());
    FindServices();
    Begin();
    GemOfferMachineDriver driver(*manager, Game().timeService);
    driver.Initialize();
    EXPECT_EQ(driver.Machine.CurrentState(), GemOfferStateType::Hidden);
    farm.Play(3600, 1);
    EXPECT_EQ(driver.Machine.CurrentState(), GemOfferStateType::Expired);
    driver.Dispose();
}

// An earlier offer of another type may have had the same id.
TEST_F(GemOfferManagerTest, ARecordOfAnotherTypeIsNotAGemOffer) {
    struct Other : CampaignProgress {
        using CampaignProgress::CampaignProgress;
        std::string FrameworkId() const override { return "other"; }
        bool IsTerminal() const override { return false; }
    };
    Player().CampaignProgressById.Set("a", CampaignProgressEnvelope::CreateDecoded(
                                               std::make_shared<Other>("a", In(-1), In(1)), *codec, {}));
    lifecycles.Set("a", Ready);
    EXPECT_EQ(Active(), "");
    Player().CampaignProgressById.Remove("a");
}

TEST_F(GemOfferManagerTest, IsSoldOnceAndSavedTogetherWithItsPrice) {
    const int boxes = Boxes();
    lifecycles.Set("a", Ready);
    EXPECT_EQ(Active(), "a");
    Player().Gems.Set(59);
    EXPECT_EQ(manager->Purchase(), NotEnoughGems);
    Player().Gems.Set(60);
    std::vector<RewardType> delivered;
    const auto watch = sales->Delivered.Subscribe([&](const Reward& reward) {
        delivered.push_back(reward.Type);
        EXPECT_EQ(manager->Purchase(), Unavailable);
    });
    EXPECT_EQ(manager->Purchase(), Purchased);
    EXPECT_THAT(delivered, ElementsAre(RewardType::addToShoeboxes, RewardType::addToHours));
    EXPECT_THAT(reports.names, ElementsAre("Offer_Triggered", "Offer_Purchased"));

    manager->Dispose();
    farm.Restart(); // as after a kill
    FindServices();
    Begin();
    EXPECT_EQ(Gems(), 0);
    EXPECT_EQ(Boxes(), boxes + 3);
    EXPECT_EQ(Active(), "");
}

TEST_F(GemOfferManagerTest, OpensOnceByItselfAndReturnsAfterTheShop) {
    auto& open = farm.Get<UIState>().MenuOpen;
    const TestPromotedOffer noChain;
    const PromotionSlot place(noChain, *manager);
    GemOfferPresenter presenter(Game(), *manager, session, analytics, configs, place, farm.Get<PopupHost>(),
                                farm.Get<UIState>());
    const auto opensIn = [&](double seconds) {
        farm.Play(seconds);
        return open.Value() == Menu::GemOfferPopup;
    };
    presenter.Initialize();
    EXPECT_FALSE(opensIn(5));
    configs.held.Set(std::make_shared<std::vector<Kestrun::EventData>>());
    lifecycles.Set("a", Ready);
    EXPECT_FALSE(opensIn(5)) << "the new campaigns lack this one";
    configs.held.Set(nullptr);
    EXPECT_TRUE(opensIn(5));
    open.Set(Menu::None);
    configs.campaigns.Set({});
    EXPECT_EQ(Active(), "");
    configs.campaigns.Set({MakeOffer("a")});
    Player().LastOfferOpened = 0; // not today
    EXPECT_FALSE(opensIn(60));

    open.Set(Menu::GemOfferPopup);
    open.Set(Menu::FarmImprovementsFullscreen); // to buy gems
    EXPECT_FALSE(opensIn(5));
    open.Set(Menu::None);
    EXPECT_TRUE(opensIn(1));

    open.Set(Menu::None);
    open.Set(Menu::FarmImprovementsFullscreen);
    presenter.Open();
    EXPECT_FALSE(opensIn(5));
    open.Set(Menu::None);
    EXPECT_TRUE(opensIn(1));
    presenter.Dispose();
}

TEST_F(GemOfferManagerTest, GivesTheGemsBackWhenSomethingCantBeDelivered) {
    log.expectsErrors = true;
    auto broken = terms;
    broken.SecondRewardId = "noneX1";
    store->Upsert(std::make_shared<GemOfferProgress>("a", In(-1), In(1), broken));
    EXPECT_EQ(Active(), "a");
    EXPECT_EQ(manager->Purchase(), Unavailable);
    EXPECT_EQ(Gems(), 100);
    EXPECT_EQ(Active(), "");
    EXPECT_TRUE(reports.names.empty());
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Exception, "the rewards of pack"));
}

} // namespace Quorvel::Tillwick
