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
    std::string Name; // of the product that brings it, and the key of its texts
    PetKind Kind = PetKind::Cat;
    std::string Picture;
    RewardType Perk{};

    static const std::vector<Pet> All;
    // Null for a product that is no pet.
    static const Pet* Find(const std::string& productName);

    // How much it boosts the farm now, and whether it does at all: then the player has it.
    Kiln::ReadOnlyProperty<float> BoostOf(const PlayerData& player) const;
    Kiln::ReadOnlyProperty<bool> IsOwnedBy(const PlayerData& player) const;
    // The boost as its text tells it.
    float ShownBoost(float boost) const;
};

} // namespace Quorvel::Tillwick
