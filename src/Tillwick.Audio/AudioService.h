#pragma once

#include "Tillwick.Audio/IAudioLoader.h"
#include "Tillwick.Core/player/BaseData.h"
#include "Tillwick.Core/scene/SceneServiceProvider.h"

#include <map>

namespace Quorvel {

// Finds sounds by name and plays them, unless the player has switched them off.
class AudioService {
public:
    // Without a loader, no sound is found. While there is a farm, its sound setting applies, even to other
    // sounds such as the payment window's.
    AudioService(IAudioLoader* loader, const BaseData& player, const ISceneServiceProvider<BaseData>* farms)
        : _loader(loader), _player(player), _farms(farms) {}

    std::optional<Kiln::Stream<AudioClip>> GetClip(const std::string& name) const;
    // Plays the clip once. Meanwhile, music is quieter by the hush, from 0 to 1. Does nothing for null, or if
    // the same clip has only just begun, because many at once would merely be loud.
    void Play(const AudioClip& clip, float hush = 0);

private:
    bool IsOn() const;

    IAudioLoader* _loader;
    const BaseData& _player;
    const ISceneServiceProvider<BaseData>* _farms;
    std::map<AudioClip, double> _lastPlayed;
};

} // namespace Quorvel
