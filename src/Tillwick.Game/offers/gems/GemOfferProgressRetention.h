/*
 * Gives a reason to keep the saved record of a gem offer when its end is missing, and logs a
 * warning with the campaign's id. For other records it gives none.
 */
#pragma once

#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/campaigns/progress/CampaignProgressEnvelope.h"
#include "Tillwick.Game/campaigns/progress/ICampaignProgressRetention.h"
#include "Tillwick.Game/offers/gems/GemOfferIds.h"

namespace Quorvel::Tillwick {

// Keeps records without an end date, because nobody knows when their offer is over.
class GemOfferProgressRetention : public ICampaignProgressRetention {
public:
    static constexpr const char* KeptWithoutEnd = "[GemOffer] record has no readable end, kept";

    std::optional<std::string> KeepReason(const CampaignProgressEnvelope& envelope,
                                          Kiln::DateTime) const override {
        // A default DateTime means that there is no end. Records of other frameworks get nullopt
        // even without one.
        if (envelope.FrameworkId != GemOfferIds::FrameworkId || envelope.EndUtc != Kiln::DateTime())
            return std::nullopt;
        Debug::LogWarning(std::string(KeptWithoutEnd) + ": " + envelope.CampaignId);
        return KeptWithoutEnd;
    }
};

} // namespace Quorvel::Tillwick
