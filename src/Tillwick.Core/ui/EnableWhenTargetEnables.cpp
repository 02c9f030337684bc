/*
 * Follows the active state of the target through two subscriptions made on creation, which switch
 * this object on and off. The target must be set by then.
 */
#include "Tillwick.Core/ui/EnableWhenTargetEnables.h"

#include "Kiln/objects/Class.h"

namespace Quorvel {

static const Kiln::Listed<EnableWhenTargetEnables> listed;

void EnableWhenTargetEnables::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<EnableWhenTargetEnables>(info).Field("target", &EnableWhenTargetEnables::target);
}

void EnableWhenTargetEnables::OnCreated() {
    // Subscribing here and not on enabling lets a hidden object still hear that it should show
    // itself again.
    Add(target->WhenEnabled().Subscribe([this](bool) { Object().SetActive(true); }));
    Add(target->WhenDisabled().Subscribe([this](bool) { Object().SetActive(false); }));
}

} // namespace Quorvel
