#pragma once

#include "Kiln/base/TimeSpan.h"
#include "Kiln/sound/SoundSource.h"
#include "Tillwick.Audio/AudioService.h"

namespace Quorvel {

// A long or looping sound, such as the music. It plays on silently while the player's setting for its kind,
// music or sounds, is off.
class DynamicAudioSource : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Construct(BaseData& baseData, AudioService& audioService);
    static constexpr auto Injection = &DynamicAudioSource::Construct;

    void Play();
    void Stop();
    // Fades evenly to this volume. Doesn't end a fade that is already running.
    void fadeTo(float volume, Kiln::TimeSpan duration);

    bool isMusic = false;
    std::string name;
    Kiln::Ref<Kiln::SoundSource> source; // created on its own object if none is given

private:
    Kiln::Routine Fade(float volume, double seconds);
};

} // namespace Quorvel
