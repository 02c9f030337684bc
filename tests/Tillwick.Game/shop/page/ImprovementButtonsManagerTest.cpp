#include "Tillwick.Game/shop/page/ImprovementButtonsManager.h"

#include "Tillwick.Game/farm/FarmTest.h"
#include "Tillwick.Game/farm/upgrades/BuyableUpgradeItem.h"
#include "Tillwick.Game/farm/upgrades/TechTreeMultipliers.h"
#include "Tillwick.Game/shop/page/IMainShopData.h"
#include "Tillwick.Game/shop/page/NewUpgrades.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

// The badge of a shop with upgrades for 10, 20 and 30 coins.
struct ImprovementButtonsManagerTest : FarmTest,
                                       IMainShopData,
                                       IGemSubscriptionService,
                                       IDailyShoeboxService {
    ImprovementButtonsManagerTest() {
        Items offered;
        for (const int price : {10, 20, 30}) {
            const auto item =
                std::make_shared<UpgradeItem>("player_" + std::to_string(price), price, Booster());
            offered.push_back(
                std::make_shared<BuyableUpgradeItem>(item, Game(), farm.Get<TechTreeMultipliers>()));
        }
        items.Set(offered);
        badge.Init(Game(), farm.Get<UIState>(), *this, newUpgrades, *this, *this);
    }
    Kiln::Stream<Items> CashBuyableUpgradeItems() const override { return items; }
    Kiln::Stream<Items> SeedBuyableUpgradeItems() const override { return Kiln::Just(Items()); }
    Kiln::Stream<Items> SeedItemsToAdvise() const override { return Kiln::Just(Items()); }
    Kiln::Stream<bool> ShoeboxesWait() const override { return unopened; }
    Kiln::Stream<bool> CanBeClaimed() const override { return claimable; }
    Kiln::Stream<bool> OnDailyShoeboxGiven() const override { return shoeboxes; }

    void VisitShop() const {
        farm.Get<UIState>().MenuOpen.Set(Menu::FarmImprovementsFullscreen);
        farm.Get<UIState>().MenuOpen.Set(Menu::None);
    }
    bool HasBadge() const { return badge.NewUnseenAvailable.Value(); }

    Kiln::Property<Items> items;
    Kiln::Property<bool> claimable{false};
    Kiln::Property<bool> unopened{false};
    const Kiln::Subject<bool> shoeboxes;
    const NewUpgrades newUpgrades{farm.Get<UIState>(), *this};
    ImprovementButtonsManager& badge =
        farm.engine.world.Make("shop").AddComponent<ImprovementButtonsManager>();
};

TEST_F(ImprovementButtonsManagerTest, TheBadgeStaysUntilThePlayerLeavesTheShop) {
    EXPECT_FALSE(HasBadge());
    SetCoins(20);
    EXPECT_TRUE(HasBadge());
    EXPECT_FALSE(badge.PresentWaits.Value());
    VisitShop();
    EXPECT_FALSE(HasBadge());
    SetCoins(15); // after spending coins elsewhere
    EXPECT_FALSE(HasBadge());
    SetCoins(20);
    EXPECT_TRUE(HasBadge());

    VisitShop();
    items.SetAndNotify(items.Value()); // the same list again
    EXPECT_FALSE(HasBadge());
    shoeboxes.Publish(true);
    EXPECT_TRUE(HasBadge());
    VisitShop();
    EXPECT_FALSE(HasBadge());
    for (auto* waits : {&claimable, &unopened}) {
        waits->Set(true);
        VisitShop();
        EXPECT_TRUE(HasBadge());
        EXPECT_TRUE(badge.PresentWaits.Value());
        waits->Set(false);
        EXPECT_FALSE(HasBadge());
    }
}

TEST_F(ImprovementButtonsManagerTest, AShopWithoutShoeboxesShowsNoBadgeForThem) {
    farm.Restart(Island());
    auto& onIsland = farm.engine.world.Make("shop").AddComponent<ImprovementButtonsManager>();
    onIsland.Init(Game(), farm.Get<UIState>(), *this, newUpgrades, *this, *this);
    shoeboxes.Publish(true);
    EXPECT_FALSE(onIsland.NewUnseenAvailable.Value());
}

} // namespace Quorvel::Tillwick
