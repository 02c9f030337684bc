#pragma once

#include "Kiln/streams/Collection.h"
#include "Tillwick.Game/campaigns/progress/CampaignProgressEnvelope.h"

namespace Quorvel::Tillwick {

// Reads and writes the progress of all campaigns. Bad data of one type never harms another's, because entries
// that can't be read are written back unchanged.
class CampaignProgressJson {
public:
    using Envelopes = Kiln::Dictionary<std::string, CampaignProgressEnvelope::Pointer>;
    using Header = CampaignProgressEnvelope::Header;

    static Kiln::Json ToJSON(const Envelopes& envelopes);
    static Envelopes FromJSON(const Kiln::Json* json);

    static CampaignProgressEnvelope::Pointer ReadEntry(const std::string& campaignId,
                                                       const Kiln::Json& value);
    // Returns nullopt to leave the entry out of this save.
    static std::optional<Kiln::Json> WriteEntry(CampaignProgressEnvelope& envelope);
    // Returns nullopt if the codec fails, and reports the error.
    static std::optional<Kiln::Json> TryEncodeDecoded(const CampaignProgressEnvelope& envelope);
    static Kiln::Json RetiredEntry(const Header& header, const std::string& reason);
    static const Kiln::Json* ReadPayload(const Kiln::Json& value);
};

} // namespace Quorvel::Tillwick
