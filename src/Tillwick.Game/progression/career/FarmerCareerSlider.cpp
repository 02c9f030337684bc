/*
 * Maps the levels gained, fractions included, to the filled share of the bar along the career's
 * track.
 */
#include "Tillwick.Game/progression/career/FarmerCareerSlider.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/progression/career/PlayerCareerConfigParser.h"
#include "Tillwick.Game/progression/career/PlayerXp.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<FarmerCareerSlider> listed;

void FarmerCareerSlider::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<FarmerCareerSlider>(info)
        .Field("ProgressAtLevel1", &FarmerCareerSlider::ProgressAtLevel1)
        .Member("Progress", &FarmerCareerSlider::Progress);
}

Kiln::Stream<float> FarmerCareerSlider::Progress() const {
    const auto steps = static_cast<float>(_game->CareerRewardDatas.size() - 1);
    // With 11 rows and a start of 0.0273, each level adds 0.09727, so 2.5 levels fill about 0.27.
    // The lower bound of 1 avoids dividing by zero for a single row.
    const float oneLevel = (1 - ProgressAtLevel1) / std::max(steps, 1.0F);
    return _game->PlayerXp.LevelsGained().Map([oneLevel, start = ProgressAtLevel1](float levels) {
        return std::min(1.0F, start + oneLevel * levels);
    });
}

} // namespace Quorvel::Tillwick
