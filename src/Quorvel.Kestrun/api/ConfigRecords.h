#pragma once

#include "Kiln/base/DateTime.h"
#include "Kiln/json/Json.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace Kiln {
template <class T> class JsonTable;
}

// Campaigns as the backend sends them.
namespace Quorvel::Kestrun {

enum class RecurrenceType { None, Daily, Weekly, Minutely };
enum class DayOfWeek { Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday };

struct RecurrenceData {
    Kestrun::RecurrenceType RecurrenceType = Kestrun::RecurrenceType::None;
    std::vector<DayOfWeek> RecurrenceDays;
    std::int32_t RecurrenceOccurrenceCount = 0;
    std::string ParentCampaignId;

    static const Kiln::JsonTable<RecurrenceData>& JsonFields();
};

struct EventData {
    std::string CampaignName;
    std::string CampaignId;
    std::optional<Kestrun::RecurrenceData> RecurrenceData;
    std::string ContentInstanceId;
    std::string Type; // the kind of campaign, such as "gemOffer"
    Kiln::Json Data;
    Kiln::DateTime StartAt;
    Kiln::DateTime EndAt;

    static const Kiln::JsonTable<EventData>& JsonFields();
};

// The campaigns that the backend has chosen for the player. A missing list isn't the same as an empty one.
struct EventsResponse {
    int ResponseStatus = 0;
    bool ContentUnchanged = false; // the caller already has these campaigns
    std::string ContentSignature;
    std::string CampaignSelectionSignature;
    std::optional<std::vector<EventData>> ActiveEvents;
    std::optional<std::vector<EventData>> UpcomingEvents;
    std::vector<std::string> AbVariants;
    std::int64_t SnapshotId = 0;
    std::optional<std::vector<std::string>> SegmentIds;

    // Returns the active and upcoming campaigns, or nothing if both lists are missing, as after an error.
    std::optional<std::vector<EventData>> AllEvents() const;

    static const Kiln::JsonTable<EventsResponse>& JsonFields();
};

struct ConfigurationResponse {
    int ResponseStatus = 0;
    std::vector<std::string> EnvironmentList;
};

} // namespace Quorvel::Kestrun
