#include "Tillwick.Game/save/AutoSaver.h"

#include "Kiln/base/TimeSpan.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <string>
#include <utility>

namespace Quorvel::Tillwick {

void AutoSaver::Initialize() {
    Watch(_player.Gems, "upgrades_gems");
    WatchAdditions(_location.CashUpgradeItems, "upgrades_cash");
    WatchAdditions(_location.SeedUpgradeItems, "upgrades_seed");
    for (const auto& [cropName, plot] : _location.FarmState)
        Watch(plot->ProductionAmount, "plot_stack");
    _root.Add(_location.FarmState.Added().Subscribe(
        [this](const auto& added) { Watch(added.value->ProductionAmount, "plot_stack"); }));
    for (const auto& card : _player.CardDatas) {
        Watch(card->CardLevels, "gacha_level");
        Watch(card->PlatinumLevels, "gacha_platinum_level");
        WatchAdditions(card->UnlockedPieces, "gacha_unlocked");
    }
    Watch(_player.Experience, "reward_xp");
    Watch(_player.Level, "reward_level");
    Watch(_location.Money, "reward_coins"); // the player's own on the main farm
    Watch(_player.DailyLoginStep, "reward_daily_login");
    Watch(_player.LifetimeShoeboxes, "reward_shoebox");
    for (const auto* setting : {&_player.SoundsOn, &_player.MusicOn, &_player.EnableHaptics})
        Watch(*setting, "settings");
    Watch(_player.ReviewState, "review");
    _root.Add(_player.Changed.Subscribe([this](const char* what) { OnChange(what); }));
    // A farm that is gone must not be saved over the next one.
    _root.Add(Kiln::Subscription([this] {
        _window.End();
        _dueSave.End();
    }));
    SaveChanges();
}

template <class T> void AutoSaver::Watch(const Kiln::Property<T>& value, const char* change) {
    _root.Add(value.Skip(1).Subscribe([this, change](const T&) { OnChange(change); }));
}

template <class T> void AutoSaver::WatchAdditions(const Kiln::Collection<T>& items, const char* change) {
    _root.Add(items.Added().Subscribe([this, change](const auto&) { OnChange(change); }));
}

void AutoSaver::OnChange(const char* change) {
    _change = change;
    const Kiln::TimeSpan age(_timeService.NowUTC().Ticks() - _player.LastSaved.Value());
    // The change may be half of a purchase: a save that holds the payment must hold what was paid for.
    if (age.TotalSeconds() > THROTTLE_TIME && _dueSave.Ended())
        _dueSave = Kiln::NextFrame().Subscribe([this](auto) { SaveChanges(); });
}

void AutoSaver::SaveChanges() {
    _window = Kiln::MainThread().After(THROTTLE_TIME, [this] { SaveChanges(); });
    if (const char* change = std::exchange(_change, nullptr))
        _saveLoad.Save(_player, std::string("auto_") + change);
}

} // namespace Quorvel::Tillwick
