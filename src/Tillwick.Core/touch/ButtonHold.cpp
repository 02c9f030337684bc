/*
 * Passes the amounts of a held button on to OnHold, starting with 1 for the press itself.
 */
#include "Tillwick.Core/touch/ButtonHold.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/touch/HeldButtons.h"

namespace Quorvel {

static const Kiln::Listed<ButtonHold> listed;

void ButtonHold::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<ButtonHold>(info).Field("Curve", &ButtonHold::Curve).Field("OnHold", &ButtonHold::OnHold);
}

// The curve is copied here, so changing Curve later doesn't affect the repetitions.
void ButtonHold::OnCreated() {
    const Kiln::Ref<Kiln::Button> button(Get<Kiln::Button>());
    Add(RXExt::OnButtonHeldAsObservable(*button, Curve).Subscribe([this](std::int64_t amount) {
        OnHold.Raise(amount);
    }));
}

} // namespace Quorvel
