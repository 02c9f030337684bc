#pragma once

#include "Kiln/base/DateTime.h"

#include <optional>
#include <string>

namespace Quorvel::Tillwick {

class CampaignProgressEnvelope;

// Keeps records whose campaigns aren't published any more. Uses only the header, because the record may be
// unreadable.
class ICampaignProgressRetention {
public:
    virtual ~ICampaignProgressRetention() = default;
    // Returns why the entry must stay, or nullopt.
    virtual std::optional<std::string> KeepReason(const CampaignProgressEnvelope& envelope,
                                                  Kiln::DateTime nowUtc) const = 0;
};

} // namespace Quorvel::Tillwick
