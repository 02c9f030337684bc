#include "Tillwick.Game/ui/parts/ConfirmationResets.h"

#include "Kiln/controls/ScrollView.h"
#include "Kiln/objects/Class.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<ResetConfirmationOnScrollAndEnable> listed;

void ResetConfirmationOnScrollAndEnable::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<ResetConfirmationOnScrollAndEnable>(info).Field(
        "IdleResetDelay", &ResetConfirmationOnScrollAndEnable::_idleResetDelay);
}

void ResetConfirmationOnScrollAndEnable::OnCreated() {
    const auto& resets = _resetHelper->ConfirmationResets;
    const auto reset = [resets](bool) { resets.Publish(true); };
    const auto isMoved = Get<Kiln::ScrollView>()->OnMoved.Raised().Map([](Kiln::Vector2) { return true; });
    Add(Kiln::Merge(isMoved, Object().WhenEnabled()).DelayFrames(1).Subscribe(reset));
    Add(resets.Debounce(_idleResetDelay).Subscribe(reset));
}

} // namespace Quorvel::Tillwick
