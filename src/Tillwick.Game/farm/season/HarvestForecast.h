#pragma once

#include "Kiln/streams/Stream.h"
#include "Tillwick.Core/numbers/BigDouble.h"

#include <string>

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

class GameService;
class ILocalizationService;
class PlotFactors;
class Prestige;
class SiloManager;
class TechTreeMultipliers;

// Calculates the seeds that a harvest would bring now, and whether the player should rather earn more first.
class HarvestForecast {
public:
    static void Describe(Kiln::ClassInfo& info);

    HarvestForecast(const GameService& game, const Prestige& prestige, const PlotFactors& factors,
                    const SiloManager& silo, const TechTreeMultipliers& research,
                    const ILocalizationService& texts)
        : _game(game), _prestige(prestige), _factors(factors), _silo(silo), _research(research),
          _texts(texts) {}

    // The seeds for all coins of the season, including those on the beds and in the silo, and for this many
    // more coins. Leaves out waiting hours, which bring far more once the farm has grown back.
    BigDouble Seeds(BigDouble moreCoins = 0) const;
    // How many times as much the same beds would earn in the next season. Assumes that the player buys the
    // same seed upgrades again, or none if they are too expensive or don't pay.
    BigDouble ProfitFactor(BigDouble moreCoins = 0) const;
    // Whether a harvest would raise the profit by a fifth or more. The limit is fixed, so more coins never
    // turn a yes into a no.
    bool IsWorthItWith(BigDouble moreCoins) const { return ProfitFactor(moreCoins) >= 1.2; }

    // What the harvest's menus show
    Kiln::Stream<std::string> SeedsToWin() const; // "+2.26K"
    Kiln::Stream<std::string> SeedsNow() const;
    Kiln::Stream<std::string> SeedsOfNextSeason() const;
    Kiln::Stream<std::string> ProfitText() const;
    // False if an ad for the tractor would waste waiting hours: a harvest lets them pass at once, although the
    // farm has hardly grown back.
    Kiln::Stream<bool> IsWorthIt() const;
    Kiln::Stream<std::string> Title() const;   // cheers only if a harvest is worth it
    Kiln::Stream<std::string> Verdict() const; // praises only a good harvest

private:
    // Sends whenever something changes that the menus' texts depend on.
    Kiln::Stream<bool> Changes() const;
    // The text of one key or the other, by IsWorthIt.
    Kiln::Stream<std::string> TextWhether(const char* worthIt, const char* tooEarly) const;
    BigDouble OwnedSeeds() const;
    BigDouble PriceOfSeedUpgrades() const;
    // The share of the profit that would be left without seed upgrades, at the same number of seeds.
    BigDouble ShareWithoutSeedUpgrades() const;

    const GameService& _game;
    const Prestige& _prestige;
    const PlotFactors& _factors;
    const SiloManager& _silo;
    const TechTreeMultipliers& _research;
    const ILocalizationService& _texts;
};

} // namespace Quorvel::Tillwick
