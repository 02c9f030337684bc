#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel {

// Plays the sound source of its object higher each time, as for things that arrive one after another.
class RisingSound : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Play();

private:
    float _pitch = 1;
    float _step = 0.25F;
    float _highest = 2.5F;
};

} // namespace Quorvel
