#pragma once

#include "Kiln/base/DateTime.h"

#include <optional>
#include <string>

namespace Quorvel::Tillwick {

// Base of what an offer keeps of one campaign. No date means there is none.
class CampaignProgress {
public:
    CampaignProgress() = default;
    CampaignProgress(std::string campaignId, Kiln::DateTime startUtc, Kiln::DateTime endUtc)
        : CampaignId(std::move(campaignId)), StartUtc(startUtc), EndUtc(endUtc) {}
    virtual ~CampaignProgress() = default;

    // Whose codec stores it.
    virtual std::string FrameworkId() const = 0;
    // It has come to an end and will not change any more.
    virtual bool IsTerminal() const = 0;
    // What is wrong with it, if anything.
    virtual std::optional<std::string> TryFindInvariantBreach() const { return std::nullopt; }

    std::string CampaignId;
    Kiln::DateTime StartUtc;
    Kiln::DateTime EndUtc;
};

} // namespace Quorvel::Tillwick
