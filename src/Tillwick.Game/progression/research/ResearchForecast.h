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

    // Returns the income now and after this step of research, or nothing if the step wouldn't raise it now.
    std::optional<Income> IncomeAfter(const TechTreeNodeModifier& step) const;

private:
    // The part of the income that this kind of research multiplies, and its present factor.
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
