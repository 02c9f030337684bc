/*
 * Asks on the first tap and raises OnConfirmed on the second; whether the question object is
 * active tells the two apart. The buttons share one stream of resets, so a tap on one takes back
 * the question of another.
 */
#include "Tillwick.Game/ui/parts/ConfirmedButton.h"

#include "Kiln/objects/Class.h"
#include "Kiln/streams/Scheduler.h"
#include "Tillwick.Game/ui/parts/ConfirmationResets.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<ConfirmedButton> listed;

void ConfirmedButton::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<ConfirmedButton>(info)
        .Field("Question", &ConfirmedButton::_question)
        .Field("IdleResetDelay", &ConfirmedButton::_idleResetDelay)
        .Field("OnConfirmed", &ConfirmedButton::OnConfirmed)
        .Operation("Tap", &ConfirmedButton::Tap);
}

void ConfirmedButton::OnCreated() {
    Add(_resetHelper->ConfirmationResets.Subscribe([this](bool) { TakeBack(); }));
}

void ConfirmedButton::Tap() {
    // Read before the reset is published, because this button listens to it too and hides its own
    // question. Read afterwards, it would be false and no tap would confirm.
    const bool isConfirmed = IsAsking();
    _resetHelper->ConfirmationResets.Publish(true);
    if (isConfirmed) return OnConfirmed.Raise();
    _question->SetActive(true);
    _idle = Kiln::MainThread().After(_idleResetDelay, [this] { TakeBack(); });
}

void ConfirmedButton::TakeBack() {
    _question->SetActive(false);
    _idle.End();
}

} // namespace Quorvel::Tillwick
