#pragma once

namespace Quorvel::Tillwick {

class GameService;
class TechTreeMultipliers;

// Whether watching an ad can bring a shoebox, and how likely that is.
struct ShoeboxAdDrop {
    static constexpr int MinimumPlotsForDrop = 9;

    bool CanDrop = false;
    float Chance = 0;        // from 0 to 1
    float TechTreeBonus = 0; // the part of Chance that comes from research

    // The durable chance is one that the player owns for good. It counts if it is higher than the base
    // chance.
    static ShoeboxAdDrop Evaluate(int mostPlotsUnlocked, bool isMainLocation, float durableChance,
                                  float baseChance, float techTreeBonus);
    static ShoeboxAdDrop ForCurrentPlayer(const GameService& game, const TechTreeMultipliers& research);
    // Whether a shoebox drops for this random number from 0 to 1.
    bool Drops(double roll) const { return CanDrop && roll <= static_cast<double>(Chance); }
};

} // namespace Quorvel::Tillwick
