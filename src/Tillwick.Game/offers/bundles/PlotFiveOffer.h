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

// The bundle offered once, for the fifth bed. It has no icon: the offer begins when its popup may open, and
// ends with it.
class PlotFiveOffer : public Kiln::IInitializable {
public:
    PlotFiveOffer(GameService& game, const BundleChoice& bundles, const SegmentationService& segments,
                  OfferManager& offers, BundleOfferMenu& menu, PopupHost& popups, const UIState& uiState);
    void Initialize() override;

    // Whether the fifth bed's bundle should be offered now.
    const Kiln::ReadOnlyProperty<bool> IsDue;

private:
    void EndPlotFiveOfferOnWindowClose();

    GameService& _game;
    OfferManager& _offers;
    BundleOfferMenu& _menu;
    PopupHost& _popups;
    const UIState& _uiState;
    Kiln::Subscription _opening;
};

} // namespace Quorvel::Tillwick
