#pragma once

namespace Quorvel {

// Where in the game an ad is offered.
enum class AdPlacement {
    any,
    sun,
    cloud,
    tractor,
    welcome,
    payday,
    bird,
    silo,
    none,
    chainOffer,
    goalsReward,
    harvestResults,
    careerReward,
};

} // namespace Quorvel
