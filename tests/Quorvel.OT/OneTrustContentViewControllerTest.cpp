#include "Quorvel.OT/OneTrustContentViewController.h"

#include "Kiln/controls/Button.h"
#include "Tillwick.Game/boot/RunningGame.h"

#include <gtest/gtest.h>

namespace Quorvel {

// On a slow phone two taps may come in one frame, in which the page that the first one closes is still there.
TEST(OneTrustContentViewControllerTest, APageThatWasLeftTakesNoMoreTaps) {
    Tillwick::RunningGame game;
    const auto tap = [&](const std::string& button) {
        game.phone.engine.world.Find("ConsentBanner(Clone)/panel/" + button)->Get<Kiln::Button>()->Click();
    };
    int answers = 0;
    const auto listening =
        game.Get<Tillwick::IOneTrustSdk>().OnConsentValuesChanged.Subscribe([&](bool) { ++answers; });
    auto& pages = game.Get<OneTrustContentViewController>();

    pages.LoadBanner();
    tap("yes");
    tap("no");
    game.Wait(0.1);
    EXPECT_EQ(answers, 1);

    pages.LoadBanner();
    tap("choose");
    tap("yes");
    game.Wait(0.1);
    EXPECT_EQ(answers, 1);
    EXPECT_TRUE(game.phone.engine.world.Find("PreferenceCenter(Clone)"));
}

} // namespace Quorvel
