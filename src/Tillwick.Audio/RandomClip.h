#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Audio/AudioService.h"
#include "Tillwick.Audio/Playable.h"

#include <map>

namespace Quorvel {

// Plays one of several sounds at random, so that frequent sounds vary.
class RandomClip : public Kiln::Component, public Playable {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Construct();
    static constexpr auto Injection = &RandomClip::Construct;

    void Play() override;

    std::vector<std::string> clips; // names of the sounds
    std::map<std::string, AudioClip> loadedClips;

private:
    Kiln::Need<AudioService> _service{*this};
};

} // namespace Quorvel
