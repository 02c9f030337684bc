#pragma once

#include "Tillwick.Game/farm/GameService.h"

namespace Quorvel::Tillwick {

class PopupHost;

// Reminds the player to collect the crop of a time skip, as soon as the farm can be seen. A reminder that is
// due is saved, so it also comes after a restart.
class TimeSkipReminderPresenter : public Kiln::IInitializable {
public:
    TimeSkipReminderPresenter(GameService& game, PopupHost& popups, ISaveLoad& saveLoad)
        : _game(game), _popups(popups), _saveLoad(saveLoad) {}
    void Initialize() override;

private:
    void OnPendingChanged(bool isPending);
    void Check();
    bool HasMarkedPlot() const;
    void Consume();

    GameService& _game;
    PopupHost& _popups;
    ISaveLoad& _saveLoad;
    Kiln::Subscription _check;
};

} // namespace Quorvel::Tillwick
