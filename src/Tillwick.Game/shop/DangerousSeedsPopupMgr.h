#pragma once

#include "Kiln/canvas/Text.h"

#include <functional>
#include <memory>
#include <string>

namespace Quorvel::Tillwick {

class BuyableUpgradeItem;
class GameService;
class GemShopManager;
class ILocalizationService;
class Purchases;
struct GemItem;

// Asks for confirmation if an upgrade costs a big share of the seeds, or if gems would buy only few seeds.
// The popup lies above any menu, which stays open.
class DangerousSeedsPopupMgr : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    static DangerousSeedsPopupMgr& Of(const GameService& game);

    // Asks about an upgrade or an item for gems, and buys it once the player agrees. The popup also shows the
    // income text from the upgrade's row.
    void setItemToBePurchased(const std::shared_ptr<BuyableUpgradeItem>& item, const std::string& income);
    void setGemItemToBePurchased(const GemItem& item);
    void confirm();
    void Close(const std::string& exitReason);

private:
    void Ask(const std::string& warningKey, std::string exitReason, std::function<void()> buy);

    Kiln::Need<const GameService> _game{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
    Kiln::Need<Purchases> _purchases{*this};
    Kiln::Need<GemShopManager> _gemShopManager{*this};
    Kiln::Ref<Kiln::Text> _warningText;
    Kiln::Ref<Kiln::Text> _income;
    std::function<void()> _buy;
    std::string _exitReason;
};

} // namespace Quorvel::Tillwick
