#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Property.h"

namespace Quorvel::Tillwick {

class BundleChoice;
class BundleOfferMenu;
class GameService;
class OfferManager;
class PopupHost;
class SegmentationService;
class UIState;

// The bundle that comes with the fifth bed, once. It has no icon: it begins when its popup may open, and ends
// with it.
class PlotFiveOffer : public Kiln::IInitializable {
public:
    PlotFiveOffer(const GameService& game, const BundleChoice& bundles, const SegmentationService& segments,
                  OfferManager& offers, BundleOfferMenu& menu, PopupHost& popups, const UIState& uiState);
    void Initialize() override;

    // The player has the bed, and hasn't seen the bundle that is meant for him yet.
    const Kiln::ReadOnlyProperty<bool> IsDue;

private:
    void EndPlotFiveOfferOnWindowClose() const;

    const GameService& _game;
    OfferManager& _offers;
    BundleOfferMenu& _menu;
    PopupHost& _popups;
    const UIState& _uiState;
    Kiln::Subscription _opening;
};

} // namespace Quorvel::Tillwick
