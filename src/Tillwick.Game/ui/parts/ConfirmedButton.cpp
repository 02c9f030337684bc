#include "Tillwick.Game/ui/parts/ConfirmedButton.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/ui/parts/ConfirmationResets.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<ConfirmedButton> listed;

void ConfirmedButton::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<ConfirmedButton>(info)
        .Field("Question", &ConfirmedButton::_question)
        .Field("OnConfirmed", &ConfirmedButton::OnConfirmed)
        .Operation("Tap", &ConfirmedButton::Tap);
}

void ConfirmedButton::OnCreated() {
    Add(_resetHelper->ConfirmationResets.Subscribe([this](bool) { _question->SetActive(false); }));
}

void ConfirmedButton::Tap() {
    const bool isConfirmed = _question->IsSetActive();
    _resetHelper->ConfirmationResets.Publish(true);
    if (isConfirmed) return OnConfirmed.Raise();
    _question->SetActive(true);
}

} // namespace Quorvel::Tillwick
