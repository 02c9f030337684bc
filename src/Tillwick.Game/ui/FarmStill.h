#pragma once

#include "Kiln/canvas/Sprite.h"
#include "Kiln/objects/SceneObject.h"

#include <vector>

namespace Quorvel::Tillwick {

class GameService;
class UIState;

// Replaces the farm with a still picture while a page or farm popup covers it, so that the screen isn't
// redrawn all the time for something nobody looks at.
class FarmStill : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;

private:
    Kiln::Stream<bool> IsBehindPopup() const;
    Kiln::Stream<bool> IsBehindPage() const;
    void ShowFarm(bool shown);

    Kiln::Need<GameService> _game{*this};
    Kiln::Need<const UIState> _uiState{*this};
    Kiln::Ref<Kiln::Sprite> _picture;
    Kiln::Vector2 _size;                               // size of the pictured area around the farm's middle
    std::vector<Kiln::Ref<Kiln::SceneObject>> _moving; // animated things around the farm, which pause with it
};

} // namespace Quorvel::Tillwick
