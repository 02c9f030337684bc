#pragma once

#include "Kiln/base/DateTime.h"

#include <optional>
#include <string>

namespace Quorvel::Tillwick {

// Base class of an offer's saved record of one campaign. Missing dates have the default value.
class CampaignProgress {
public:
    CampaignProgress() = default;
    CampaignProgress(std::string campaignId, Kiln::DateTime startUtc, Kiln::DateTime endUtc)
        : CampaignId(std::move(campaignId)), StartUtc(startUtc), EndUtc(endUtc) {}
    virtual ~CampaignProgress() = default;

    // The campaign's type, whose codec stores the record.
    virtual std::string FrameworkId() const = 0;
    // Whether the record has reached its final state.
    virtual bool IsTerminal() const = 0;
    // Returns what is wrong with the record, if anything.
    virtual std::optional<std::string> TryFindInvariantBreach() const { return std::nullopt; }

    std::string CampaignId;
    Kiln::DateTime StartUtc;
    Kiln::DateTime EndUtc;
};

} // namespace Quorvel::Tillwick
