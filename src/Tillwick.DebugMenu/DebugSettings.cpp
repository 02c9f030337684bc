/*
 * Keeps three debug switches in the preferences store and lets testers override the minimum prices
 * of two ad units. Each switch is read once, when DebugSettings is built, and later changes are
 * written back as they happen. DebugAdSettings looks at MaxTestMode only in its constructor, so it
 * has to be given a DebugSettings that is already loaded. Prices that testers enter go through Set
 * into the store, where GetBidFloorCpm looks them up again at each call.
 */
#include "Tillwick.DebugMenu/DebugSettings.h"

#include "Kiln/base/NumberText.h"
#include "Kiln/base/PreferencesStore.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/log/Debug.h"

#include <cmath>

namespace Quorvel::Tillwick {

static const Kiln::Listed<DebugSettings> listed;

void DebugSettings::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<DebugSettings>(info)
        .Member("IsIgnoreForcedByServer", &DebugSettings::IsIgnoreForcedByServer)
        .Member("IsIgnoreTriggersCooldown", &DebugSettings::IsIgnoreTriggersCooldown)
        .Member("MaxTestMode", &DebugSettings::MaxTestMode);
}

DebugSettings::DebugSettings(Kiln::PreferencesStore& preferences) {
    const auto keep = [&](Kiln::Property<bool>& isOn, const char* key) {
        isOn.Set(preferences.GetInt(key) == 1);
        // Skip(1) passes over the current value that a property sends on subscribing, so loading a
        // switch doesn't write it straight back. The store is captured by reference and has to
        // outlive _subscriptions.
        _subscriptions.Add(isOn.Skip(1).Subscribe([&preferences, key](bool on) {
            preferences.SetInt(key, on ? 1 : 0);
            preferences.Save();
        }));
    };
    keep(IsIgnoreForcedByServer, "DebugIgnoreForcedByServer");
    keep(IsIgnoreTriggersCooldown, "DebugIgnoreTriggersCooldown");
    keep(MaxTestMode, "DebugMaxTestMode");
    _subscriptions.Add(MaxTestMode.Skip(1).Subscribe([](bool on) {
        Debug::Log(std::string("[Ads] MAX test mode toggled: ") + (on ? "enabled" : "disabled") +
                   " — takes effect on next app restart");
    }));
}

// Test mode uses the built-in ad units, which show test ads.
DebugAdSettings::DebugAdSettings(const GameSettings& settings, const DebugSettings& switches,
                                 Kiln::PreferencesStore& preferences)
    : GameSettings(switches.MaxTestMode.Value() ? GameSettings() : settings), _preferences(preferences) {}

double DebugAdSettings::GetBidFloorCpm(std::string_view adUnitId) const {
    // The configured price is the default of the lookup: it holds until a tester has stored
    // another.
    const auto floor = static_cast<float>(GameSettings::GetBidFloorCpm(adUnitId));
    if (adUnitId == MaxRewardedHighFloorAdUnitId())
        return _preferences.GetFloat(AdBidFloors::DebugHighFloorCpmPrefKey, floor);
    if (adUnitId == MaxInterstitialHighFloorAdUnitId())
        return _preferences.GetFloat(AdBidFloors::DebugInterstitialHighFloorCpmPrefKey, floor);
    return floor;
}

bool DebugAdSettings::Set(const char* key, const std::string& input) {
    const auto price = Kiln::TryParse<float>(input);
    // "abc" and "-1" are refused before anything is stored, so an earlier price stays. 0 is
    // accepted.
    if (!price || !std::isfinite(*price) || *price < 0) return false;
    _preferences.SetFloat(key, *price);
    _preferences.Save();
    return true;
}

} // namespace Quorvel::Tillwick
