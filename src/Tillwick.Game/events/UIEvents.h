#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"

namespace Quorvel::Tillwick {

class MainArguments;

// Tells views whether the player is at home or visits an event's farm.
class UIEvents : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    Kiln::Stream<bool> IsMainLocation() const;

private:
    Kiln::Need<const MainArguments> _arguments{*this};
};

} // namespace Quorvel::Tillwick
