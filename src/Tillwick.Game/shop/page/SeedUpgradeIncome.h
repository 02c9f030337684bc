#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Property.h"

#include <memory>
#include <string>

namespace Quorvel::Tillwick {

class BuyableUpgradeItem;
class GameService;
class ILocalizationService;
class PlotFactors;
class PriceButton;
class Purchases;
struct IncomeChange;

// Shows how an upgrade for seeds changes the income. If the income would fall, the button ignores quick taps,
// because spent seeds can't be refunded.
class SeedUpgradeIncome : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const std::shared_ptr<BuyableUpgradeItem>& item) { _item = item; }
    static constexpr auto Injection = &SeedUpgradeIncome::Init;
    void OnEnabled() override;
    void OnDisabled() override { _updates = {}; }

    Kiln::Property<std::string> Income;

private:
    IncomeChange Change() const;
    std::string TextOf(const IncomeChange& change) const;

    std::shared_ptr<BuyableUpgradeItem> _item;
    Kiln::Ref<PriceButton> _price;
    Kiln::Subscription _updates;
    Kiln::Need<const GameService> _game{*this};
    Kiln::Need<const PlotFactors> _factors{*this};
    Kiln::Need<const Purchases> _purchases{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
};

} // namespace Quorvel::Tillwick
