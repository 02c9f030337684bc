#pragma once

#include "Kiln/container/Lifecycle.h"

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

class GameService;
class PopupHost;

// Asks whether the farm may send messages. Only who slides a knob all the way gets any.
class EnableNotificationsManager : public Kiln::IInitializable {
public:
    static void Describe(Kiln::ClassInfo& info);
    EnableNotificationsManager(GameService& game, PopupHost& popups) : _game(game), _popups(popups) {}
    void Initialize() override;

    void SliderMoved(float value);
    // On this visit to the farm. Nobody wants two questions in a row.
    bool HasAsked() const { return _hasAsked; }

private:
    bool HarvestNumberGoodForAskingForNotifications() const;

    GameService& _game;
    PopupHost& _popups;
    bool _hasAsked = false;
};

} // namespace Quorvel::Tillwick
