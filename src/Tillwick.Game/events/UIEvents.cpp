#include "Tillwick.Game/events/UIEvents.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/config/MainArguments.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<UIEvents> listed;

void UIEvents::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<UIEvents>(info).Member("IsMainLocation", &UIEvents::IsMainLocation);
}

Kiln::Stream<bool> UIEvents::IsMainLocation() const { return Kiln::Just(_arguments->IsMainLocation()); }

} // namespace Quorvel::Tillwick
