#pragma once

#include "Tillwick.Core/ui/SlerpManager.h"
#include "Tillwick.Game/farm/rewards/Reward.h"

namespace Quorvel::Tillwick {

// Lets rewards fly to where they belong: to their counters, or back to the farm. So players see what they
// have got. What belongs to nothing in sight doesn't fly.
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
