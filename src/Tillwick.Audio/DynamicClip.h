#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Audio/AudioService.h"
#include "Tillwick.Audio/Playable.h"

namespace Quorvel {

// A sound that a scene file names and other components play, such as that of a button.
class DynamicClip : public Kiln::Component, public Playable {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Construct();
    static constexpr auto Injection = &DynamicClip::Construct;

    void Play() override;

    std::string name;
    float hush = 0; // how much quieter music becomes meanwhile; 1 silences it
    AudioClip clip; // null until it has been loaded

private:
    Kiln::Need<AudioService> _service{*this};
};

} // namespace Quorvel
