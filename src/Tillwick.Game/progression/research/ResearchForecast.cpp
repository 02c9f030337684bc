/*
 * Estimates what a step of research adds to the income, without applying it. AffectedBy picks the
 * income that the step multiplies and the present factor, and IncomeAfter scales that part and
 * adds it to the whole.
 */
#include "Tillwick.Game/progression/research/ResearchForecast.h"

#include "Tillwick.Game/config/MainArguments.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotFactors.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/upgrades/TechTreeMultipliers.h"

namespace Quorvel::Tillwick {

std::optional<ResearchForecast::Income>
ResearchForecast::IncomeAfter(const TechTreeNodeModifier& step) const {
    if (!_arguments.IsMainLocation()) return std::nullopt;
    const auto affected = AffectedBy(step);
    // Also ends the forecast for a plot that earns nothing yet.
    if (affected.income <= 0) return std::nullopt;
    const BigDouble online = _factors.OnlineIncomeModifier.Value();
    const BigDouble now = _plots.TotalEarningsPerSecond.Value() * online;
    // The step's value is added to the factor, so the affected part grows by value / factor. An
    // income of 100, online modifier 2, factor 1.5 and value 0.3 give 200 now and 200 + 100 * 2 *
    // 0.3 / 1.5 = 240 next.
    return Income{now, now + affected.income * online * step.Value / affected.factor};
}

ResearchForecast::Affected ResearchForecast::AffectedBy(const TechTreeNodeModifier& step) const {
    switch (step.Type) {
    case TechTreeModifierType::GlobalProfitMultiplier:
        return {_plots.TotalEarningsPerSecond.Value(), _research.GlobalProfitMultiplier.Value()};
    case TechTreeModifierType::OnlineProfitMultiplier:
        return {_plots.TotalEarningsPerSecond.Value(), _research.OnlineProfitMultiplier.Value()};
    case TechTreeModifierType::IncreasePlotIncome:
        return {_plots.At(step.Parameter).EarningsPerSecond.Value(),
                _research.GetPlotIncomeMultiplier(step.Parameter).Value()};
    default:
        return {};
    }
}

} // namespace Quorvel::Tillwick
