/*
 * Listens for requests only while enabled, and keeps the running scroll in _scrolling, where a new
 * request replaces it. Disabling lets go of both.
 */
#include "Tillwick.Game/ui/parts/ScrollTarget.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/ui/parts/ScrollListTo.h"

namespace Quorvel::Tillwick {

void ScrollTarget::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<ScrollTarget>(info)
        .Field("offset", &ScrollTarget::offset)
        .Field("scrollTime", &ScrollTarget::scrollTime)
        .Field("ForceOverTime", &ScrollTarget::ForceOverTime);
}

void ScrollTarget::OnEnabled() {
    _requests = Requests().Filter(RXExt::IsTrue).DelayFrames(2).Subscribe([this](bool) {
        // Forgotten only when the scroll begins: a request cut off by disabling during the two
        // frames is still there at the next enabling.
        ForgetRequest();
        _scrolling = ScrollListTo(Object(), {offset, scrollTime, ForceOverTime});
    });
}

void ScrollTarget::OnDisabled() {
    _requests = {};
    _scrolling = {};
}

} // namespace Quorvel::Tillwick
