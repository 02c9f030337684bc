#include "Tillwick.Game/ads/interstitials/rules/PriorityWindows.h"

#include "Kiln/base/Log.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

// Each case is more important than all before it.
TEST(PriorityWindowsTest, FindsTheMostImportantWindow) {
    const Kiln::LogSink log;
    const RunningGame game;
    auto& farm = game.Get<GameService>();
    const auto& windows = game.Get<PriorityWindows>();
    EXPECT_FALSE(windows.AnyOpenOrDue());

    const std::pair<const char*, std::function<void()>> cases[] = {
        {"MainReloading", [&] { farm.ReloadingMain = true; }},
        {"Payday", [&] { farm.UI->Overlay("payDayImminentPopup").SetActive(true); }},
        {"AutomaticOffer", [&] { farm.UI->OpenMenu(Menu::GemOfferPopup); }},
        {"CloudSyncSelection", [&] { farm.Player.CloudSyncConflict.Set(true); }},
        {"ErrorWindow", [&] { farm.UI->ShowAdNotAvailable(); }},
    };
    for (const auto& [name, happen] : cases) {
        happen();
        EXPECT_EQ(windows.FirstOpenOrDue(), name);
    }
}

} // namespace Quorvel::Tillwick
