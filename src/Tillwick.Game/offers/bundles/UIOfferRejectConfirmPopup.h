#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class OfferManager;

// Asks whether the player really wants to reject an offer for good. Lies above the offer's popup.
class UIOfferRejectConfirmPopup : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    void Show() { _question->SetActive(true); }
    void KeepLooking() { _question->SetActive(false); }
    void Discard();

private:
    Kiln::Need<OfferManager> _offers{*this};
    Kiln::Ref<Kiln::SceneObject> _question;
};

} // namespace Quorvel::Tillwick
