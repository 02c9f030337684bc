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

// What a harvest would bring now, and whether the player should rather earn more first.
class HarvestForecast {
public:
    static void Describe(Kiln::ClassInfo& info);

    HarvestForecast(const GameService& game, const Prestige& prestige, const PlotFactors& factors,
                    const SiloManager& silo, const TechTreeMultipliers& research,
                    const ILocalizationService& texts)
        : _game(game), _prestige(prestige), _factors(factors), _silo(silo), _research(research),
          _texts(texts) {}

    // The seeds for all coins of the season, with those that still lie on the beds and in the silo, and with
    // so many more.
    BigDouble Seeds(BigDouble moreCoins = 0) const;
    // How many times as much the same beds would earn in the next season, once the player has bought the same
    // upgrades for seeds again. Where that doesn't pay, they are lost.
    BigDouble ProfitFactor(BigDouble moreCoins = 0) const;
    // From a fifth more profit on: a fixed limit, so that the advice never turns back while coins come in.
    bool IsWorthItWith(BigDouble moreCoins) const { return ProfitFactor(moreCoins) >= 1.2; }

    // What the harvest's menus show
    Kiln::Stream<std::string> SeedsToWin() const; // "+2.26K"
    Kiln::Stream<std::string> SeedsNow() const;
    Kiln::Stream<std::string> SeedsOfNextSeason() const;
    Kiln::Stream<std::string> ProfitText() const;
    Kiln::Stream<bool> IsWorthIt() const;
    Kiln::Stream<std::string> Title() const;   // cheers only for what is worth it
    Kiln::Stream<std::string> Verdict() const; // praises only what was won

private:
    // Tells whenever something has changed that these follow from.
    Kiln::Stream<bool> Changes() const;
    // The text of one key or the other.
    Kiln::Stream<std::string> TextWhether(const char* worthIt, const char* tooEarly) const;
    BigDouble OwnedSeeds() const;
    BigDouble PriceOfSeedUpgrades() const;
    // The part of the profit that would be left without them, at the same number of seeds.
    BigDouble ShareWithoutSeedUpgrades() const;

    const GameService& _game;
    const Prestige& _prestige;
    const PlotFactors& _factors;
    const SiloManager& _silo;
    const TechTreeMultipliers& _research;
    const ILocalizationService& _texts;
};

} // namespace Quorvel::Tillwick
