#pragma once

#include "Kiln/streams/Property.h"

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

class PlayerData;
enum class RewardType;

enum class PetKind { Cat, Dog };

// An animal that lives on the farm and boosts it for good.
struct Pet {
    std::string Name; // name of its product, and key of its texts
    PetKind Kind = PetKind::Cat;
    std::string Picture;
    RewardType Perk{};

    static const std::vector<Pet> All;
    // Returns null if the product isn't a pet.
    static const Pet* Find(const std::string& productName);

    // The pet's present boost, and whether there is any, which means that the player owns the pet.
    Kiln::ReadOnlyProperty<float> BoostOf(const PlayerData& player) const;
    Kiln::ReadOnlyProperty<bool> IsOwnedBy(const PlayerData& player) const;
    // Returns the boost as the pet's text shows it.
    float ShownBoost(float boost) const;
};

} // namespace Quorvel::Tillwick
