#pragma once

#include "Tillwick.Core/numbers/BigDouble.h"

namespace Quorvel::Tillwick {

class BuyableUpgradeItem;
class GameService;
class PlotFactors;

// The income of all beds per second, before and after buying an upgrade for seeds. It can fall, because each
// seed raises all profits. In later seasons, the upgrade is gone, but the seeds are still missing.
struct IncomeChange {
    BigDouble Before, After, Later;

    static IncomeChange By(const BuyableUpgradeItem& item, const GameService& game,
                           const PlotFactors& factors);
    bool IsGain() const { return After > Before; }
    // A change of less than 1 % does no harm, and isn't worth a tip.
    bool IsHarm() const { return After < Before * 0.99; }
    bool IsWorthIt() const { return After >= Before * 1.01 && After - Before > Before - Later; }
};

} // namespace Quorvel::Tillwick
