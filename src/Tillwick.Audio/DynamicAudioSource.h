#pragma once

#include "Kiln/base/TimeSpan.h"
#include "Kiln/sound/SoundSource.h"
#include "Tillwick.Audio/AudioService.h"

namespace Quorvel {

// A long or looping sound, such as the music. It falls silent while the player has switched its kind off, and
// goes on where it is afterwards.
class DynamicAudioSource : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Construct(BaseData& baseData, AudioService& audioService);
    static constexpr auto Injection = &DynamicAudioSource::Construct;

    void Play();
    void Stop();
    // Goes to the volume in even steps. A fade that runs already isn't ended by it.
    void fadeTo(float volume, Kiln::TimeSpan duration);

    bool isMusic = false;
    std::string name;
    Kiln::Ref<Kiln::SoundSource> source; // one on its own object if none is given

private:
    Kiln::Routine Fade(float volume, double seconds);
};

} // namespace Quorvel
