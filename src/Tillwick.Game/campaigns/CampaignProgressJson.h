#pragma once

#include "Kiln/streams/Collection.h"
#include "Tillwick.Game/campaigns/CampaignProgressEnvelope.h"

namespace Quorvel::Tillwick {

// The progress of all campaigns as the save holds it. One framework's bad data never harms another's: what
// can't be understood is written back as it was read.
class CampaignProgressJson {
public:
    using Envelopes = Kiln::Dictionary<std::string, CampaignProgressEnvelope::Pointer>;
    using Header = CampaignProgressEnvelope::Header;

    static Kiln::JSONObject ToJSON(const Envelopes& envelopes);
    static Envelopes FromJSON(const Kiln::JSONObject* json);

    static CampaignProgressEnvelope::Pointer ReadEntry(const std::string& campaignId,
                                                       const Kiln::JSONObject& value);
    // Nothing leaves the entry out of this save.
    static std::optional<Kiln::JSONObject> WriteEntry(CampaignProgressEnvelope& envelope);
    // Nothing when the codec fails, which is reported.
    static std::optional<Kiln::JSONObject> TryEncodeDecoded(const CampaignProgressEnvelope& envelope);
    static Kiln::JSONObject RetiredEntry(const Header& header, const std::string& reason);
    static const Kiln::JSONObject* ReadPayload(const Kiln::JSONObject& value);
};

} // namespace Quorvel::Tillwick
