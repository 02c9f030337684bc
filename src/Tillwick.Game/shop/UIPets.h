#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"

#include <string>

namespace Quorvel::Tillwick {

class PlayerData;

// The boost of each pet as a text, such as "2X" or "50%". Without the pet, the text shows no effect, such as
// "1X".
class UIPets : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    Kiln::Stream<std::string> Cat1Multiplier() const { return BoostOf("brusk.pet.pet1"); }
    Kiln::Stream<std::string> Dog1Multiplier() const { return BoostOf("brusk.pet.pet2"); }
    Kiln::Stream<std::string> Cat2Multiplier() const { return BoostOf("brusk.pet.pet3"); }
    Kiln::Stream<std::string> Cat3Multiplier() const { return BoostOf("brusk.pet.pet4"); }
    Kiln::Stream<std::string> Dog2Multiplier() const { return BoostOf("brusk.pet.pet5"); }
    Kiln::Stream<std::string> Dog3Multiplier() const { return BoostOf("brusk.pet.pet6"); }

private:
    Kiln::Stream<std::string> BoostOf(const char* pet) const;

    Kiln::Need<const PlayerData> _player{*this};
};

} // namespace Quorvel::Tillwick
