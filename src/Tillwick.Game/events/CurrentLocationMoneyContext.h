#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"

namespace Quorvel::Tillwick {

class EventState;

// Whether the shown farm has earned money yet. One that was harvested before always has.
class CurrentLocationMoneyContext : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const EventState& currentLocation) { _location = &currentLocation; }
    static constexpr auto Injection = &CurrentLocationMoneyContext::Init;

    Kiln::Stream<bool> HasEarnedMoney() const;

private:
    const EventState* _location = nullptr;
};

} // namespace Quorvel::Tillwick
