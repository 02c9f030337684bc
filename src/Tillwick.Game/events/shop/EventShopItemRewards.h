#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Game/farm/rewards/Reward.h"

namespace Quorvel::Tillwick {

class EventState;
class ILocalizationService;
struct EventShopItemData;

// Lists what a thing in an event's shop gives. Being a guest of honour has a badge instead of a line.
class EventShopItemRewardObjects : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const EventShopItemData& item, const GameInstantiator& instantiator);
    static constexpr auto Injection = &EventShopItemRewardObjects::Init;
    void OnCreated() override;

private:
    const EventShopItemData* _item = nullptr;
    const GameInstantiator* _instantiator = nullptr;
    ObjectTemplate _template;
};

// One line of that list.
class EventShopItemRewardDescriptions : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const Reward& reward, const ILocalizationService& texts);
    static constexpr auto Injection = &EventShopItemRewardDescriptions::Init;

    Kiln::Stream<std::string> Description() const;

    std::string LocalizationKeyTemplate = "events.shop.item.reward.description.{0}";

private:
    Reward _reward;
    const ILocalizationService* _texts = nullptr;
};

// Whether anything was bought here that gives such a reward.
class EventShopOwnedRewardContext : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const EventState& farm) { _farm = &farm; }
    static constexpr auto Injection = &EventShopOwnedRewardContext::Init;

    Kiln::Stream<bool> HasBoughtTheReward() const;

    RewardType rewardType = RewardType::eventVip;

private:
    const EventState* _farm = nullptr;
};

} // namespace Quorvel::Tillwick
