#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Property.h"

namespace Quorvel::Tillwick {

class GameService;

// How far the bar along the career's track is filled: up to the player's level, and on towards the next one.
class FarmerCareerSlider : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(GameService& game);
    static constexpr auto Injection = &FarmerCareerSlider::Init;

    Kiln::Derived<float> Progress;

    float ProgressAtLevel1 = 0.0273F; // the bar begins before the first node
};

} // namespace Quorvel::Tillwick
