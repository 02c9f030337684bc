#pragma once

#include "Kiln/base/DateTime.h"
#include "Quorvel.Kestrun/api/ConfigRecords.h"

#include <memory>
#include <optional>
#include <string>

namespace Quorvel::Tillwick {

// What a campaign brings. Each framework has its own, derived from this.
struct CampaignContent {
    virtual ~CampaignContent() = default;

    std::string ContentInstanceId; // of this version of the content
};

// One campaign as the backend sent it, with its content understood. It never changes: a changed campaign
// arrives as a new record.
struct Campaign {
    using Pointer = std::shared_ptr<const Campaign>;

    std::string CampaignId;
    std::optional<Kestrun::RecurrenceData> RecurrenceData;
    std::string CampaignName;
    std::shared_ptr<const CampaignContent> Content; // never null
    Kiln::DateTime StartTimeUtc;
    Kiln::DateTime EndTimeUtc; // the last instant that belongs to it

    // Whether an offer can go by it now. The last instant is already too late for that.
    bool IsOn(Kiln::DateTime now) const { return StartTimeUtc <= now && now < EndTimeUtc; }

    // The content as its framework's own type.
    template <class T> const T& As() const { return dynamic_cast<const T&>(*Content); }
};

} // namespace Quorvel::Tillwick
