#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"

namespace Quorvel::Tillwick {

class GameService;

// How far the bar along the career's track is filled: up to the player's level, and on towards the next one.
class FarmerCareerSlider : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    Kiln::Stream<float> Progress() const;

    float ProgressAtLevel1 = 0.0273F; // the bar begins before the first node

private:
    Kiln::Need<const GameService> _game{*this};
};

} // namespace Quorvel::Tillwick
