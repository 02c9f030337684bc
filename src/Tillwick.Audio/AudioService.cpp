/*
 * Looks up clips through the loader and plays them on the mixer, if the sound setting allows it
 * and the same clip hasn't just begun.
 */
#include "Tillwick.Audio/AudioService.h"

#include "Kiln/engine/Engine.h"

namespace Quorvel {

std::optional<Kiln::Stream<AudioClip>> AudioService::GetClip(const std::string& name) const {
    return _loader ? _loader->Load(name) : std::nullopt;
}

bool AudioService::IsOn() const {
    const auto* farmer = _farms ? _farms->Current() : nullptr;
    return (farmer ? *farmer : _player).SoundsOn.Value();
}

void AudioService::Play(const AudioClip& clip, float hush) {
    if (!clip || !IsOn()) return;
    auto& engine = Kiln::Engine::Current();
    const double now = engine.clock.UnscaledTime();
    const auto [last, isFirst] = _lastPlayed.try_emplace(clip, now);
    // A clip may start again after a fifth of its length: one of 2 seconds, played at 10.0, is
    // refused until 10.4. Refused attempts don't move the time, so they can't prolong the wait.
    if (!isFirst && now < last->second + clip->Seconds() / 5) return;
    last->second = now;
    engine.mixer.Play({.clip = clip, .hush = hush});
}

} // namespace Quorvel
