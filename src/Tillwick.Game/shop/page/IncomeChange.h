#pragma once

#include "Tillwick.Core/numbers/BigDouble.h"

namespace Quorvel::Tillwick {

class BuyableUpgradeItem;
class GameService;
class PlotFactors;

// The income of all beds per second: now, after buying an upgrade that costs seeds, and in later seasons.
// Each seed raises all profits, so paying with seeds can lower the income. The upgrade ends with the season,
// but the seeds stay spent.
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
