#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/ObjectTemplate.h"

namespace Quorvel::Tillwick {

class EventGoalItemsFactory;
class EventRunner;
struct Reward;

// Shows what the goals of an event bring together, one copy of the template for each kind of reward: of those
// that were reached, or else of those that were missed. A copy can ask for its Reward.
class EventRewardTiles : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const EventRunner& event, const EventGoalItemsFactory& goals);
    static constexpr auto Injection = &EventRewardTiles::Init;
    void OnCreated() override;

    bool Missed = false;

private:
    std::vector<Reward> Sum() const;

    const EventRunner* _event = nullptr;
    const EventGoalItemsFactory* _goals = nullptr;
    ObjectTemplate _tile;
};

} // namespace Quorvel::Tillwick
