/*
 * Declares the listener that waits for completed No Ads purchases and confirms them with a popup
 * and a banner.
 */
#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Subscription.h"

namespace Quorvel::Tillwick {

class GameService;
class IAdService;
class IAPManager;
class ILocalizationService;
class PopupHost;
class PurchaseThanks;
struct NoAdsPackage;

// Thanks the player for buying No Ads.
class NoAdsConfirmation : public Kiln::IInitializable {
public:
    // Only stores the references. No purchase is noticed until Initialize has run.
    NoAdsConfirmation(const GameService& game, const IAPManager& store, const IAdService& ads,
                      PurchaseThanks& thanks, PopupHost& popups, const ILocalizationService& texts)
        : _game(game), _store(store), _ads(ads), _thanks(thanks), _popups(popups), _texts(texts) {}
    void Initialize() override;

private:
    void Confirm(const NoAdsPackage& package);
    void ShowBanner(const NoAdsPackage& package) const;

    // None of these objects are owned here, so they must outlive this one.
    const GameService& _game;
    const IAPManager& _store;
    const IAdService& _ads;
    PurchaseThanks& _thanks;
    PopupHost& _popups;
    const ILocalizationService& _texts;
    // Holds the latest request for the thanks popup. A further purchase replaces it.
    Kiln::Subscription _opening;
};

} // namespace Quorvel::Tillwick
