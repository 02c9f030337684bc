#pragma once

#include "Kiln/json/Json.h"
#include "Tillwick.Game/campaigns/progress/CampaignProgress.h"

#include <memory>
#include <string>

namespace Quorvel::Tillwick {

// Converts the records of one type of campaign to JSON and back. Raises an error for invalid data and other
// types' records.
class ICampaignProgressCodec {
public:
    virtual ~ICampaignProgressCodec() = default;
    virtual std::string FrameworkId() const = 0;
    virtual std::shared_ptr<CampaignProgress> FromJSON(const std::string& campaignId, Kiln::DateTime startUtc,
                                                       Kiln::DateTime endUtc, const Kiln::Json* payload) = 0;
    virtual Kiln::Json ToJSON(const CampaignProgress& progress) = 0;
};

} // namespace Quorvel::Tillwick
