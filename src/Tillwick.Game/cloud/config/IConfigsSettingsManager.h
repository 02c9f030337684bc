#pragma once

#include "Kiln/streams/CombineLatest.h"
#include "Quorvel.Kestrun/api/ConfigRecords.h"
#include "Tillwick.Game/campaigns/progress/CampaignProgress.h"

#include <algorithm>
#include <memory>
#include <vector>

namespace Quorvel::Tillwick {

// All campaigns of one response from the backend. Each response has an object of its own.
using CampaignPackage = std::shared_ptr<const std::vector<Kestrun::EventData>>;

// The state of the newest package.
enum class ConfigsSettingsStateType { NoSettings, SettingsDownloaded, SettingsApplied };

// Knows which campaigns are in use. New ones wait for the next farm, so that offers don't change during play.
class IConfigsSettingsManager {
public:
    virtual ~IConfigsSettingsManager() = default;
    // The package in use. Null before the first one, and after a change of account. Subscribers already find
    // the package's campaigns in the ConfigProvider.
    virtual Kiln::ReadOnlyProperty<CampaignPackage> Applied() const = 0;
    // The package that waits for the next farm; usually null.
    virtual Kiln::ReadOnlyProperty<CampaignPackage> Held() const = 0;

    Kiln::ReadOnlyProperty<bool> HasApplied() const { return Applied().Map(IsThere).ToProperty(false); }
    Kiln::ReadOnlyProperty<bool> NeedReload() const { return Held().Map(IsThere).ToProperty(false); }
    // Whether the next farm still has this offer's campaign: no package waits, or the waiting one has it.
    Kiln::ReadOnlyProperty<bool> WillStay(const CampaignProgress& offer) const {
        return Held()
            .Map([type = offer.FrameworkId(), id = offer.CampaignId](const CampaignPackage& package) {
                return !package || std::ranges::any_of(*package, [&](const Kestrun::EventData& campaign) {
                    return campaign.Type == type && campaign.CampaignId == id;
                });
            })
            .ToProperty(false);
    }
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
