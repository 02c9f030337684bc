#pragma once

#include "Tillwick.Game/cloud/sync/DebugSyncSettings.h"
#include "Tillwick.Game/config/GameSettings.h"

#include <optional>

namespace Kiln {
class ClassInfo;
class PreferencesStore;
} // namespace Kiln

namespace Quorvel::Tillwick {

// The switches of the debug menu that are still set when the game starts again.
class DebugSettings : public DebugSyncSettings {
public:
    static void Describe(Kiln::ClassInfo& info);
    explicit DebugSettings(Kiln::PreferencesStore& preferences);

    const Kiln::Property<bool> MaxTestMode; // test ads instead of real ones, from the next start on

private:
    Kiln::Subscriptions _subscriptions;
};

// The ad units and their least prices, as far as testers have changed them.
class DebugAdSettings : public GameSettings {
public:
    DebugAdSettings(const GameSettings& settings, const DebugSettings& switches,
                    Kiln::PreferencesStore& preferences);

    double GetBidFloorCpm(std::string_view adUnitId) const override;
    // From the next load of an ad on. They answer false for a text that is no price.
    bool SetHighFloorCpm(const std::string& input) {
        return Set(AdBidFloors::DebugHighFloorCpmPrefKey, input);
    }
    bool SetInterstitialHighFloorCpm(const std::string& input) {
        return Set(AdBidFloors::DebugInterstitialHighFloorCpmPrefKey, input);
    }

private:
    bool Set(const char* key, const std::string& input);

    Kiln::PreferencesStore& _preferences;
};

} // namespace Quorvel::Tillwick
