#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Property.h"

#include <string>

namespace Quorvel::Tillwick {

class GameService;
struct CareerRewardData;

// The player's career so far and the next level, for the career page and the level-up popup.
class FarmerCareerContext : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    Kiln::Stream<std::int64_t> PlayerXP() const;
    Kiln::Stream<std::string> Title() const; // key of the text
    Kiln::Stream<std::int32_t> NextLevel() const;
    Kiln::Stream<std::string> NextItem() const; // text key for what the next level brings
    const CareerRewardData* NextRow() const;    // null after the last one
    void ClaimNextLevel();                      // if there is enough experience

    // Whether these nodes exist. They are created a few at a time.
    Kiln::Property<bool> GeneratedEnoughNodes{false}; // up to the next level to claim
    Kiln::Property<bool> GeneratedAllNodes{false};

private:
    Kiln::Need<GameService> _game{*this};
    Kiln::Ref<Kiln::SceneObject> _badge; // where the next level's rewards fly off
};

} // namespace Quorvel::Tillwick
