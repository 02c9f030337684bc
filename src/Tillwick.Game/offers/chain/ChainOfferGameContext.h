#pragma once

#include "Kiln/streams/Stream.h"

#include <functional>
#include <memory>
#include <string>

namespace Quorvel::Tillwick {

class GameService;
class IAPManager;
class ISaveLoad;
struct ChainCard;
struct IAPItem;

// Gives chains access to the farm, its save and the store.
class ChainOfferGameContext {
public:
    ChainOfferGameContext(GameService& game, ISaveLoad& saveLoad, IAPManager& iap)
        : _game(game), _saveLoad(saveLoad), _iap(iap) {}

    // Whether a copy from the cloud is about to replace the farm: nothing may change then.
    bool WritesSuppressed() const;
    // Makes the change, and writes all of it in a single save. Returns whether the save is on the disk.
    bool Save(const std::string& reason, const std::function<void()>& change);

    bool HasGems(int price) const;
    void OpenNotEnoughGems(int price) const;

    // Returns the catalog's product with this bundle id, or null.
    static std::shared_ptr<const IAPItem> FindRow(const std::string& bundleId);
    // Whether the store has sent titles and prices.
    bool ProductDataFetched() const;
    // Returns the store's price of a product, or an empty text until it is known.
    std::string GetLocalizedPrice(const std::string& bundleId) const;
    // Lets the player pay for the card.
    void StartPurchase(const ChainCard& card);
    // Whether the player is paying for the product now, and whether a payment for it is pending.
    bool IsPurchaseInFlight(const std::string& bundleId) const;
    bool IsPurchasePending(const std::string& bundleId) const;
    // Whether the player is paying for a card of any chain.
    bool ChainPurchaseInProgress() const;

private:
    GameService& _game;
    ISaveLoad& _saveLoad;
    IAPManager& _iap;
};

} // namespace Quorvel::Tillwick
