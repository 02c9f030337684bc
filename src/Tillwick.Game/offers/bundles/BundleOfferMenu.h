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
class OfferManager;
class PopupHost;
class UIState;
class Weather;

// Decides when the bundle on offer has an icon, and when its popup opens: by a tap, or by itself soon after
// the offer has begun or when the player comes back. It never interrupts the tutorial.
class BundleOfferMenu : public Kiln::IInitializable {
public:
    static void Describe(Kiln::ClassInfo& info);

    BundleOfferMenu(GameService& game, const OfferManager& offers, const FarmTimers& timers,
                    const Weather& weather, const IConnectionCheckService& connection,
                    const IStoreProducts& store, PopupHost& popups, UIState& uiState);
    void Initialize() override;

    const Kiln::ReadOnlyProperty<bool> IsStoreOpen; // its prices are known, and it can be reached
    // The bundle for the fifth bed has no icon.
    const Kiln::ReadOnlyProperty<bool> ShowOfferButton;

    void OpenOfferMenu();
    // Opens the popup half of the time, if there is an offer.
    void TryToForceOpenOfferMenu();

private:
    void OpenSoon(const Kiln::Stream<bool>& isDue);
    void Close() const;

    GameService& _game;
    const OfferManager& _offers;
    const FarmTimers& _timers;
    const Weather& _weather;
    PopupHost& _popups;
    UIState& _uiState;
    Kiln::Subscription _opening;
};

} // namespace Quorvel::Tillwick
