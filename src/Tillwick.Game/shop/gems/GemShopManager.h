#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Core/numbers/BigDouble.h"
#include "Tillwick.Game/shop/gems/GemItem.h"

namespace Quorvel::Tillwick {

class GachaBoxManager;
class GachaService;
class GameService;
class ILocalizationService;
class MainShopData;
class Prestige;
class RewardService;
class ShoeboxAnalytics;

// Sells items for gems. They take effect at once, and some also turn a thing on the farm golden.
class GemShopManager {
public:
    GemShopManager(GameService& game, const Prestige& prestige, RewardService& rewards, GachaService& gacha,
                   GachaBoxManager& boxes, const ShoeboxAnalytics& analytics, MainShopData& mainShop,
                   const ILocalizationService& texts);

    const std::vector<GemItem> Items;

    // Asks first if the player would do better to buy the item later, unless bypassCheck is set.
    void BuyGemItem(const GemItem& item, bool bypassCheck = false);
    const Kiln::Subject<GemItem> OnGemItemPurchased;
    // Whether this many seeds are worth buying now: they are more than half of what the player has.
    bool okToBuyInstaSeed(BigDouble seeds) const;

    // Sends the number in the item's text, or an empty text if there is none.
    Kiln::Stream<std::string> AmountOf(const GemItem& item) const;
    // Returns an item to advertise, other than excludeItem: the cheapest that turns something golden, or else
    // a random one. Null if nothing is left.
    const GemItem* getNewGemOffer(const GemItem* excludeItem) const;

    // The first function requests that the main shop scrolls to the section that sells gems. The second
    // returns whether this request is still open.
    void SetScrollTargetToGems();
    bool IsScrollToGemsPending() const;

private:
    // Returns false if the item was empty and the gems were refunded.
    bool GiveContents(const GemItem& item, BigDouble seeds);
    bool OpenGoldenBox(const GemItem& item);
    void TrackShoeboxPurchase(const GemItem& item, bool delivered) const;
    void TurnGolden(ObType thing);
    void ShowBanner(const GemItem& item, const std::string& textKey, const std::string& amount = "") const;
    bool CanBeOffered(const GemItem& item) const;
    bool IsNewGold(const GemItem& item) const;

    GameService& _game;
    const Prestige& _prestige;
    RewardService& _rewards;
    GachaService& _gacha;
    GachaBoxManager& _boxes;
    const ShoeboxAnalytics& _analytics;
    MainShopData& _mainShop;
    const ILocalizationService& _texts;
};

} // namespace Quorvel::Tillwick
