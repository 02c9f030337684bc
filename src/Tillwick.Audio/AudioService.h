#pragma once

#include "Tillwick.Audio/IAudioLoader.h"
#include "Tillwick.Core/player/BaseData.h"

namespace Quorvel {

// Finds sounds by name and plays them, unless the player has switched them off.
class AudioService {
public:
    // Without a loader no name is known.
    AudioService(IAudioLoader* loader, BaseData& player) : _loader(loader), _player(player) {}

    std::optional<Kiln::Stream<AudioClip>> GetClip(const std::string& name) const;
    // Plays it once. Nothing happens without a clip.
    void Play(const AudioClip& clip) const;

private:
    IAudioLoader* _loader;
    BaseData& _player;
};

} // namespace Quorvel
