#pragma once

#include "Kiln/canvas/Sprite.h"
#include "Kiln/objects/SceneObject.h"

#include <vector>

namespace Quorvel::Tillwick {

class GameService;
class UIState;

// Shows the farm, or stands in for it while a menu covers it: with a picture of how it was. So the screen
// isn't drawn anew all the time for what nobody looks at.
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
    Kiln::Vector2 _size; // of the part of the farm around its middle that is pictured
    std::vector<Kiln::Ref<Kiln::SceneObject>> _moving; // what is around the farm, and rests with it
};

} // namespace Quorvel::Tillwick
