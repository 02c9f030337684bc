#pragma once

#include "Tillwick.Core/numbers/BigDouble.h"

namespace Quorvel::Tillwick {

class BuyableUpgradeItem;
class GameService;
class PlotFactors;

// What all beds earn a second before and after an upgrade is bought for seeds: every seed raises all profits,
// so it can cost more than it brings. The seeds are still missing in later seasons, when it is gone.
struct IncomeChange {
    BigDouble Before, After, Later;

    static IncomeChange By(const BuyableUpgradeItem& item, const GameService& game,
                           const PlotFactors& factors);
    bool IsGain() const { return After > Before; }
    // Less than a hundredth is no harm, and isn't worth a tip.
    bool IsHarm() const { return After < Before * 0.99; }
    bool IsWorthIt() const { return After >= Before * 1.01 && After - Before > Before - Later; }
};

} // namespace Quorvel::Tillwick
