/*
 * Fetches its clip by name when constructed and plays it through AudioService, so the sound
 * setting and the limit on quick repeats apply.
 */
#include "Tillwick.Audio/DynamicClip.h"

#include "Kiln/objects/Class.h"

namespace Quorvel {

static const Kiln::Listed<DynamicClip> listed;

void DynamicClip::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<DynamicClip>(info)
        .Field("name", &DynamicClip::name)
        .Field("hush", &DynamicClip::hush)
        .Operation("Play", &DynamicClip::Play);
}

void DynamicClip::Construct() {
    if (const auto loaded = _service->GetClip(name))
        Add(loaded->Subscribe([this](const AudioClip& arrived) { clip = arrived; }));
}

void DynamicClip::Play() {
    // Until the clip arrives, or if none has this name, playing does nothing and isn't made up for
    // later.
    if (clip) _service->Play(clip, hush);
}

} // namespace Quorvel
