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

// Sells what costs gems. An item works at once, and some turn a thing on the farm golden besides.
class GemShopManager {
public:
    GemShopManager(GameService& game, const Prestige& prestige, RewardService& rewards, GachaService& gacha,
                   GachaBoxManager& boxes, const ShoeboxAnalytics& analytics, const MainShopData& mainShop,
                   const ILocalizationService& texts);

    const std::vector<GemItem> Items;

    // Asks first when the player would do better to buy it later, unless that was done.
    void BuyGemItem(const GemItem& item, bool bypassCheck = false);
    const Kiln::Subject<GemItem> OnGemItemPurchased;
    // So many seeds at once are worth it: they are more than half of what the player has.
    bool okToBuyInstaSeed(BigDouble seeds) const;

    // The number that belongs into the text about the item; empty where there is none.
    Kiln::Stream<std::string> AmountOf(const GemItem& item) const;
    // An item to draw attention to, other than the last one: the cheapest that turns something golden, or
    // else any. Null when nothing is left.
    const GemItem* getNewGemOffer(const GemItem* excludeItem) const;

    // Lets the main shop open where gems are sold, and tells whether it is about to.
    void SetScrollTargetToGems() const;
    bool IsScrollToGemsPending() const;

private:
    // False when there was nothing in it, and the player has the gems back.
    bool GiveContents(const GemItem& item, BigDouble seeds);
    bool OpenGoldenBox(const GemItem& item);
    void TrackShoeboxPurchase(const GemItem& item, bool delivered) const;
    void TurnGolden(ObType thing) const;
    void ShowBanner(const GemItem& item, const std::string& textKey, const std::string& amount = "") const;
    bool CanBeOffered(const GemItem& item) const;
    bool IsNewGold(const GemItem& item) const;

    GameService& _game;
    const Prestige& _prestige;
    RewardService& _rewards;
    GachaService& _gacha;
    GachaBoxManager& _boxes;
    const ShoeboxAnalytics& _analytics;
    const MainShopData& _mainShop;
    const ILocalizationService& _texts;
};

} // namespace Quorvel::Tillwick
