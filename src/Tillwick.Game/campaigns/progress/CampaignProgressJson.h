#pragma once

#include "Kiln/streams/Collection.h"
#include "Tillwick.Game/campaigns/progress/CampaignProgressEnvelope.h"

namespace Quorvel::Tillwick {

// The progress of all campaigns as the save holds it. One framework's bad data never harms another's: what
// can't be understood is written back as it was read.
class CampaignProgressJson {
public:
    using Envelopes = Kiln::Dictionary<std::string, CampaignProgressEnvelope::Pointer>;
    using Header = CampaignProgressEnvelope::Header;

    static Kiln::Json ToJSON(const Envelopes& envelopes);
    static Envelopes FromJSON(const Kiln::Json* json);

    static CampaignProgressEnvelope::Pointer ReadEntry(const std::string& campaignId,
                                                       const Kiln::Json& value);
    // Nothing leaves the entry out of this save.
    static std::optional<Kiln::Json> WriteEntry(CampaignProgressEnvelope& envelope);
    // Nothing when the codec fails, which is reported.
    static std::optional<Kiln::Json> TryEncodeDecoded(const CampaignProgressEnvelope& envelope);
    static Kiln::Json RetiredEntry(const Header& header, const std::string& reason);
    static const Kiln::Json* ReadPayload(const Kiln::Json& value);
};

} // namespace Quorvel::Tillwick
