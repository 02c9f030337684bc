#include "Quorvel.Kestrun/api/DashboardRecords.h"

#include "Kiln/json/JsonTable.h"

namespace Quorvel::Kestrun {

using Kiln::JsonTable;

const JsonTable<KestrunCampaignTimestampJson>& KestrunCampaignTimestampJson::JsonFields() {
    static const auto table = JsonTable<KestrunCampaignTimestampJson>()
                                  .Field("time", &KestrunCampaignTimestampJson::Time)
                                  .Field("byUser", &KestrunCampaignTimestampJson::CreatedBy);
    return table;
}

const JsonTable<KestrunCampaignRecurrenceInstanceJson>& KestrunCampaignRecurrenceInstanceJson::JsonFields() {
    static const auto table = JsonTable<KestrunCampaignRecurrenceInstanceJson>()
                                  .Field("id", &KestrunCampaignRecurrenceInstanceJson::Id)
                                  .Field("startTime", &KestrunCampaignRecurrenceInstanceJson::StartTime)
                                  .Field("endTime", &KestrunCampaignRecurrenceInstanceJson::EndTime);
    return table;
}

const JsonTable<KestrunCampaignPublicationSummaryJson>& KestrunCampaignPublicationSummaryJson::JsonFields() {
    static const auto table =
        JsonTable<KestrunCampaignPublicationSummaryJson>()
            .Field("id", &KestrunCampaignPublicationSummaryJson::Id)
            .Field("versionNumber", &KestrunCampaignPublicationSummaryJson::VersionNumber)
            .Field("environmentId", &KestrunCampaignPublicationSummaryJson::EnvironmentId)
            .Field("isStatic", &KestrunCampaignPublicationSummaryJson::IsStatic)
            .Field("startAt", &KestrunCampaignPublicationSummaryJson::StartAt)
            .Field("endAt", &KestrunCampaignPublicationSummaryJson::EndAt)
            .Field("published", &KestrunCampaignPublicationSummaryJson::Published)
            .Field("approvalStatus", &KestrunCampaignPublicationSummaryJson::ApprovalStatus)
            .Field("approvedBy", &KestrunCampaignPublicationSummaryJson::ApprovedBy)
            .Field("approvedAt", &KestrunCampaignPublicationSummaryJson::ApprovedAt)
            .Field("promotedFromPublicationId",
                   &KestrunCampaignPublicationSummaryJson::PromotedFromPublicationId)
            .Field("recurrenceType", &KestrunCampaignPublicationSummaryJson::RecurrenceType)
            .Field("recurrenceDays", &KestrunCampaignPublicationSummaryJson::RecurrenceDays)
            .Field("recurrenceOccurrenceCount",
                   &KestrunCampaignPublicationSummaryJson::RecurrenceOccurrenceCount)
            .Field("recurrenceInstances", &KestrunCampaignPublicationSummaryJson::RecurrenceInstances);
    return table;
}

const JsonTable<KestrunCampaignContentResponseJson>& KestrunCampaignContentResponseJson::JsonFields() {
    static const auto table =
        JsonTable<KestrunCampaignContentResponseJson>()
            .Field("name", &KestrunCampaignContentResponseJson::Name)
            .Field("frameworkId", &KestrunCampaignContentResponseJson::FrameworkId)
            .Field("isServerOnly", &KestrunCampaignContentResponseJson::IsServerOnly)
            .Field("contentInstanceId", &KestrunCampaignContentResponseJson::ContentInstanceId)
            .Field("data", &KestrunCampaignContentResponseJson::Data);
    return table;
}

const JsonTable<KestrunCampaignVariantDetailJson>& KestrunCampaignVariantDetailJson::JsonFields() {
    static const auto table = JsonTable<KestrunCampaignVariantDetailJson>()
                                  .Field("name", &KestrunCampaignVariantDetailJson::Name)
                                  .Field("percentage", &KestrunCampaignVariantDetailJson::Percentage)
                                  .Field("description", &KestrunCampaignVariantDetailJson::Description)
                                  .Field("contents", &KestrunCampaignVariantDetailJson::Contents);
    return table;
}

const JsonTable<KestrunCampaignVersionListItemJson>& KestrunCampaignVersionListItemJson::JsonFields() {
    static const auto table = JsonTable<KestrunCampaignVersionListItemJson>()
                                  .Field("campaignId", &KestrunCampaignVersionListItemJson::CampaignId)
                                  .Field("versionNumber", &KestrunCampaignVersionListItemJson::VersionNumber)
                                  .Field("name", &KestrunCampaignVersionListItemJson::Name)
                                  .Field("description", &KestrunCampaignVersionListItemJson::Description)
                                  .Field("segmentIds", &KestrunCampaignVersionListItemJson::SegmentIds)
                                  .Field("variants", &KestrunCampaignVersionListItemJson::Variants)
                                  .Field("publications", &KestrunCampaignVersionListItemJson::Publications);
    return table;
}

const JsonTable<KestrunCampaignJson>& KestrunCampaignJson::JsonFields() {
    static const auto table = JsonTable<KestrunCampaignJson>()
                                  .Field("id", &KestrunCampaignJson::Id)
                                  .Field("name", &KestrunCampaignJson::Name)
                                  .Field("description", &KestrunCampaignJson::Description)
                                  .Field("versionCount", &KestrunCampaignJson::VersionCount)
                                  .Field("createdAt", &KestrunCampaignJson::CreatedAt)
                                  .Field("versions", &KestrunCampaignJson::Versions)
                                  .Field("environments", &KestrunCampaignJson::Environments)
                                  .Field("frameworks", &KestrunCampaignJson::Frameworks)
                                  .Field("overrides", &KestrunCampaignJson::Overrides);
    return table;
}

const JsonTable<ListCampaignsResponse>& ListCampaignsResponse::JsonFields() {
    static const auto table =
        JsonTable<ListCampaignsResponse>().Field("items", &ListCampaignsResponse::Campaigns);
    return table;
}

const JsonTable<KestrunContentJson>& KestrunContentJson::JsonFields() {
    static const auto table = JsonTable<KestrunContentJson>()
                                  .Field("id", &KestrunContentJson::Id)
                                  .Field("isServerOnly", &KestrunContentJson::IsServerOnly)
                                  .Field("contentInstanceId", &KestrunContentJson::ContentInstanceId)
                                  .Field("name", &KestrunContentJson::Name)
                                  .Field("frameworkId", &KestrunContentJson::FrameworkId)
                                  .Field("data", &KestrunContentJson::Data);
    return table;
}

const JsonTable<KestrunVariantJson>& KestrunVariantJson::JsonFields() {
    static const auto table = JsonTable<KestrunVariantJson>()
                                  .Field("id", &KestrunVariantJson::Id)
                                  .Field("percentage", &KestrunVariantJson::Percentage)
                                  .Field("contents", &KestrunVariantJson::Contents);
    return table;
}

const JsonTable<KestrunEnvironmentJson>& KestrunEnvironmentJson::JsonFields() {
    static const auto table = JsonTable<KestrunEnvironmentJson>()
                                  .Field("environmentId", &KestrunEnvironmentJson::Id)
                                  .Field("state", &KestrunEnvironmentJson::State);
    return table;
}

} // namespace Quorvel::Kestrun
