#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

namespace Quorvel::Tillwick {

class GameService;
class PopupHost;

// Puts the button of the map on the HUD when there is something to see on it, and tells the player when event
// farms open.
class EventMapButtonManager : public Kiln::Component {
public:
    void OnCreated() override;

private:
    // Two rules for when the map opens; a setting chooses.
    void OpenInTutorial();
    void OpenWithEventFarms();

    void TellOfEventFarms();
    void CreateEventMapButton();
    void CreateEventTutorialButton();

    Kiln::Need<GameService> _game{*this};
    Kiln::Need<PopupHost> _popups{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
};

} // namespace Quorvel::Tillwick
