#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"
#include "Tillwick.Core/numbers/BigDouble.h"

#include <memory>
#include <string>

namespace Quorvel::Tillwick {

class BuyableUpgradeItem;
class GameService;
class ILocalizationService;
class PlotFactors;
class Purchases;

// Tells beside an upgrade for seeds what all beds earn before and after it: every seed raises all profits, so
// it can cost more than it brings.
class SeedUpgradeIncome : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const std::shared_ptr<BuyableUpgradeItem>& item) { _item = item; }
    static constexpr auto Injection = &SeedUpgradeIncome::Init;

    Kiln::Stream<std::string> Income() const;

private:
    std::string IncomeText() const;
    // What fewer seeds, or stronger ones, do to all profits.
    BigDouble GrowthBySeeds() const;

    std::shared_ptr<BuyableUpgradeItem> _item;
    Kiln::Need<const GameService> _game{*this};
    Kiln::Need<const PlotFactors> _factors{*this};
    Kiln::Need<const Purchases> _purchases{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
};

} // namespace Quorvel::Tillwick
