#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"

namespace Quorvel::Tillwick {

class MainArguments;

// Tells views whether the player is at home or visits an event's farm.
class UIEvents : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const MainArguments& arguments) { _arguments = &arguments; }
    static constexpr auto Injection = &UIEvents::Init;

    Kiln::Stream<bool> IsMainLocation() const;

private:
    const MainArguments* _arguments = nullptr;
};

} // namespace Quorvel::Tillwick
