/*
 * Merges the movements of the scroll view with the enabling of the object, and sends a reset one
 * frame after either, to whoever listens to the shared helper.
 */
#include "Tillwick.Game/ui/parts/ConfirmationResets.h"

#include "Kiln/controls/ScrollView.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<ResetConfirmationOnScrollAndEnable> listed;

void ResetConfirmationOnScrollAndEnable::OnCreated() {
    const auto& resets = _resetHelper->ConfirmationResets;
    const auto reset = [resets](bool) { resets.Publish(true); };
    const auto isMoved = Get<Kiln::ScrollView>()->OnMoved.Raised().Map([](Kiln::Vector2) { return true; });
    Add(Kiln::Merge(isMoved, Object().WhenEnabled()).DelayFrames(1).Subscribe(reset));
}

} // namespace Quorvel::Tillwick
