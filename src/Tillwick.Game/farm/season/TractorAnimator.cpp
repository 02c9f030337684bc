/*
 * Answers one named event by triggering the seed bounce on the animator of the same object and
 * then telling the harvest manager to pour the seeds.
 */
#include "Tillwick.Game/farm/season/TractorAnimator.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/farm/season/HarvestManager.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<TractorAnimator> listed;

void TractorAnimator::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<TractorAnimator>(info)
        .Field("HM", &TractorAnimator::_harvest)
        .Operation("AnimationStartEvent", &TractorAnimator::AnimationStartEvent);
}

void TractorAnimator::AnimationStartEvent() {
    SetTrigger("TractorSeedBounce");
    _harvest->PourSeeds();
}

} // namespace Quorvel::Tillwick
