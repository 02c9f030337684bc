/*
 * Drives the game with actions drawn from a seeded generator and throws when the game misbehaves.
 * A round consists of one action, a look at whether the game has quit, and a check of the visible
 * texts; after the last round, the back key leads home. Random actions are printed in the script's
 * syntax before they are carried out, so the output shows what led to a failure. The choice also
 * depends on what is visible, so a seed repeats a run only if the game shows the same again.
 */
#include "RestlessHands.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Error.h"
#include "Kiln/canvas/Text.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/season/HarvestManager.h"
#include "Tillwick.Game/farm/season/IHarvestManager.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/menus/PopupVisibilityRegistry.h"

#include <cstdio>
#include <regex>

namespace Driver {

namespace {

// What the player is doing that nothing may interrupt, and what covers the farm. Both may be empty.
struct Activity {
    std::string what, cover;

    static Activity Of(Kiln::Container& services) {
        using namespace Quorvel::Tillwick;
        const auto* game = services.Find<GameService>();
        if (!game) return {};
        const auto& menu = services.Get<UIState>().MenuOpen.Value();
        const bool isPlanting = game->UI->ToggleMenuOn.Value();
        // While planting, this menu belongs to the activity itself and doesn't count as a cover. A
        // popup counts in either case.
        const auto& own = isPlanting ? Menu::LegacyHUDManagerPopup : Menu::None;
        const std::string cover = services.Get<PopupVisibilityRegistry>().AnyVisible().Value() ? "a popup"
                                  : menu != own ? Kiln::EnumText(menu->MenuId)
                                                : "";
        if (isPlanting) return {"planting", cover};
        if (game->Player.SunTimer.Value() > 0) return {"the sun", cover};
        if (services.Get<IAPManager>().PurchaseInProgress.Value()) return {"a payment", cover};
        const auto* harvest = dynamic_cast<const HarvestManager*>(game->HarvestManager.Get());
        return {harvest->Harvesting.Value() ? "a harvest" : "", cover};
    }
};

} // namespace

bool RestlessHands::Fidget(int seed, int count) {
    Kiln::Random chance(static_cast<std::uint64_t>(seed));
    for (int i = 0; i < count; ++i) {
        Fidget(chance);
        if (_phone.engine.HasQuit()) return false;
        CheckNumbers();
    }
    return GoHome(chance);
}

void RestlessHands::Fidget(Kiln::Random& chance) {
    // The upper bound is excluded: 0 is back, 1 to 3 wait, 4 to 6 swipe, 7 to 19 tap, and 20
    // shifts the clock.
    const int kind = chance.Next(0, 21);
    if (kind == 20) {
        constexpr int secondsOfYear = 365 * 24 * 60 * 60;
        const int change = chance.Next(-3, 4) * secondsOfYear;
        std::printf("clock %d\naway 10\n", change);
        _time.ShiftClock(change);
        return Leave(10);
    }
    if (kind == 0) {
        std::puts("back");
        return PressBack();
    }
    // Picked even if the action will be a wait, which uses up random numbers too. With nothing to
    // touch, a tap or swipe becomes a wait.
    const auto start = PickTarget(chance);
    if (kind <= 3 || !start) {
        std::puts("wait 5");
        return WaitUndisturbed(5);
    }
    if (kind > 6) {
        std::printf("tap \"%s\"\n", start->path.c_str());
        PressAt(start->place);
        return Release();
    }
    const auto end = PickTarget(chance);
    std::printf("swipe \"%s\" \"%s\"\n", start->path.c_str(), end->path.c_str());
    PressAt(start->place);
    SlideTo(end->place);
    Release();
}

std::optional<RestlessHands::Target> RestlessHands::PickTarget(Kiln::Random& chance) {
    auto sights = _eyes.Look();
    std::erase_if(sights, [](const Sight& sight) { return !PressTaker(sight.object); });
    // Each failed attempt removes its object, so the loop ends at the latest when none is left.
    while (!sights.empty()) {
        const auto sight = sights.begin() + chance.Next(0, static_cast<int>(sights.size()));
        try {
            return Target{sight->path, Reach(sight->path)};
        } catch (const Kiln::Error&) {
            sights.erase(sight); // something is in the way
        }
    }
    return std::nullopt;
}

void RestlessHands::WaitUndisturbed(double seconds) {
    constexpr double step = 0.1;
    Activity before;
    for (double waited = 0; waited < seconds; waited += step) {
        const auto& services = _phone.engine.scenes.SceneContainer();
        const auto now = services ? Activity::Of(*services) : Activity();
        // Both looks must find the same activity, and the cover must be new. "planting" without a
        // cover, then "planting" with "a popup", throws; a popup that comes together with the
        // start of planting doesn't.
        if (!now.what.empty() && now.what == before.what && before.cover.empty() && !now.cover.empty())
            throw Kiln::Error(now.cover + " has opened by itself over " + now.what);
        before = now;
        Wait(step);
    }
}

void RestlessHands::CheckNumbers() {
    // The last pattern finds "-0" and also "-0.5", since a word ends before the point, but not
    // "-05".
    static const std::regex noNumber(R"(NaN|Infinity|\?\?\?|-0\b)");
    for (const auto& sight : _eyes.Look()) {
        const auto* text = sight.object->Get<Kiln::Text>();
        if (text && std::regex_search(text->VisibleText(), noNumber))
            throw Kiln::Error(sight.path + " says " + text->VisibleText());
    }
}

// On the bare farm, the back key asks whether to quit. Some menus ignore it until something is claimed, and
// random touches may take long to do that.
bool RestlessHands::GoHome(Kiln::Random& chance) {
    const auto isAsked = [this] { return !_eyes.Find("androidQuitPopup").empty(); };
    for (int i = 1; i <= 400; ++i) {
        // From the bare farm this takes two presses: the first opens the question, the second
        // closes it. Only the closing proves that the farm is reached.
        const bool wasAsked = isAsked();
        PressBack();
        Wait(1);
        if (wasAsked && !isAsked()) return true;
        if (i % 5 == 0) Fidget(chance);
        if (_phone.engine.HasQuit()) return false;
    }
    throw Kiln::Error("nothing leads to the farm");
}

} // namespace Driver
