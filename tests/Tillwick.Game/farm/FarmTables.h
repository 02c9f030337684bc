#pragma once

#include "Tillwick.Game/config/TestTables.h"

namespace Quorvel::Tillwick {

// Tables of a small farm, in place of the shipped ones. The event farm "Island" has its own prices and
// unlocked crops.
class FarmTables : public TestTables {
public:
    FarmTables() {
        Ship("milestones", "Stacks\t1\t2\n10\tprofitX2\tcutTimeX0.5");
        Ship("ingredients", "Id\tUnlock\tStack\tGrowth\tProfit\tSeconds\n1\n2\t60\t50\t1.25\t20\t6");
        Ship("events/Island/ingredients", "Id\tUnlock\n1\t5\n2\t7");
        Ship("crops", "Name\tEconomy\tPosition\tRarity\tLocked\tDefault\tBed\nCarrots\t1\t1\tcommon\n"
                      "Cows\t2\t2\trare\ttrue\ttrue\tAnimals\nGoats\t2\t2\tcommon\tfalse");
        Ship("unlockedCrops", "Name\nCarrots");
        Ship("events/Island/unlockedCrops", "Name\nGoats");
        Ship("plot_positions", "X\tY\tZ\n-3\t3\t0\n0\t3.5\t0");
        Ship("cash_upgrades", "Id\tPrice\tBooster\n\n7\t3\tprofitX2\n8\t0\tprofitX2");
        Ship("upgrades", "Id\tOne\t\tTwo\t\n\n3\t2\t\t0.5\tcutPriceX0.5\n4\t5\tprofitX2\t\t");
        Ship("seedUpgrades2", "Id\tPrice\tBooster\n\n7\t20\tseedBoostX1.2");
        Ship("seedUpgrades", "Id\tOne\t\tTwo\t\n\n1\t\tprofitX2\t10\tprofitX3");
    }
};

} // namespace Quorvel::Tillwick
