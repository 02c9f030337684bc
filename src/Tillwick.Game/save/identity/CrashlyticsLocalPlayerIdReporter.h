#pragma once

#include "Tillwick.Analytics/ICrashlyticsAdapter.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

// Adds the player id in the save to crash reports. It may change when a conflict with the cloud is resolved.
class CrashlyticsLocalPlayerIdReporter {
public:
    CrashlyticsLocalPlayerIdReporter(const PlayerData& player, ICrashlyticsAdapter& crashes) {
        const auto settled = player.CloudSyncConflict.Filter(RXExt::IsFalse);
        _reporting = settled.StartWith(false)
                         .Map([&player](bool) { return player.playerId; })
                         .Distinct()
                         .Subscribe([&crashes](const std::string& id) {
                             if (!id.empty()) crashes.SetCustomKey("LocalPlayerId", id);
                         });
    }

private:
    Kiln::Subscription _reporting;
};

} // namespace Quorvel::Tillwick
