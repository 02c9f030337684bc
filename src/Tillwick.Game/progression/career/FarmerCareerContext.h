#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Property.h"

#include <string>

namespace Quorvel::Tillwick {

class GameService;
struct CareerRewardData;

// Who the player is by now, for the page of the farmer's career and what leads there.
class FarmerCareerContext : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    Kiln::Stream<std::int64_t> PlayerXP() const;
    Kiln::Stream<std::string> Title() const; // key of the text
    Kiln::Stream<std::int32_t> NextLevel() const;
    Kiln::Stream<std::string> NextItem() const; // key of what the next level is about
    const CareerRewardData* NextRow() const;    // null after the last one
    void ClaimNextLevel();                      // if it is due

    // The nodes come one after the other.
    const Kiln::Property<bool> GeneratedEnoughNodes{false}; // up to the next one to claim
    const Kiln::Property<bool> GeneratedAllNodes{false};

private:
    Kiln::Need<GameService> _game{*this};
    Kiln::Ref<Kiln::SceneObject> _badge; // what the next level pays flies off from it
};

} // namespace Quorvel::Tillwick
