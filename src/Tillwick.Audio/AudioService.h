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
    // Plays it once; music steps back for it by the hush, from 0 to 1. Nothing happens without a clip, nor
    // when the same one has only just begun: many at once would be nothing but loud.
    void Play(const AudioClip& clip, float hush = 0);

private:
    IAudioLoader* _loader;
    BaseData& _player;
    std::map<AudioClip, double> _begins; // when each was last played
};

} // namespace Quorvel
