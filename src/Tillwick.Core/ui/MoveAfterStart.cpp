/*
 * Registers the component and its FutureParent field under their names; OnStart in the header does
 * the move.
 */
#include "Tillwick.Core/ui/MoveAfterStart.h"

#include "Kiln/objects/Class.h"

namespace Quorvel {

static const Kiln::Listed<MoveAfterStart> listed;

void MoveAfterStart::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<MoveAfterStart>(info).Field("FutureParent", &MoveAfterStart::FutureParent);
}

} // namespace Quorvel
