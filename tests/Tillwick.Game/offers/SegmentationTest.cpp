#include "Tillwick.Game/farm/FarmTest.h"
#include "Tillwick.Game/offers/segments/SegmentationService.h"

namespace Quorvel::Tillwick {

class SegmentationTest : public FarmTest {
protected:
    std::string Segment() const {
        return SegmentationService(Player(), Game().settings, Game().timeService).CurrentSegment.Value();
    }
    void Buy(int daysAgo, std::int32_t cents) const {
        auto& player = Player();
        player.LastPurchaseTicks = Game().timeService.NowTicks() - daysAgo * Kiln::ticksPerDay;
        player.PurchaseHistory.push_back({player.LastPurchaseTicks, cents});
        player.TotalSpent += cents;
        player.PurchasesMade.Set(player.PurchasesMade.Value() + 1);
    }
};

TEST_F(SegmentationTest, TheFirstMatchingSegmentCounts) {
    EXPECT_EQ(Segment(), "NP_D0"); // without a table
    tables.Ship("segments", "Order\tName\tPurchases\t\tSpent\t\tFirst\t\tLast\t\tAverage\n"
                            "3\tPaid\t1\n"
                            "1\tNew\t\t0\t\t\t\t2\n"
                            "2\tGone\t1\t\t\t\t\t\t60\n"
                            "2\tBig\t\t\t\t\t\t\t\t\t500\t\n"
                            "x\tNoOrder\n0\t \n");
    const SegmentationService segments(Player(), Game().settings, Game().timeService);
    EXPECT_EQ(segments.CurrentSegment.Value(), "New");
    Player().DaysRetained.Set(3);
    Player().SessionNumber.Set(9);
    EXPECT_EQ(segments.CurrentSegment.Value(), "NP_D0");
    Buy(61, 5000);
    EXPECT_EQ(segments.CurrentSegment.Value(), "Gone");
    Buy(3, 499); // the first purchase is too old to count
    EXPECT_EQ(segments.CurrentSegment.Value(), "Paid");
    for (const int cents : {501, 501, 501, 501, 501, 1, 1})
        Buy(2, cents); // the best five of the last seven count
    EXPECT_EQ(segments.CurrentSegment.Value(), "Big");
    Player().LastPurchaseTicks = 0; // as in older saves, which lack it
    EXPECT_EQ(Segment(), "Low");
}

} // namespace Quorvel::Tillwick
