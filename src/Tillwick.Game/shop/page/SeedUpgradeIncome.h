#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"

#include <memory>
#include <string>

namespace Quorvel::Tillwick {

class BuyableUpgradeItem;
class GameService;
class ILocalizationService;
class PlotFactors;
class Purchases;

// Tells beside an upgrade for seeds what it does to the income.
class SeedUpgradeIncome : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const std::shared_ptr<BuyableUpgradeItem>& item) { _item = item; }
    static constexpr auto Injection = &SeedUpgradeIncome::Init;

    Kiln::Stream<std::string> Income() const;

private:
    std::string IncomeText() const;

    std::shared_ptr<BuyableUpgradeItem> _item;
    Kiln::Need<const GameService> _game{*this};
    Kiln::Need<const PlotFactors> _factors{*this};
    Kiln::Need<const Purchases> _purchases{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
};

} // namespace Quorvel::Tillwick
