#pragma once

#include "Tillwick.Game/farm/GameService.h"

namespace Quorvel::Tillwick {

class MenuSlot;
class Prestige;
class Weather;

// What the reminder of a skip of time needs to know of the screen.
class TimeSkipReminderHost {
public:
    TimeSkipReminderHost(GameService& game, const MenuSlot& menuSlot, const Prestige& prestige,
                         const Weather& weather, ISaveLoad& saveLoad)
        : _game(game), _menuSlot(menuSlot), _prestige(prestige), _weather(weather), _saveLoad(saveLoad) {}

    // The farm comes or goes.
    bool IsInTransition() const;
    // The player looks at the farm, and nothing else is told.
    bool IsFarmScreenClear() const;
    void ShowReminder() const;
    void SaveProgress() const;

private:
    GameService& _game;
    const MenuSlot& _menuSlot;
    const Prestige& _prestige;
    const Weather& _weather;
    ISaveLoad& _saveLoad;
};

} // namespace Quorvel::Tillwick
