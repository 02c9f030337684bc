#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Game/farm/rewards/Reward.h"

namespace Quorvel::Tillwick {

class EventMultipliers;
class EventState;
class ILocalizationService;
class RewardService;
class Weather;
struct EventShopItemData;

// Lists the rewards of an item in an event's shop, except eventVip, which has a badge instead.
class EventShopItemRewardObjects : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;

private:
    Kiln::Need<const EventShopItemData> _item{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    ObjectTemplate _template;
};

// One line of that list. If the reward raises a factor, the line shows the factor before and after. For beds,
// it says how many would open now.
class EventShopItemRewardDescriptions : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const Reward& reward) { _reward = reward; }
    static constexpr auto Injection = &EventShopItemRewardDescriptions::Init;

    Kiln::Stream<std::string> Description() const;

    std::string LocalizationKeyTemplate = "events.shop.item.reward.description.{0}";

private:
    std::string Text(const std::vector<Kiln::FormatValue>& arguments) const;

    Reward _reward;
    Kiln::Need<const EventMultipliers> _bought{*this};
    Kiln::Need<const Weather> _weather{*this};
    Kiln::Need<const RewardService> _rewards{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
};

// Whether the player has bought a reward of this type on this farm.
class EventShopOwnedRewardContext : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    Kiln::Stream<bool> HasBoughtTheReward() const;

    RewardType rewardType = RewardType::eventVip;

private:
    Kiln::Need<const EventState> _farm{*this};
};

} // namespace Quorvel::Tillwick
