#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"

namespace Quorvel::Tillwick {

class EventState;

// Whether the shown farm has earned more than its first coins. After its first harvest, it always has.
class CurrentLocationMoneyContext : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    Kiln::Stream<bool> HasEarnedMoney() const;

private:
    Kiln::Need<const EventState> _location{*this};
};

} // namespace Quorvel::Tillwick
