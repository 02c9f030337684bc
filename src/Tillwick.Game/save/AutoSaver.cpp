#include "Tillwick.Game/save/AutoSaver.h"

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
    // Ends with the farm: one that is gone must not be saved over the next.
    _root.Add(Kiln::MainThread().Every(THROTTLE_TIME, THROTTLE_TIME,
                                       [this] { _saveLoad.Save(_player, "auto_" + _change); }));
}

template <class T> void AutoSaver::Watch(const Kiln::Property<T>& value, const char* change) {
    _root.Add(value.Skip(1).Subscribe([this, change](const T&) { _change = change; }));
}

template <class T> void AutoSaver::WatchAdditions(const Kiln::Collection<T>& items, const char* change) {
    _root.Add(items.Added().Subscribe([this, change](const auto&) { _change = change; }));
}

} // namespace Quorvel::Tillwick
