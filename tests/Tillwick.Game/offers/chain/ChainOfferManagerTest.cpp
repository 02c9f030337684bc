/*
 * Checks when a chain appears, is held back and goes away, as time, campaigns, clock sync and the
 * popup change around it. A test changes one or more of these, plays the farm for a while and
 * reads the chain, the reports or the reason kept in the store. Playing 1.1 seconds gives the
 * manager time to notice a change.
 */
#include "Tillwick.Game/offers/chain/ChainOfferManager.h"

#include "Tillwick.Game/offers/chain/ChainOfferTest.h"
#include "Tillwick.Game/offers/chain/window/ChainWindowAutoOpen.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

#include <algorithm>
#include <filesystem>

namespace Quorvel::Tillwick {

class ChainOfferManagerTest : public ChainOfferTest {
protected:
    auto Reported(const char* name) const { return std::ranges::count(reports.names, name); }
    Kiln::Property<Menu::Handle>& MenuOpen() const { return services->Get<UIState>().MenuOpen; }
    std::string ReasonOf(const char* campaign) const {
        return (*store->Entries().Find(campaign))->TombstoneReason.value_or("");
    }
};

TEST_F(ChainOfferManagerTest, OpensByItselfUnlessNewCampaignsLackIt) {
    ChainWindowAutoOpen window(*manager, process, farm.Get<PopupHost>(), farm.Get<UIState>(), Game().settings,
                               configs, Player());
    // An empty list still counts: while held isn't null, the window must not open by itself.
    configs.held.Set(std::make_shared<std::vector<Kestrun::EventData>>());
    window.Initialize();
    farm.Play(5);
    EXPECT_EQ(MenuOpen().Value(), Menu::None) << "the new campaigns lack this one";
    configs.held.Set(nullptr);
    farm.Play(5);
    EXPECT_EQ(MenuOpen().Value(), Menu::ChainOfferPopup);
}

TEST_F(ChainOfferManagerTest, ACompleteChainStaysUntilItsPopupIsClosed) {
    // The open popup keeps the finished chain in place, though it is no longer showable. After the
    // restart the chain is gone, and its purchase was reported once.
    MenuOpen().Set(Menu::ChainOfferPopup);
    TakeUntil(End);
    farm.Play(1.1);
    EXPECT_EQ(Chain()->LifecycleState, ChainLifecycleState::Completed);
    EXPECT_FALSE(manager->IsShowable().Value());
    Restart();
    EXPECT_EQ(Chain(), nullptr);
    EXPECT_EQ(Reported("Offer_Purchased"), 1);
    EXPECT_EQ(ReasonOf("a"), "retired: ended");
}

TEST_F(ChainOfferManagerTest, AnExpiredChainClosesItsPopupUnlessThePlayerIsPaying) {
    TakeUntil(Money);
    MenuOpen().Set(Menu::ChainOfferPopup);
    // The payment is still in flight when the hour is over, so the popup stays until Pay settles
    // it.
    manager->Claim(Money);
    farm.Play(3600, 1);
    EXPECT_EQ(Chain()->LifecycleState, ChainLifecycleState::Expired);
    EXPECT_EQ(MenuOpen().Value(), Menu::ChainOfferPopup);
    payments.Pay();
    farm.Play(1.1);
    EXPECT_EQ(MenuOpen().Value(), Menu::None);
    EXPECT_EQ(Chain(), nullptr);
    EXPECT_EQ(Reported("Chain_Offer_Expired"), 1);
    EXPECT_EQ(ReasonOf("a"), "retired: window closed");
}

TEST_F(ChainOfferManagerTest, AnUnsyncedClockEndsNoChain) {
    configs.isTimeSynced.Set(false);
    farm.Play(3700, 1);
    // 3700 seconds are past the chain's hour. Without a synced clock the chain is hidden and
    // refuses claims, but it isn't ended until the sync is back.
    EXPECT_FALSE(manager->IsShowable().Value());
    EXPECT_EQ(manager->Claim(Free), ChainClaimResult::Expired);
    Restart();
    ASSERT_TRUE(Chain());
    EXPECT_FALSE(Chain()->IsTerminal());
    configs.isTimeSynced.Set(true);
    farm.Play(1.1);
    EXPECT_EQ(Chain(), nullptr);
}

TEST_F(ChainOfferManagerTest, TheEndOfAWithdrawnChainIsReportedToo) {
    configs.campaigns.Set({});
    farm.Play(1.1);
    EXPECT_EQ(Chain(), nullptr);
    // The chain is out of sight but still has its entry in the store, so its end is noticed there.
    farm.Play(3600, 1);
    EXPECT_EQ(Reported("Chain_Offer_Expired"), 1);
    EXPECT_EQ(ReasonOf("a"), "retired: ended");
}

TEST_F(ChainOfferManagerTest, AProlongedChainStaysTheSameAndALaterOneIsNew) {
    TakeUntil(End);
    farm.Play(3600, 1);
    configs.campaigns.Set({MakeChain("a", 5)});
    farm.Play(1.1);
    EXPECT_EQ(Chain(), nullptr);
    Restart();
    farm.Play(3600, 1);
    configs.campaigns.Set({MakeChain("a", 5)});
    farm.Play(1.1);
    EXPECT_TRUE(ChainOfferProgress::IsLive(Chain()));
    EXPECT_EQ(Reported("Offer_Triggered"), 2);
}

TEST_F(ChainOfferManagerTest, AChainThatCantBeSavedBeginsLater) {
    log.expectsErrors = true;
    TakeUntil(End);
    // A directory in the place of the temporary file makes saving fail.
    const std::string obstacle = SaveLoad::GetPersistentDataPath() + SaveLoad::SAVE_FILE + ".tmp";
    std::filesystem::create_directory(obstacle);
    lifecycles.Set("b", CampaignContentState::Ready);
    configs.campaigns.Set({MakeChain("b", 5)});
    farm.Play(1.1);
    EXPECT_EQ(Chain(), nullptr);
    std::filesystem::remove(obstacle);
    // With the obstacle gone, the next try doesn't come within 50 seconds, but it does within 62.
    // The two triggers are those of a and b, so the failed start wasn't reported.
    farm.Play(50, 1);
    EXPECT_EQ(Chain(), nullptr);
    farm.Play(12, 1);
    EXPECT_EQ(Chain()->CampaignId, "b");
    EXPECT_EQ(Reported("Offer_Triggered"), 2);
}

} // namespace Quorvel::Tillwick
