#include "Tillwick.Game/cards/shoeboxes/ShoeboxAnalytics.h"

#include "Tillwick.Game/analytics/GameAnalytics.h"
#include "Tillwick.Game/cards/shoeboxes/GachaService.h"
#include "Tillwick.Game/cards/shoeboxes/ShoeboxAdDrop.h"
#include "Tillwick.Game/farm/FarmTest.h"

#include <gmock/gmock.h>

namespace Quorvel::Tillwick {

using testing::ElementsAre;
using testing::IsSupersetOf;
using testing::Pair;

using ShoeboxAnalyticsTest = FarmTest;

TEST_F(ShoeboxAnalyticsTest, ReportsGrantedAndOpenedBoxes) {
    struct : GameAnalytics {
        void TrackEvent(const std::string& name, const EventParameters& parameters) override {
            events.emplace_back(name, parameters);
        }
        std::vector<std::pair<std::string, EventParameters>> events;
    } analytics;
    GachaService gacha(Game(), farm.saves->crops);
    const ShoeboxAnalytics reports(analytics, farm.Get<RewardService>(), gacha, Player());
    Player().UnopenedNormalGachaBoxes.Set(2);
    Give({RewardType::addToGems, 5});
    Give({RewardType::addToShoeboxes, 3}, IncomeType::Ad);
    gacha.BuyUniquePiece();
    ASSERT_EQ(analytics.events.size(), 2U);
    EXPECT_EQ(analytics.events[0].first, "Shoebox_Granted");
    EXPECT_THAT(analytics.events[0].second, ElementsAre(Pair("IncomeType", "Ad"), Pair("IncomeAmount", "3"),
                                                        Pair("Unopened_After", "5"), Pair("Bundle_ID", "")));
    EXPECT_EQ(analytics.events[1].first, "Shoebox_Opened");
    EXPECT_THAT(analytics.events[1].second,
                IsSupersetOf({Pair("Shoebox_Type", "golden"), Pair("Unopened_Before", "5"),
                              Pair("Card_Level", "Locked"), Pair("Card_Pieces_Missing", "3")}));
}

TEST(ShoeboxEventParamsTest, TheIndexOfAPurchaseFollowsFromItsPrice) {
    const auto index = [](const char* price, int multiplier = 3) {
        return ShoeboxEventParams::CoinPurchaseIndex(BigDouble::Parse(price), 19, multiplier).value_or(-1);
    };
    EXPECT_EQ(index("1E19"), 1);
    EXPECT_EQ(index("9E19"), 3);
    EXPECT_EQ(index("9.09E19"), 3); // prices are rounded
    for (const auto* price : {"2E19", "9.2E19", "1E18", "0"})
        EXPECT_EQ(index(price), -1) << price;
    EXPECT_EQ(index("1E19", 1), -1);
}

TEST(ShoeboxEventParamsTest, ReportsWhichBoxesTheShopShows) {
    using namespace ShoeboxEventParams;
    EXPECT_THAT(ShopViewed(ShopSnapshot(2, BigDouble::create(1, 30), BigDouble::create(1, 19), 50, 60, {})),
                ElementsAre(Pair("Open_Shown", "True"), Pair("Coin_Shown", "False"),
                            Pair("Coin_Affordable", "False"), Pair("Coin_Price", "1E+19"),
                            Pair("Gem_Pack_Shown", "True"), Pair("Gem_Pack_Affordable", "False"),
                            Pair("Golden_Shown", "False"), Pair("Golden_Affordable", "False")));
    EventParameters ad;
    AddAdDrop(ad, {true, 0.12345F, 1});
    EXPECT_THAT(ad, ElementsAre(Pair("Drop_Chance", "0.1235"), Pair("TechTree_Bonus", "1")));
}

} // namespace Quorvel::Tillwick
