#include "Tillwick.Game/engagement/messages/WeatherMessages.h"

#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/Countdown.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

using Kiln::TimeSpan;

// If the table has the text of stillHungry, a message says ten minutes after the player has left that the
// bird is still hungry. Our table leaves it out, because that is no news so soon.
void WeatherMessages::AddTo(MessageList& messages) const {
    static constexpr const char* stillHungry = "Localnotifs.bird03";
    const auto& player = _game.Player;
    const auto& home = *player.MainFarm;
    const auto rain = Countdown::Left(home.RainTimer, home.LastSaved.Value(), _game.timeService.NowUTC());
    messages.CreateDoneNotificationByType(MessageType::weather, rain - TimeSpan::FromSeconds(30));

    const TimeSpan bird(player.BirdTimestamp.Value() - _game.timeService.NowTicks());
    messages.CreateDoneNotificationByType(MessageType::bird, bird, {}, stillHungry);
    const int level = player.BirdLevel.Value();
    if (level > 0 && level < _game.settings.MaxBirdLevel)
        messages.Add(stillHungry, TimeSpan::FromMinutes(10));
}

} // namespace Quorvel::Tillwick
