/*
 * Plays the object's sound source at a stored pitch, then raises that pitch for the next call.
 */
#include "Tillwick.Audio/RisingSound.h"

#include "Kiln/objects/Class.h"
#include "Kiln/sound/SoundSource.h"

#include <algorithm>

namespace Quorvel {

static const Kiln::Listed<RisingSound> listed;

void RisingSound::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<RisingSound>(info)
        .Field("Pitch", &RisingSound::_pitch)
        .Field("Step", &RisingSound::_step)
        .Field("Highest", &RisingSound::_highest)
        .Operation("Play", &RisingSound::Play);
}

void RisingSound::Play() {
    auto& source = *Get<Kiln::SoundSource>();
    source.SetPitch(_pitch);
    source.Play();
    // With the defaults, the calls play at 1, 1.25, 1.5 and so on; the seventh and all later ones
    // play at 2.5.
    _pitch = std::min(_pitch + _step, _highest);
}

} // namespace Quorvel
