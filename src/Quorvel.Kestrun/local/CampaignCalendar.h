#pragma once

#include "Quorvel.Kestrun/api/ConfigRecords.h"

#include <string>

namespace Quorvel::Kestrun::Local {

// The campaigns of the server inside the game, from a file that may be changed at any time. They have the
// form that the game receives, with one addition: "every" repeats a campaign after this many days, for ever.
//
//     {"campaignId": "gems", "frameworkId": "gemOffer", "every": 14, "data": {...},
//      "startAt": "2026-01-10T08:00:00Z", "endAt": "2026-01-13T20:00:00Z"}
//
// Each repetition has its own id, such as gems-2026-01-24, because players get the gem offer or coupon of an
// id only once.
class CampaignCalendar {
public:
    // If this file is missing, the one shipped with the game is used. While this file is invalid, the log
    // says why, and its last valid content is used.
    explicit CampaignCalendar(std::string file) : _file(std::move(file)) {}

    // Returns all campaigns that overlap this month (UTC), even past and future ones, so that the list rarely
    // changes: a change disturbs a farm in play. If the signature matches, returns only ContentUnchanged.
    EventsResponse Answer(Kiln::DateTime now, const std::string& knownSignature) const;

private:
    Kiln::Json ReadEntries() const;
    std::vector<EventData> ReadMonth(Kiln::DateTime now) const;

    std::string _file;
};

} // namespace Quorvel::Kestrun::Local
