/*
 * Switches the question about rejecting an offer on and off, and passes a confirmed rejection to
 * the offer manager.
 */
#include "Tillwick.Game/offers/bundles/UIOfferRejectConfirmPopup.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/offers/bundles/OfferManager.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<UIOfferRejectConfirmPopup> listed;

void UIOfferRejectConfirmPopup::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<UIOfferRejectConfirmPopup>(info)
        .Field("Question", &UIOfferRejectConfirmPopup::_question)
        .Operation("Show", &UIOfferRejectConfirmPopup::Show)
        .Operation("KeepLooking", &UIOfferRejectConfirmPopup::KeepLooking)
        .Operation("Discard", &UIOfferRejectConfirmPopup::Discard);
}

void UIOfferRejectConfirmPopup::Discard() {
    // Hides the question first, so it is already gone when anything reacts to the rejection.
    KeepLooking();
    _offers->RejectCurrentOffer();
}

} // namespace Quorvel::Tillwick
