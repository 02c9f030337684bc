#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel {

// Plays its object's sound at a higher pitch each time, for things that arrive one after another.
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
