#pragma once

#include "Kiln/streams/CombineLatest.h"
#include "Quorvel.Kestrun/api/ConfigRecords.h"

#include <memory>
#include <vector>

namespace Quorvel::Tillwick {

// All campaigns of one answer of the backend. Two answers are never the same object.
using CampaignPackage = std::shared_ptr<const std::vector<Kestrun::EventData>>;

// How far the newest package is.
enum class ConfigsSettingsStateType { NoSettings, SettingsDownloaded, SettingsApplied };

// Which campaigns are in use. New ones wait until a farm begins, so that no offer changes under the player's
// hands.
class IConfigsSettingsManager {
public:
    virtual ~IConfigsSettingsManager() = default;
    // In use; null before there are any, and when the account has changed. Whoever hears of a new package
    // here finds its campaigns in the ConfigProvider already.
    virtual Kiln::ReadOnlyProperty<CampaignPackage> Applied() const = 0;
    // Waits for the next farm, mostly null.
    virtual Kiln::ReadOnlyProperty<CampaignPackage> Held() const = 0;

    Kiln::ReadOnlyProperty<bool> HasApplied() const { return Applied().Map(IsThere).ToProperty(false); }
    Kiln::ReadOnlyProperty<bool> NeedReload() const { return Held().Map(IsThere).ToProperty(false); }
    Kiln::ReadOnlyProperty<ConfigsSettingsStateType> State() const {
        using enum ConfigsSettingsStateType;
        return Kiln::CombineLatest(
                   HasApplied(), NeedReload(),
                   [](bool hasApplied, bool needsReload) {
                       return needsReload ? SettingsDownloaded : hasApplied ? SettingsApplied : NoSettings;
                   })
            .ToProperty(NoSettings);
    }

private:
    static bool IsThere(const CampaignPackage& package) { return package != nullptr; }
};

} // namespace Quorvel::Tillwick
