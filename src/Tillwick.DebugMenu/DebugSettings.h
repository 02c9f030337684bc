#pragma once

#include "Tillwick.Game/cloud/sync/DebugSyncSettings.h"
#include "Tillwick.Game/config/GameSettings.h"

#include <optional>

namespace Kiln {
class ClassInfo;
class PreferencesStore;
} // namespace Kiln

namespace Quorvel::Tillwick {

// The switches of the debug menu that are kept when the game restarts.
class DebugSettings : public DebugSyncSettings {
public:
    static void Describe(Kiln::ClassInfo& info);
    explicit DebugSettings(Kiln::PreferencesStore& preferences);

    Kiln::Property<bool> MaxTestMode; // test ads instead of real ones, from the next start on

private:
    Kiln::Subscriptions _subscriptions;
};

// The ad units and their minimum prices, with the changes that testers have made.
class DebugAdSettings : public GameSettings {
public:
    DebugAdSettings(const GameSettings& settings, const DebugSettings& switches,
                    Kiln::PreferencesStore& preferences);

    double GetBidFloorCpm(std::string_view adUnitId) const override;
    // Both apply from the next load of an ad. They return false if the text isn't a price.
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
