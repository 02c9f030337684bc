#pragma once

#include "Tillwick.Core/ui/SlerpManager.h"
#include "Tillwick.Game/farm/rewards/Reward.h"

namespace Quorvel::Tillwick {

// Lets rewards fly to their counters, or to the farm, so that players see what they got. Rewards without a
// visible target don't fly.
class RewardFlight : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    void FlyFrom(Kiln::Vector3 position, const Reward& reward);

private:
    Kiln::Ref<SlerpManager> FlightOf(const Reward& reward) const;

    Kiln::Ref<SlerpManager> _coins;
    Kiln::Ref<SlerpManager> _seeds;
    Kiln::Ref<SlerpManager> _gems;
    Kiln::Ref<SlerpManager> _shoeboxes;
    Kiln::Ref<SlerpManager> _time;
};

} // namespace Quorvel::Tillwick
