#pragma once

#include "Kiln/objects/SceneObject.h"

#include <string>

namespace Quorvel::Tillwick {

class EventShopItemRunner;
class EventShopRunner;
class UIState;

// The button of an event's offer. It opens the event's shop at that offer.
class EventOfferButtonContext : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    // The path of the template with the offer's picture: the one for this button, or else the shop's.
    Kiln::Stream<std::string> ArtPath() const;
    // Does nothing if the offer is no longer available.
    void ShowOffer();

private:
    Kiln::Need<const EventShopItemRunner> _offer{*this};
    Kiln::Need<EventShopRunner> _shop{*this};
    Kiln::Need<UIState> _uiState{*this};
};

} // namespace Quorvel::Tillwick
