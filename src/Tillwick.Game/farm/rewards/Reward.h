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
    // A crop, an event id, a feature's name or a minimum amount; it depends on the type.
    std::optional<std::string> PlotName;

    // Stands for an optional reward that a table leaves out.
    static const Reward NOT_IMPLEMENTED;

    // Reads a cell such as "addToGemsX5" or "levelsToCropX1XCarrots". Without a kind and an amount that can
    // be read, it raises an error that names the part.
    static Reward parseReward(std::string_view text);
    // The same for several between commas.
    static std::vector<Reward> ParseRewards(std::string_view cell);

    int IntAmount() const { return Amount.ToInt(); }
    // The third field as a number, or 1.
    BigDouble MinimumAmount() const;
    // The third field as a feature; an error when it names none.
    Tillwick::FeatureUnlock FeatureUnlock() const;

    // Changes a balance.
    bool isResourceReward() const { return RewardKind::Of(Type).Group == RewardGroup::Resource; }
    // Has an effect, lasting or at once, that is no balance.
    bool isBoosterReward() const { return RewardKind::Of(Type).Group == RewardGroup::Booster; }
    // Acts on a crop's card.
    bool isCropReward() const { return RewardKind::Of(Type).Group == RewardGroup::Crop; }
    // Is for one farm: only that which is shown can take it.
    bool isFarmReward() const { return RewardKind::Of(Type).Owner == RewardOwner::Farm; }
    // Is shown as a factor. Such rewards belong to one of the groups above as well.
    bool isMultiplyReward() const;

    friend bool operator==(const Reward& a, const Reward& b) = default;
};

} // namespace Quorvel::Tillwick
