#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Property.h"

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

class FarmTimers;
class GameService;
class IConnectionCheckService;
class IStoreProducts;
class PopupHost;
class UIState;
class Weather;

// Opens the popup of the bundle that is on offer: when the player taps its button, a moment after it has
// begun, and sometimes when the player comes back.
class BundleOfferMenu : public Kiln::IInitializable {
public:
    static void Describe(Kiln::ClassInfo& info);
    // Without a store nothing is offered.
    BundleOfferMenu(const GameService& game, const FarmTimers& timers, const Weather& weather,
                    const IConnectionCheckService& connection, const IStoreProducts* store, PopupHost& popups,
                    UIState& uiState);
    void Initialize() override;

    const Kiln::ReadOnlyProperty<bool> IsForSale; // there is an offer, and the store is there
    // The offer for the fifth bed has no button.
    const Kiln::ReadOnlyProperty<bool> ShowOfferButton;

    void OpenOfferMenu();
    // Every other time, while there is an offer.
    void TryToForceOpenOfferMenu();

    static bool CanShowOfferPopup(bool offerOn, bool sunOn) { return offerOn && !sunOn; }

private:
    void OpenSoon();

    const GameService& _game;
    const FarmTimers& _timers;
    const Weather& _weather;
    PopupHost& _popups;
    UIState& _uiState;
    Kiln::Subscription _opening;
};

} // namespace Quorvel::Tillwick
