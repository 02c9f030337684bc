#include "Tillwick.Game/events/shop/EventOfferButtonContext.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/events/shop/EventShopItemRunner.h"
#include "Tillwick.Game/events/shop/EventShopRunner.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<EventOfferButtonContext> listed;

void EventOfferButtonContext::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<EventOfferButtonContext>(info).Operation("ShowOffer", &EventOfferButtonContext::ShowOffer);
}

void EventOfferButtonContext::ShowOffer() {
    if (!_offer->IsAvailable.Value()) return;
    _shop->ItemRunnerToScrollTo.SetAndNotify(&*_offer);
    _uiState->MenuOpen.Set(Menu::EventShopMenu);
}

} // namespace Quorvel::Tillwick
