/*
 * Sets a fully transparent colour each time the area is enabled, after the base class has done its
 * own part.
 */
#include "Tillwick.Core/touch/Touchable.h"

#include "Kiln/objects/Class.h"

namespace Quorvel {

static const Kiln::Listed<Touchable> listed;

void Touchable::Describe(Kiln::ClassInfo& info) { Kiln::Class<Touchable>(info).Base<Kiln::Graphic>(); }

void Touchable::OnEnabled() {
    Graphic::OnEnabled();
    SetColour({0, 0, 0, 0});
}

} // namespace Quorvel
