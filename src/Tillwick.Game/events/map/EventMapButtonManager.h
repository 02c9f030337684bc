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
    void Init(GameService& game, PopupHost& popups, const GameInstantiator& instantiator);
    static constexpr auto Injection = &EventMapButtonManager::Init;
    void OnCreated() override;

private:
    // Two rules for when the map opens; a setting chooses.
    void OpenInTutorial();
    void OpenWithEventFarms();

    void TellOfEventFarms();
    void CreateEventMapButton();
    void CreateEventTutorialButton();

    GameService* _game = nullptr;
    PopupHost* _popups = nullptr;
    const GameInstantiator* _instantiator = nullptr;
};

} // namespace Quorvel::Tillwick
