#pragma once

#include "Quorvel.Kestrun/api/ConfigRecords.h"

#include <string>

namespace Quorvel::Kestrun::Local {

// The campaigns that the server inside the game runs, from a file that may be changed at any time. It lists
// them as the game gets them, with one word more: "every" repeats a campaign after so many days, for ever.
//
//     {"campaignId": "gems", "frameworkId": "gemOffer", "every": 14, "data": {...},
//      "startAt": "2026-01-10T08:00:00Z", "endAt": "2026-01-13T20:00:00Z"}
//
// Each time has an id of its own, such as gems-2026-01-24, as players get a gem offer or a coupon only once.
class CampaignCalendar {
public:
    // Where there is no such file, the one that comes with the game counts. While it can't be read, the log
    // says why, and what it said last goes on.
    explicit CampaignCalendar(std::string file) : _file(std::move(file)) {}

    // All that touches this month (UTC), whether it is over or still to come: each new answer disturbs a farm
    // in play. Whoever has it already, by its signature, is told so.
    EventsResponse Answer(Kiln::DateTime now, const std::string& knownSignature) const;

private:
    Kiln::Json ReadEntries() const;
    std::vector<EventData> ReadMonth(Kiln::DateTime now) const;

    std::string _file;
};

} // namespace Quorvel::Kestrun::Local
