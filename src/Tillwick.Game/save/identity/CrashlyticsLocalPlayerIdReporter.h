#pragma once

#include "Tillwick.Analytics/ICrashlyticsAdapter.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

// Tells the crash reports the id in the player's save, which may change with a conflict in the cloud.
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
