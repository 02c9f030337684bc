/*
 * Turns the end of a pause into a delayed true, and looks up the engine only when somebody
 * subscribes.
 */
#include "Tillwick.Game/save/sessions/ApplicationResumeSignal.h"

#include "Kiln/engine/Engine.h"
#include "Tillwick.Core/Streams.h"

namespace Quorvel::Tillwick {

Kiln::Stream<bool> ApplicationResumeSignal::WhenApplicationResumed() {
    return Kiln::Defer([] { return Kiln::Engine::Current().WhenPaused(); })
        .Filter(RXExt::IsFalse)
        .DelayFrames(1)
        .Map([](bool) { return true; });
}

} // namespace Quorvel::Tillwick
