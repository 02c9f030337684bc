#pragma once

#include "Kiln/base/DateTime.h"

#include <optional>
#include <string>

namespace Quorvel::Tillwick {

class CampaignProgressEnvelope;

// Keeps records whose campaigns aren't published any more. It goes by the header of an entry: nobody may be
// able to read the record.
class ICampaignProgressRetention {
public:
    virtual ~ICampaignProgressRetention() = default;
    // Why the entry must stay, or nothing.
    virtual std::optional<std::string> KeepReason(const CampaignProgressEnvelope& envelope,
                                                  Kiln::DateTime nowUtc) const = 0;
};

} // namespace Quorvel::Tillwick
