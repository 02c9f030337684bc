#include "Quorvel.Kestrun/api/ConfigRecords.h"

#include "Kiln/json/JsonTable.h"

namespace Quorvel::Kestrun {

using Kiln::JsonTable;

const JsonTable<RecurrenceData>& RecurrenceData::JsonFields() {
    static const auto table =
        JsonTable<RecurrenceData>()
            .Field("recurrenceType", &RecurrenceData::RecurrenceType)
            .Field("recurrenceDays", &RecurrenceData::RecurrenceDays)
            .Field("recurrenceOccurrenceCount", &RecurrenceData::RecurrenceOccurrenceCount)
            .Field("parentCampaignId", &RecurrenceData::ParentCampaignId);
    return table;
}

const JsonTable<EventData>& EventData::JsonFields() {
    static const auto table = JsonTable<EventData>()
                                  .Field("_id", &EventData::CampaignName)
                                  .Field("campaignId", &EventData::CampaignId)
                                  .Field("recurrenceData", &EventData::RecurrenceData)
                                  .Field("contentInstanceId", &EventData::ContentInstanceId)
                                  .Field("frameworkId", &EventData::Type)
                                  .Field("data", &EventData::Data)
                                  .Field("startAt", &EventData::StartAt)
                                  .Field("endAt", &EventData::EndAt);
    return table;
}

std::optional<std::vector<EventData>> EventsResponse::AllEvents() const {
    if (!ActiveEvents && !UpcomingEvents) return std::nullopt;
    std::vector<EventData> events = ActiveEvents.value_or(std::vector<EventData>());
    if (UpcomingEvents) events.insert(events.end(), UpcomingEvents->begin(), UpcomingEvents->end());
    return events;
}

const JsonTable<EventsResponse>& EventsResponse::JsonFields() {
    static const auto table =
        JsonTable<EventsResponse>()
            .Field("contentUnchanged", &EventsResponse::ContentUnchanged)
            .Field("contentSignature", &EventsResponse::ContentSignature)
            .Field("campaignSelectionSignature", &EventsResponse::CampaignSelectionSignature)
            .Field("active", &EventsResponse::ActiveEvents)
            .Field("upcoming", &EventsResponse::UpcomingEvents)
            .Field("abVariants", &EventsResponse::AbVariants)
            .Field("snapshotId", &EventsResponse::SnapshotId)
            .Field("segmentIds", &EventsResponse::SegmentIds);
    return table;
}

} // namespace Quorvel::Kestrun
