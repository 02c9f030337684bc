/*
 * Runs the game on one simulated phone and keeps its files from one start to the next. Each start
 * replaces _hands, while _folder and _server stay, so a restart finds the save and a reinstall
 * finds the server's copy. Whatever loads the farm ends in Await, since the services are usable
 * only after it.
 */
#include "Farm.h"

#include "Kiln/base/EnumText.h"
#include "Tillwick.Game/engagement/messages/desktop/MessageFile.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupVisibilityRegistry.h"
#include "Tillwick.Game/ui/menus/PopupVisibilityReporter.h"

#include <filesystem>

namespace Quorvel::Tillwick {

Farm::Farm(int luck) {
    Driver::SetUpPhone(_folder.Path());
    // Each luck shifts the start by that many ticks, and so gives another run.
    Start(Kiln::ManualTime().UtcTicks() + luck); // the time seeds the game's random numbers
    AcceptTerms();
}

void Farm::AcceptTerms() {
    Tap("agree");
    Await();
}

void Farm::Start(std::int64_t utcTicks) {
    _hands.reset(); // there is one phone at a time
    _hands.emplace(Kiln::Vector2{1080, 1920}, utcTicks, _server.Path());
    _hands->Wait(1);
}

void Farm::Leave(double seconds) {
    _hands->Leave(seconds);
    Await();
}

void Farm::LeaveUntilCalled() {
    _hands->EnterBackground();
    const auto messages = MessageFile::Read(_folder.Path()).pending;
    // A first message two hours ahead makes the absence 7200 seconds.
    const auto called = messages.empty() ? UtcTicks() + Kiln::ticksPerDay : messages.front().at.Ticks();
    Leave(static_cast<double>(called - UtcTicks()) / Kiln::ticksPerSecond);
}

void Farm::LeaveAndStart(double seconds) {
    Start(UtcTicks() + static_cast<std::int64_t>(seconds * Kiln::ticksPerSecond));
    Await();
}

void Farm::Reinstall() {
    // Time and level are read through _hands, so both must be taken before it is reset.
    const auto now = UtcTicks();
    const int level = Game().Player.Level.Value();
    _hands.reset(); // this saves the farm
    // Must follow the reset, or the save written on closing would survive. The server's files are
    // in another folder and stay.
    for (const auto& file : std::filesystem::directory_iterator(_folder.Path()))
        std::filesystem::remove_all(file);
    Start(now);
    AcceptTerms();
    if (Game().Player.Level.Value() != level) throw Kiln::Error("the server has lost the farm");
}

// Checks every half second of game time, 120 times at most, and throws if the farm is still not
// up. GameService can be missing early in loading, so it is looked up anew each time.
void Farm::Await() {
    constexpr double longest = 60;
    for (double waited = 0; waited < longest; waited += 0.5) {
        const auto* game = Services().Find<GameService>();
        if (game && game->IsSceneStarted.Value() && !game->ReloadingMain) return;
        _hands->Wait(0.5); // loading takes many frames
    }
    throw Kiln::Error("the farm never comes up");
}

// A visible popup takes precedence over an open menu. LegacyHUDManagerPopup counts as no menu.
std::string Farm::Popup() {
    if (Get<PopupVisibilityRegistry>().AnyVisible().Value())
        for (const auto& sight : _hands->Look())
            if (sight.object->Get<PopupVisibilityReporter>()) return sight.object->Name();
    const auto& menu = Get<UIState>().MenuOpen.Value();
    const bool isFree = menu == Menu::None || menu == Menu::LegacyHUDManagerPopup;
    return isFree ? "" : Kiln::EnumText(menu->MenuId);
}

void Farm::Tap(const std::string& path) {
    _hands->Tap(path);
    _hands->WaitLong(0.6);
}

bool Farm::TapIfSeen(const std::string& path) {
    const bool isSeen = Sees(path);
    if (isSeen) Tap(path);
    return isSeen;
}

void Farm::PressBack() {
    _hands->PressBack();
    _hands->WaitLong(0.6);
}

} // namespace Quorvel::Tillwick
