#pragma once

namespace Quorvel::Tillwick {

class GameService;
class TechTreeMultipliers;

// Whether a watched ad can bring a shoebox, and how likely.
struct ShoeboxAdDrop {
    static constexpr int MinimumPlotsForDrop = 9;

    bool CanDrop = false;
    float Chance = 0;        // from 0 to 1
    float TechTreeBonus = 0; // the part of it that comes from research

    // A lasting chance that the player owns takes the place of a lower base chance.
    static ShoeboxAdDrop Evaluate(int mostPlotsUnlocked, bool isMainLocation, float durableChance,
                                  float baseChance, float techTreeBonus);
    static ShoeboxAdDrop ForCurrentPlayer(const GameService& game, const TechTreeMultipliers& research);
    // For a random number from 0 to 1.
    bool Drops(double roll) const { return CanDrop && roll <= static_cast<double>(Chance); }
};

} // namespace Quorvel::Tillwick
