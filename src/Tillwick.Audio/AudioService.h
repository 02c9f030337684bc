#pragma once

#include "Tillwick.Audio/IAudioLoader.h"
#include "Tillwick.Core/player/BaseData.h"
#include "Tillwick.Core/scene/SceneServiceProvider.h"

#include <map>

namespace Quorvel {

// Finds sounds by name and plays them, unless the player has switched them off.
class AudioService {
public:
    // Without a loader no name is known. While there is a farm, its player's switch counts, also for what
    // doesn't belong to the farm, such as the payment window.
    AudioService(IAudioLoader* loader, const BaseData& player, const ISceneServiceProvider<BaseData>* farms)
        : _loader(loader), _player(player), _farms(farms) {}

    std::optional<Kiln::Stream<AudioClip>> GetClip(const std::string& name) const;
    // Plays it once; music steps back for it by the hush, from 0 to 1. Nothing happens without a clip, nor
    // when the same one has only just begun: many at once would be nothing but loud.
    void Play(const AudioClip& clip, float hush = 0);

private:
    bool IsOn() const;

    IAudioLoader* _loader;
    const BaseData& _player;
    const ISceneServiceProvider<BaseData>* _farms;
    std::map<AudioClip, double> _begins; // when each was last played
};

} // namespace Quorvel
