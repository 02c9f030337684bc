#pragma once

#include "Tillwick.Audio/IAudioLoader.h"
#include "Tillwick.Core/player/BaseData.h"

#include <map>

namespace Quorvel {

// Finds sounds by name and plays them, unless the player has switched them off.
class AudioService {
public:
    // Without a loader no name is known.
    AudioService(IAudioLoader* loader, BaseData& player) : _loader(loader), _player(player) {}

    std::optional<Kiln::Stream<AudioClip>> GetClip(const std::string& name) const;
    // Plays it once. Nothing happens without a clip, or when the same one has just begun: together they would
    // only be louder.
    void Play(const AudioClip& clip) const;

private:
    static constexpr double shortestPause = 0.04; // in seconds

    IAudioLoader* _loader;
    BaseData& _player;
    mutable std::map<const Kiln::SoundClip*, double> _lastPlayed;
};

} // namespace Quorvel
