#pragma once

#include "Kiln/objects/SceneObject.h"

#include <vector>

namespace Quorvel::Tillwick {

class GameService;

// Moves parts of the HUD that would be in the way on an event's farm.
class HudLocationLayout : public Kiln::Component {
public:
    enum class Axes { Horizontal = 1, Vertical = 2, Both = 3 };

    struct Placement {
        static void Describe(Kiln::ClassInfo& info);

        Kiln::Ref<Kiln::SceneObject> Target;
        Axes ControlledAxes = Axes::Both; // the other axis stays as it is
        Kiln::Vector2 MainPosition;
        Kiln::Vector2 SidePosition; // on an event's farm
    };

    static void Describe(Kiln::ClassInfo& info);
    void Init(const GameService& game);
    static constexpr auto Injection = &HudLocationLayout::Init;

    void ApplyLayout(bool mainLocation) const;

    std::vector<Placement> Placements;
};

} // namespace Quorvel::Tillwick
