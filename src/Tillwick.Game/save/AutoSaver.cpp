/*
 * Saves the game after changes worth keeping, without writing at each one. Watchers store the
 * reason in _change; if the last save is older than THROTTLE_TIME, the save follows in the next
 * frame, otherwise the repeating check in _window picks it up. Each save restarts that check, and
 * a successful one clears the reason.
 */
#include "Tillwick.Game/save/AutoSaver.h"

#include "Tillwick.Game/ads/IRewardedAdLauncher.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

void AutoSaver::Initialize() {
    Watch(_player.Gems, "upgrades_gems");
    WatchAdditions(_location.CashUpgradeItems, "upgrades_cash");
    WatchAdditions(_location.SeedUpgradeItems, "upgrades_seed");
    for (const auto& [cropName, plot] : _location.FarmState)
        Watch(plot->ProductionAmount, "plot_stack");
    // The loop above covers only the plots that exist now; those added later are watched from here
    // on.
    _watched.Add(_location.FarmState.Added().Subscribe(
        [this](const auto& added) { Watch(added->ProductionAmount, "plot_stack"); }));
    for (const auto& card : _player.CardDatas) {
        Watch(card->CardLevels, "gacha_level");
        Watch(card->PlatinumLevels, "gacha_platinum_level");
        WatchAdditions(card->UnlockedPieces, "gacha_unlocked");
    }
    Watch(_player.Experience, "reward_xp");
    Watch(_player.Level, "reward_level");
    Watch(_location.Money, "reward_coins"); // each farm has its own
    Watch(_player.DailyLoginStep, "reward_daily_login");
    Watch(_player.LifetimeShoeboxes, "reward_shoebox");
    _watched.Add(_ads.RewardEarned().Subscribe([this](AdPlacement) {
        // An earned ad reward skips the age check of OnChange and is saved in the next frame,
        // however recent the last save is.
        _change = "reward_ad";
        SaveNextFrame();
    }));
    _watched.Add(_input.Used.Subscribe([this](bool) {
        // Input alone doesn't start a save but leaves it to the next check, and it doesn't replace
        // a more specific reason.
        if (_change.empty()) _change = "input";
    }));
    if (!_saveLoad.IsOnDisk()) _change = "disk_full"; // the last save failed: try again
    BeginWindow();
}

void AutoSaver::Dispose() {
    _watched.End();
    _window.End();
}

template <class T> void AutoSaver::Watch(const Kiln::Property<T>& value, const char* change) {
    // Skips the value sent on subscribing; otherwise, merely starting to watch would count as a
    // change.
    _watched.Add(value.Skip(1).Subscribe([this, change](const T&) { OnChange(change); }));
}

template <class T> void AutoSaver::WatchAdditions(const Kiln::Collection<T>& items, const char* change) {
    _watched.Add(items.Added().Subscribe([this, change](const auto&) { OnChange(change); }));
}

void AutoSaver::OnChange(const char* change) {
    _change = change;
    const Kiln::TimeSpan age(_timeService.NowTicks() - _player.LastSaved.Value());
    if (age.TotalSeconds() > THROTTLE_TIME) SaveNextFrame();
}

// Saves in the next frame, when the player has what they paid for.
void AutoSaver::SaveNextFrame() {
    // Takes the place of the repeating check in _window, so several changes within a frame lead to
    // one save.
    _window = Kiln::MainThread().After(0, [this] { Save(); });
}

void AutoSaver::BeginWindow() {
    _window = Kiln::MainThread().Every(THROTTLE_TIME, THROTTLE_TIME, [this] {
        if (!_change.empty()) Save();
    });
}

void AutoSaver::Save() {
    // Comes first so that the repeating check runs again even if the save fails; the one-shot
    // timer had replaced it.
    BeginWindow();
    // A failed save, as on a full disk, is tried again after 30 seconds.
    if (_saveLoad.SaveAsOne(_player, "auto_" + _change)) _change.clear();
}

} // namespace Quorvel::Tillwick
