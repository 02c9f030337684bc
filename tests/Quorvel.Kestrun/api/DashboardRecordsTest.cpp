#include "Quorvel.Kestrun/api/DashboardRecords.h"

#include "Kiln/json/JsonTable.h"

#include <gtest/gtest.h>

namespace Quorvel::Kestrun {

TEST(DashboardRecords, CampaignsSurviveReadingAndWriting) {
    const auto text = Kiln::Json::Parse(R"({"items": [{
        "id": "C", "name": "Eggs", "description": "", "versionCount": 1,
        "createdAt": {"time": "2030-03-01T12:00:00.0000000Z", "byUser": "Ann"},
        "versions": [{
            "campaignId": "C", "versionNumber": 1, "name": "", "description": "", "segmentIds": ["all"],
            "variants": [{"name": "A", "percentage": 50, "description": "", "contents": [
                {"name": "", "frameworkId": "gemOffer", "isServerOnly": true, "contentInstanceId": "I",
                 "data": {"gems": 10.0, "bonus": {"more": [1]}}}]}],
            "publications": [{
                "id": "P", "versionNumber": 1, "environmentId": "prod", "isStatic": false,
                "startAt": "2030-03-01T12:00:00.0000000Z", "endAt": "2030-03-02T12:00:00.0000000Z",
                "published": true, "approvalStatus": "", "approvedBy": "", "approvedAt": null,
                "promotedFromPublicationId": "", "recurrenceType": 2, "recurrenceDays": [1, 3],
                "recurrenceOccurrenceCount": 4, "recurrenceInstances": [
                    {"id": "R", "startTime": "2030-03-01T12:00:00.0000000Z",
                     "endTime": "2030-03-01T13:00:00.0000000Z"}]}]}],
        "environments": ["prod"], "frameworks": [], "overrides": []}]})");
    EXPECT_EQ(Kiln::ToJson(Kiln::FromJson<ListCampaignsResponse>(text)).Print(), text.Print());
}

} // namespace Quorvel::Kestrun
