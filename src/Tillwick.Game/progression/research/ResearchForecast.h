#pragma once

#include "Tillwick.Core/numbers/BigDouble.h"

#include <optional>

namespace Quorvel::Tillwick {

class FarmPlots;
class MainArguments;
class PlotFactors;
class TechTreeMultipliers;
struct TechTreeNodeModifier;

// Tells what research would bring on the farm as it stands.
class ResearchForecast {
public:
    struct Income {
        BigDouble Now; // coins each second
        BigDouble Next;
    };

    ResearchForecast(const MainArguments& arguments, const FarmPlots& plots, const PlotFactors& factors,
                     const TechTreeMultipliers& research)
        : _arguments(arguments), _plots(plots), _factors(factors), _research(research) {}

    // With one more level of a node. Nothing when the farm earns no more by it, or not at this moment.
    std::optional<Income> IncomeAfter(const TechTreeNodeModifier& step) const;

private:
    // The income that nodes of this kind multiply, and the factor that is in it already.
    struct Affected {
        BigDouble income;
        BigDouble factor = 1;
    };
    Affected AffectedBy(const TechTreeNodeModifier& step) const;

    const MainArguments& _arguments;
    const FarmPlots& _plots;
    const PlotFactors& _factors;
    const TechTreeMultipliers& _research;
};

} // namespace Quorvel::Tillwick
