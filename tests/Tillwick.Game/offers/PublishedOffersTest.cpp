#include "Kiln/base/Log.h"
#include "Tillwick.Game/ads/interstitials/rules/PriorityWindows.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/cloud/config/ConfigsRunner.h"
#include "Tillwick.Game/cloud/config/IConfigsSettingsManager.h"
#include "Tillwick.Game/cloud/reload/ReloadBlockers.h"
#include "Tillwick.Game/offers/PromotionSlot.h"
#include "Tillwick.Game/offers/chain/ChainOfferManager.h"
#include "Tillwick.Game/offers/chain/claims/ChainClaimMachine.h"
#include "Tillwick.Game/offers/gems/GemOfferManager.h"
#include "Tillwick.Game/offers/gems/GemOfferProgress.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

// A player of level 10 who restarts the game while other campaigns are published.
class PublishedOffersTest : public testing::Test {
protected:
    // Returns a campaign that began on this day of February, for players of these levels.
    static std::string Chain(const std::string& id, int day, const std::string& levels = "") {
        std::string cards;
        for (int i = 0; i < 5; ++i)
            cards += std::string(i ? "," : "") + R"({"currency_config": {"currency": "FREE"}, "rewards":
                [{"reward_amount": 1, "reward_id": "addToGemsX3", "reward_delivery_location": "Main"}]})";
        return Campaign(id, "chainOffer", day, levels, R"("step_data": [)" + cards + "]");
    }
    static std::string GemOffer(const std::string& id, int day, const std::string& levels = "") {
        return Campaign(id, "gemOffer", day, levels, R"("type": "consumable", "price": 60, "discount": 33,
            "reward_type_1": "addToShoeboxesX3", "reward_type_2": "addToHoursX4")");
    }
    static std::string Coupon(const std::string& id) {
        return Published(id, "couponOffer", 20, R"("bonus_percent": 25)");
    }
    static std::string NoAds(const std::string& id, int day) {
        return Campaign(id, "noAdsOffer", day, "", R"(
            "package1": {"bundleId": "com.quorvel.brusk.noads.weeks", "duration_days": 14, "gems": 0},
            "package2": {"bundleId": "com.quorvel.brusk.noads.months", "duration_days": 60, "gems": 0},
            "package3": {"bundleId": "com.quorvel.brusk.noads.lifetime", "gems": 0})");
    }
    // Starts the game with the last save, and waits until the offers are there.
    void Start(const std::string& campaigns) {
        if (game) save = Kiln::ReadFile(SavePath());
        game.reset();
        game.emplace([&] {
            save.empty() ? PlaceSave(R"({"PlayerId": "offers", "SaveFileVersion": 46, "DataVersion": 3,
                                         "InUtcTime": true, "Gems": "300", "Level": 10, "PlayerGoalStep": "13"})")
                         : Kiln::WriteFileWhole(SavePath(), save);
            Publish(campaigns);
        });
        game->Wait(4);
    }
    // Publishes other campaigns, which then wait for the next farm.
    void Replace(const std::string& campaigns) {
        Publish(campaigns);
        (void)game->Get<ConfigsRunner>().RefreshAsync();
        game->Wait(1);
    }
    // Returns the campaign that can be opened now.
    template <class Manager> std::string Shown() const {
        const auto& manager = game->Get<Manager>();
        return manager.IsShowable().Value() ? manager.CurrentInstance()->CampaignId : "none";
    }

    const Kiln::LogSink log;
    std::optional<RunningGame> game;

private:
    static void Publish(const std::string& campaigns) {
        Kiln::WriteFileWhole(SaveLoad::GetPersistentDataPath() + "/backend/campaigns.json",
                             "[" + campaigns + "]");
    }
    static std::string SavePath() { return SaveLoad::GetPersistentDataPath() + SaveLoad::SAVE_FILE; }
    static std::string Campaign(const std::string& id, const std::string& type, int day,
                                const std::string& levels, const std::string& data) {
        return Published(id, type, day,
                         R"("requirements": [{"requirement": "player_level", "operator": "InRange", )" +
                             (levels.empty() ? R"("min_value": 1)" : levels) + "}], " + data);
    }
    static std::string Published(const std::string& id, const std::string& type, int day,
                                 const std::string& data) {
        return R"({"campaignId": ")" + id + R"(", "frameworkId": ")" + type + R"(", "startAt": "2030-02-)" +
               std::to_string(day) +
               R"(T00:00:00Z", "endAt": "2030-03-10T00:00:00Z", "data": {"offer_id": ")" + id + R"(", )" +
               data + "}}";
    }

    std::string save;
};

