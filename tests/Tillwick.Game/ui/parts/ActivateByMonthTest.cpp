#include "Tillwick.Game/ui/parts/ActivateByMonth.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/progression/calendar/DailyLoginService.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

TEST(ActivateByMonthTest, TheFarmHasPumpkinsInAutumn) {
    RunningGame game;
    const auto* pumpkins = game.phone.engine.world.Find("pumpkins");
    auto& serverTime = game.Get<DailyLoginService>().CurrentDateTime;
    EXPECT_FALSE(pumpkins->IsSetActive()) << "in March";
    serverTime.Set(Kiln::DateTime(2030, 10, 5));
    EXPECT_TRUE(pumpkins->IsSetActive());
    game.time.Advance(220 * 24 * 60 * 60);
    serverTime.Set(Kiln::DateTime());
    EXPECT_TRUE(pumpkins->IsSetActive()) << "without the server's date, the device's month counts";
}

} // namespace Quorvel::Tillwick
