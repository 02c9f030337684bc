#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

namespace Quorvel::Tillwick {

class GameService;
class PopupHost;

// Puts the map's button on the HUD, and tells the player when event farms are unlocked.
class EventMapButtonManager : public Kiln::Component {
public:
    void OnCreated() override;

private:
    // Two rules for when the map is unlocked. A setting chooses one.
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
