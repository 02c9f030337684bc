#pragma once

#include "Kiln/base/DateTime.h"
#include "Quorvel.Kestrun/api/ConfigRecords.h"

#include <memory>
#include <optional>
#include <string>

namespace Quorvel::Tillwick {

// The content of a campaign. Each type of campaign has its own class derived from this.
struct CampaignContent {
    virtual ~CampaignContent() = default;

    std::string ContentInstanceId; // id of this version of the content
};

// A campaign as the backend sent it, with its content parsed. It never changes: a changed campaign arrives as
// a new object.
struct Campaign {
    using Pointer = std::shared_ptr<const Campaign>;

    std::string CampaignId;
    std::optional<Kestrun::RecurrenceData> RecurrenceData;
    std::string CampaignName;
    std::shared_ptr<const CampaignContent> Content; // never null
    Kiln::DateTime StartTimeUtc;
    Kiln::DateTime EndTimeUtc; // the last instant of the campaign

    // Whether an offer can run the campaign now. EndTimeUtc itself is already too late.
    bool IsOn(Kiln::DateTime now) const { return StartTimeUtc <= now && now < EndTimeUtc; }

    // The content, cast to the class that this type of campaign has.
    template <class T> const T& As() const { return dynamic_cast<const T&>(*Content); }
};

} // namespace Quorvel::Tillwick
