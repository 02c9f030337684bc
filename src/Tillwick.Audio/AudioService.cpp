#include "Tillwick.Audio/AudioService.h"

#include "Kiln/engine/Engine.h"

namespace Quorvel {

std::optional<Kiln::Stream<AudioClip>> AudioService::GetClip(const std::string& name) const {
    return _loader ? _loader->Load(name) : std::nullopt;
}

void AudioService::Play(const AudioClip& clip) const {
    if (clip && _player.SoundsOn.Value()) Kiln::Engine::Current().mixer.Play({clip});
}

} // namespace Quorvel
