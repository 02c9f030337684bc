#pragma once

namespace Quorvel::Tillwick {

class GameService;
class GemOfferAnalytics;
class GemOfferProgress;
class ISaveLoad;
class OfferSales;

enum class GemOfferPurchaseResult {
    Purchased,
    NotEnoughGems,
    Unavailable, // nothing was bought, and no gems are gone
};

// Sells an offer. Its rewards, its price and its end are saved together.
class GemOfferPurchase {
public:
    static constexpr const char* SavePurchased = "gem_offer_purchased";

    GemOfferPurchase(GameService& game, ISaveLoad& saveLoad, OfferSales& sales,
                     const GemOfferAnalytics& analytics)
        : _game(game), _saveLoad(saveLoad), _sales(sales), _analytics(analytics) {}

    // If the rewards can't be given, the gems come back, but the offer is over all the same.
    GemOfferPurchaseResult Execute(GemOfferProgress& offer);

private:
    GameService& _game;
    ISaveLoad& _saveLoad;
    OfferSales& _sales;
    const GemOfferAnalytics& _analytics;
};

} // namespace Quorvel::Tillwick
