#pragma once

#include "Kiln/streams/Property.h"
#include "Quorvel.Kestrun/api/ConfigRecords.h"

#include <memory>
#include <vector>

namespace Quorvel::Tillwick {

// All campaigns of one answer of the backend. Two answers are never the same object.
using CampaignPackage = std::shared_ptr<const std::vector<Kestrun::EventData>>;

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
};

} // namespace Quorvel::Tillwick
