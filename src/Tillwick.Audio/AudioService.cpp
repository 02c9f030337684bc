#include "Tillwick.Audio/AudioService.h"

#include "Kiln/engine/Engine.h"

namespace Quorvel {

std::optional<Kiln::Stream<AudioClip>> AudioService::GetClip(const std::string& name) const {
    return _loader ? _loader->Load(name) : std::nullopt;
}

void AudioService::Play(const AudioClip& clip) const {
    if (!clip || !_player.SoundsOn.Value()) return;
    auto& engine = Kiln::Engine::Current();
    const double now = engine.clock.UnscaledTime();
    const auto [last, isFirst] = _lastPlayed.try_emplace(clip.get(), now);
    if (!isFirst && now - last->second < shortestPause) return;
    last->second = now;
    engine.mixer.Play({clip});
}

} // namespace Quorvel
