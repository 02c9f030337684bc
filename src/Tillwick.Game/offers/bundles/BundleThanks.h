#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Subscription.h"

namespace Quorvel::Tillwick {

class GameService;
class IAPManager;
class ILocalizationService;
class OfferManager;
class PopupHost;
class PurchaseThanks;
class Weather;
struct IAPItem;

// Thanks the player for a bundle that is owned for good, and says what it does.
class BundleThanks : public Kiln::IInitializable {
public:
    BundleThanks(const GameService& game, const IAPManager& store, const OfferManager& offers,
                 const Weather& weather, PurchaseThanks& thanks, PopupHost& popups,
                 const ILocalizationService& texts);
    void Initialize() override;

private:
    void ThankFor(const IAPItem& item);

    const GameService& _game;
    const IAPManager& _store;
    const OfferManager& _offers;
    const Weather& _weather;
    PurchaseThanks& _thanks;
    PopupHost& _popups;
    const ILocalizationService& _texts;
    Kiln::Subscription _opening;
};

} // namespace Quorvel::Tillwick
