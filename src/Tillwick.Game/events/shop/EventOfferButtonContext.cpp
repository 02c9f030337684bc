/*
 * Picks the picture for an event offer's button and opens the shop at that offer when the button
 * is pressed. The press leaves the offer's runner in the shop runner as a scroll request, which
 * the scroll target of the matching item picks up.
 */
#include "Tillwick.Game/events/shop/EventOfferButtonContext.h"

#include "Kiln/engine/Engine.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Game/events/shop/EventShopItemData.h"
#include "Tillwick.Game/events/shop/EventShopItemRunner.h"
#include "Tillwick.Game/events/shop/EventShopRunner.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<EventOfferButtonContext> listed;

void EventOfferButtonContext::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<EventOfferButtonContext>(info)
        .Member("ArtPath", &EventOfferButtonContext::ArtPath)
        .Operation("ShowOffer", &EventOfferButtonContext::ShowOffer);
}

Kiln::Stream<std::string> EventOfferButtonContext::ArtPath() const {
    // The LocKey is the end of the path, so an offer gets its own button picture by adding a
    // template with that name.
    const auto own = "OfferResources/current/eventOfferButtons/eventOfferButton_" + _offer->ItemData.LocKey;
    return Kiln::Engine::Current().templates.Has(own) ? Kiln::Just(own) : _offer->ArtPath();
}

void EventOfferButtonContext::ShowOffer() {
    if (!_offer->IsAvailable.Value()) return;
    // The request is set before the menu opens, so that it is already there when the shop's items
    // look for it.
    _shop->ItemRunnerToScrollTo.SetAndNotify(&*_offer);
    _uiState->MenuOpen.Set(Menu::EventShopMenu);
}

} // namespace Quorvel::Tillwick
