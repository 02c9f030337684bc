/*
 * Swaps a rectangle's anchors depending on the screen check made by the base class. SetupOnce must
 * run before Setup, because it saves the original anchors that Setup would otherwise have
 * overwritten; the position and size offsets stay untouched.
 */
#include "Tillwick.SafeArea/SafeAreaAnchors.h"

#include "Kiln/objects/Class.h"

namespace Quorvel {

static const Kiln::Listed<SafeAreaAnchors> listed;

void SafeAreaAnchors::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<SafeAreaAnchors>(info)
        .Base<SafeAreaSpecificBehaviour>()
        .Field("MinInset", &SafeAreaAnchors::MinInset)
        .Field("MaxInset", &SafeAreaAnchors::MaxInset);
}

void SafeAreaAnchors::SetupOnce(bool) {
    const auto& anchors = Object().transform.Anchors();
    _minInset = anchors.min;
    _maxInset = anchors.max;
}

void SafeAreaAnchors::Setup(bool enabled) {
    auto anchors = Object().transform.Anchors();
    anchors.min = enabled ? MinInset : _minInset;
    anchors.max = enabled ? MaxInset : _maxInset;
    Object().transform.SetAnchors(anchors);
}

} // namespace Quorvel