TEST_F(PublishedOffersTest, ABegunOfferStaysWhenOthersArePublished) {
    Start(Chain("late", 25));
    EXPECT_EQ(Shown<ChainOfferManager>(), "late");
    EXPECT_EQ(game->Get<ChainOfferManager>().Claim(0), ChainClaimResult::Claimed);
    Start(Chain("early", 20) + "," + Chain("late", 25));
    EXPECT_EQ(Shown<ChainOfferManager>(), "late");
    EXPECT_EQ(game->Get<ChainOfferManager>().CurrentInstance()->CurrentStep, 1);
}

TEST_F(PublishedOffersTest, UnavailableOffersHideNoOthers) {
    const std::string beginners = R"("min_value": 1, "max_value": 9)";
    Start(Chain("for beginners", 20, beginners) + "," + Chain("chain", 25) + "," + GemOffer("first", 20) +
          "," + GemOffer("next", 25));
    EXPECT_EQ(Shown<ChainOfferManager>(), "chain");
    EXPECT_EQ(Shown<GemOfferManager>(), "first");
    EXPECT_EQ(game->Get<GemOfferManager>().Purchase(), GemOfferPurchaseResult::Purchased);
    game->Wait(4);
    EXPECT_EQ(Shown<GemOfferManager>(), "next");
}

// The gem offer began first and has the place on the HUD, so the chain has no icon.
TEST_F(PublishedOffersTest, OneOfferOpensEachDayAndTheChainIsFirst) {
    Start(GemOffer("gems", 20) + "," + Chain("chain", 25) + "," + NoAds("no ads", 20));
    EXPECT_EQ(game->Get<PromotionSlot>().CurrentOwner.Value(), PromotionSlot::Owner::Gem);
    auto& ui = game->Get<UIState>();
    auto& player = game->Get<PlayerData>();
    player.InstallTime -= 2 * Kiln::ticksPerDay;
    std::vector<MenuId> opened;
    const auto watch =
        ui.MenuIdOpen.Filter(PriorityWindows::IsAutomaticOfferMenu).Subscribe([&](MenuId offer) {
            opened.push_back(offer);
        });
    for (int day = 0; day < 5; ++day) {
        ui.MenuOpen.Set(Menu::None); // closes the news about events
        player.LastOfferOpened -= Kiln::ticksPerDay;
        player.SessionNumber.Set(player.SessionNumber.Value() + 1);
        game->Wait(PopupHost::Pause + 1);
    }
    EXPECT_EQ(opened, (std::vector{MenuId::ChainOfferPopup, MenuId::GemOfferPopup, MenuId::NoAdsOfferPopup}));
    EXPECT_EQ(game->Get<ReloadBlockers>().Owners(), "");
}

// New campaigns wait until the lease ends. A popup that doesn't open before must not open afterwards either.
TEST_F(PublishedOffersTest, OnlyOffersThatNewCampaignsStillHaveOpenByThemselves) {
    const std::string gems = GemOffer("gems", 20), chain = Chain("chain", 20), coupon = Coupon("coupon");
    const std::string other = GemOffer("other", 28, R"("min_value": 50)");
    const struct {
        std::string before, after;
        MenuId popup;
        bool stays;
    } cases[] = {
        {gems, other + "," + gems, MenuId::GemOfferPopup, true},
        {gems, other, MenuId::GemOfferPopup, false},
        {gems, Chain("gems", 28, R"("min_value": 50)"), MenuId::GemOfferPopup, false},
        {chain, other + "," + chain, MenuId::ChainOfferPopup, true},
        {chain, other, MenuId::ChainOfferPopup, false},
        {coupon, other + "," + coupon, MenuId::CouponDiscovery, true},
        {coupon, other, MenuId::CouponDiscovery, false},
    };
    for (const auto& [before, after, popup, stays] : cases) {
        Start(before);
        game->Get<PlayerData>().LastOfferOpened = 0; // not today
        auto lease = game->Get<ReloadBlockers>().Acquire("Test");
        Replace(after);
        ASSERT_TRUE(game->Get<IConfigsSettingsManager>().NeedReload().Value());
        const auto isOpen = [&] { return game->Get<UIState>().MenuOpen.Value()->MenuId == popup; };
        const auto opens = [&] {
            for (int i = 0; i < 3 && !isOpen(); ++i) {
                game->Get<UIState>().MenuOpen.Set(Menu::None); // closes the news about events
                game->Wait(PopupHost::Pause + 5);
            }
            return isOpen();
        };
        EXPECT_EQ(opens(), stays) << after;
        lease.End();
        EXPECT_EQ(opens(), stays) << after;
    }
}

} // namespace Quorvel::Tillwick
