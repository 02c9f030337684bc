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

// What chains need of the farm, its save and the store.
class ChainOfferGameContext {
public:
    ChainOfferGameContext(GameService& game, ISaveLoad& saveLoad, IAPManager& iap)
        : _game(game), _saveLoad(saveLoad), _iap(iap) {}

    // A copy from the cloud is about to take the farm's place: nothing may change.
    bool WritesSuppressed() const;
    // Saves all that the change does at once. Answers whether it stands on the disk.
    bool Save(const std::string& reason, const std::function<void()>& change) const;

    bool HasGems(int price) const;
    void OpenNotEnoughGems(int price) const;

    // A product of the store by its bundle id, or null.
    static std::shared_ptr<const IAPItem> FindRow(const std::string& bundleId);
    // The store has told what it sells.
    bool ProductDataFetched() const;
    // The price of a product as the store tells it; empty until it has.
    std::string GetLocalizedPrice(const std::string& bundleId) const;
    // Lets the player pay for the card.
    void StartPurchase(const ChainCard& card) const;
    // The player is paying for it now, or the store waits for the money.
    bool IsPurchaseInFlight(const std::string& bundleId) const;
    bool IsPurchasePending(const std::string& bundleId) const;
    // The player is paying for a card of any chain.
    bool ChainPurchaseInProgress() const;

private:
    GameService& _game;
    ISaveLoad& _saveLoad;
    IAPManager& _iap;
};

} // namespace Quorvel::Tillwick
