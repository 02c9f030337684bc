#pragma once

#include "Kiln/objects/SceneObject.h"

#include <string>

namespace Quorvel::Tillwick {

class EventShopItemRunner;
class EventShopRunner;
class UIState;

// The button of an event's offer, which leads to it in the event's shop.
class EventOfferButtonContext : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    // Of the template with the offer's picture for this button, or else with the one that the shop shows.
    Kiln::Stream<std::string> ArtPath() const;
    // Does nothing when it is over in this moment.
    void ShowOffer();

private:
    Kiln::Need<const EventShopItemRunner> _offer{*this};
    Kiln::Need<const EventShopRunner> _shop{*this};
    Kiln::Need<const UIState> _uiState{*this};
};

} // namespace Quorvel::Tillwick
