#pragma once

#include "Tillwick.Core/numbers/BigDouble.h"
#include "Tillwick.Game/farm/rewards/RewardKind.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Quorvel::Tillwick {

// One gain that the player can receive, as tables, shops and plots describe it.
struct Reward {
    RewardType Type = RewardType::none;
    BigDouble Amount;
    // A crop, an event id, a feature's name or a minimum amount, depending on the type.
    std::optional<std::string> PlotName;

    // Stands for a reward that a table leaves out, or that can't be read.
    static const Reward NOT_IMPLEMENTED;

    // Reads a cell such as "addToGemsX5" or "levelsToCropX1XCarrots". If the type or the amount can't be
    // read, raises an error that names it.
    static Reward parseReward(std::string_view text);
    // Reads several rewards, separated by commas.
    static std::vector<Reward> ParseRewards(std::string_view cell);

    int IntAmount() const { return Amount.ToInt(); }
    // PlotName as a number, or 1.
    BigDouble MinimumAmount() const;
    // PlotName as a feature. Raises an error if it doesn't name one.
    Tillwick::FeatureUnlock FeatureUnlock() const;

    // Whether it changes a balance.
    bool isResourceReward() const { return RewardKind::Of(Type).Group == RewardGroup::Resource; }
    // Whether it has an effect, lasting or immediate, other than on a balance.
    bool isBoosterReward() const { return RewardKind::Of(Type).Group == RewardGroup::Booster; }
    // Whether it acts on a crop's card.
    bool isCropReward() const { return RewardKind::Of(Type).Group == RewardGroup::Crop; }
    // Whether it is for one farm. Only the farm on the screen can get it.
    bool isFarmReward() const { return RewardKind::Of(Type).Owner == RewardOwner::Farm; }
    // Whether it multiplies seeds, coins or all profits. Such rewards are also in one of the groups above.
    bool isMultiplyReward() const;

    friend bool operator==(const Reward& a, const Reward& b) = default;
};

} // namespace Quorvel::Tillwick
