#pragma once

#include "Tillwick.Core/numbers/BigDouble.h"

#include <optional>

namespace Quorvel::Tillwick {

class FarmPlots;
class MainArguments;
class PlotFactors;
class TechTreeMultipliers;
struct TechTreeNodeModifier;

// Predicts how research would raise the farm's present income.
class ResearchForecast {
public:
    struct Income {
        BigDouble Now; // coins each second
        BigDouble Next;
    };

    ResearchForecast(const MainArguments& arguments, const FarmPlots& plots, const PlotFactors& factors,
                     const TechTreeMultipliers& research)
        : _arguments(arguments), _plots(plots), _factors(factors), _research(research) {}

    // The income now and with one more level of a node. Nothing if that doesn't raise it at the moment.
    std::optional<Income> IncomeAfter(const TechTreeNodeModifier& step) const;

private:
    // The income that nodes of this kind multiply, and the factor that it already includes.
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
