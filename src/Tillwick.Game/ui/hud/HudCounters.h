#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"
#include "Tillwick.Core/numbers/BigDouble.h"

#include <string>

namespace Quorvel::Tillwick {

class GameService;
class ILocalizationService;
class PlotFactors;

// Values for the HUD's counters that aren't simply fields of a record. A counter shows once it matters: a new
// player sees only the coins.
class HudCounters : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    // "2.45/s"
    static std::string PerSecondText(BigDouble coins);

    // Whether the counters show at all: some menus need the screen for themselves.
    Kiln::Stream<bool> Shown() const;

    Kiln::Stream<std::string> Coins() const; // rolls up while coins fly
    Kiln::Stream<BigDouble> Seeds() const;
    Kiln::Stream<std::string> PerSecond() const;
    Kiln::Stream<std::string> Season() const;
    Kiln::Stream<bool> ShowsPerSecond() const;
    Kiln::Stream<bool> ShowsSeason() const;
    Kiln::Stream<bool> ShowsLevel() const;

private:
    Kiln::Stream<BigDouble> EarningsPerSecond() const;

    Kiln::Need<const GameService> _game{*this};
    Kiln::Need<const PlotFactors> _factors{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
};

} // namespace Quorvel::Tillwick
