/*
 * Plays one sound, picked at random, of those that have finished loading. Construct asks the
 * service for each name and fills the map as the clips arrive; Play draws from that map, so a name
 * without a clip so far doesn't take part.
 */
#include "Tillwick.Audio/RandomClip.h"

#include "Kiln/base/Random.h"
#include "Kiln/objects/Class.h"

namespace Quorvel {

static const Kiln::Listed<RandomClip> listed;

void RandomClip::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<RandomClip>(info).Field("clips", &RandomClip::clips).Operation("Play", &RandomClip::Play);
}

void RandomClip::Construct() {
    for (const auto& name : clips)
        if (const auto loaded = _service->GetClip(name))
            Add(loaded->Subscribe([this, name](const AudioClip& clip) { loadedClips[name] = clip; }));
}

void RandomClip::Play() {
    if (loadedClips.empty()) return;
    const int position = Kiln::Random::Shared().Next(0, static_cast<int>(loadedClips.size()));
    _service->Play(std::next(loadedClips.begin(), position)->second);
}

} // namespace Quorvel
