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

// Campaigns as the backend's dashboard shows them to their authors: with versions, variants, contents and
// schedules. Players get the form in ConfigRecords.h.
namespace Quorvel::Kestrun {

struct KestrunCampaignTimestampJson {
    Kiln::DateTime Time;
    std::string CreatedBy;

    static const Kiln::JsonTable<KestrunCampaignTimestampJson>& JsonFields();
};

struct KestrunCampaignRecurrenceInstanceJson {
    std::string Id;
    Kiln::DateTime StartTime;
    Kiln::DateTime EndTime;

    static const Kiln::JsonTable<KestrunCampaignRecurrenceInstanceJson>& JsonFields();
};

struct KestrunCampaignPublicationSummaryJson {
    std::string Id;
    std::int32_t VersionNumber = 0;
    std::string EnvironmentId;
    bool IsStatic = false;
    Kiln::DateTime StartAt;
    Kiln::DateTime EndAt;
    bool Published = false;
    std::string ApprovalStatus;
    std::string ApprovedBy;
    std::optional<Kiln::DateTime> ApprovedAt;
    std::string PromotedFromPublicationId;
    std::int32_t RecurrenceType = 0;
    std::vector<std::int32_t> RecurrenceDays;
    std::int32_t RecurrenceOccurrenceCount = 0;
    std::vector<KestrunCampaignRecurrenceInstanceJson> RecurrenceInstances;

    static const Kiln::JsonTable<KestrunCampaignPublicationSummaryJson>& JsonFields();
};

struct KestrunCampaignContentResponseJson {
    std::string Name;
    std::string FrameworkId;
    bool IsServerOnly = false;
    std::string ContentInstanceId;
    Kiln::Json Data;

    static const Kiln::JsonTable<KestrunCampaignContentResponseJson>& JsonFields();
};

struct KestrunCampaignVariantDetailJson {
    std::string Name;
    std::int32_t Percentage = 0;
    std::string Description;
    std::vector<KestrunCampaignContentResponseJson> Contents;

    static const Kiln::JsonTable<KestrunCampaignVariantDetailJson>& JsonFields();
};

struct KestrunCampaignVersionListItemJson {
    std::string CampaignId;
    std::int32_t VersionNumber = 0;
    std::string Name;
    std::string Description;
    std::vector<std::string> SegmentIds;
    std::vector<KestrunCampaignVariantDetailJson> Variants;
    std::vector<KestrunCampaignPublicationSummaryJson> Publications;

    static const Kiln::JsonTable<KestrunCampaignVersionListItemJson>& JsonFields();
};

struct KestrunCampaignJson {
    std::string Id;
    std::string Name;
    std::string Description;
    std::int32_t VersionCount = 0;
    KestrunCampaignTimestampJson CreatedAt;
    std::vector<KestrunCampaignVersionListItemJson> Versions;
    std::vector<std::string> Environments;
    std::vector<std::string> Frameworks;
    std::vector<std::string> Overrides;

    static const Kiln::JsonTable<KestrunCampaignJson>& JsonFields();
};

struct ListCampaignsResponse {
    std::vector<KestrunCampaignJson> Campaigns;

    static const Kiln::JsonTable<ListCampaignsResponse>& JsonFields();
};

// The content of a campaign, or a template for one.
struct KestrunContentJson {
    std::string Id;
    bool IsServerOnly = false;
    std::string ContentInstanceId;
    std::string Name;
    std::string FrameworkId;
    Kiln::Json Data;

    static const Kiln::JsonTable<KestrunContentJson>& JsonFields();
};
using KestrunTemplateJson = KestrunContentJson;

struct KestrunVariantJson {
    std::string Id;
    std::int32_t Percentage = 0;
    std::vector<KestrunTemplateJson> Contents;

    static const Kiln::JsonTable<KestrunVariantJson>& JsonFields();
};

struct KestrunEnvironmentJson {
    std::string Id;
    std::string State;

    static const Kiln::JsonTable<KestrunEnvironmentJson>& JsonFields();
};

} // namespace Quorvel::Kestrun
