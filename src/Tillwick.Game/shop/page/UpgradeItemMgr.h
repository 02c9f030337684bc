#pragma once

#include "Kiln/canvas/Image.h"
#include "Kiln/canvas/Text.h"

#include <memory>

namespace Quorvel::Tillwick {

class BoosterTexts;
class BuyableUpgradeItem;
class GameService;
class MainShopSection;
class PriceButton;
class Purchases;

// A row that sells an upgrade. It finds the upgrade in its own container.
class UpgradeItemMgr : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const std::shared_ptr<BuyableUpgradeItem>& item, const BoosterTexts& texts);
    static constexpr auto Injection = &UpgradeItemMgr::Init;

    static Kiln::SceneObject& MakeRow(const MainShopSection& section,
                                      const std::shared_ptr<BuyableUpgradeItem>& item);

    // Asks first if the upgrade costs half of the player's seeds or more.
    void buy();

private:
    std::shared_ptr<BuyableUpgradeItem> _item;
    Kiln::Need<const GameService> _game{*this};
    Kiln::Need<Purchases> _purchases{*this};

    Kiln::Ref<Kiln::Text> _upgradeTitle;
    Kiln::Ref<Kiln::Text> _upgradeValue;
    Kiln::Ref<PriceButton> _upgradePrice;
    Kiln::Ref<Kiln::Image> _owner; // the crop, or the whole farm
    Kiln::Ref<Kiln::Image> _booster;
};

} // namespace Quorvel::Tillwick
