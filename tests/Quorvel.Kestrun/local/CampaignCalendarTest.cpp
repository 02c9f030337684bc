#include "Quorvel.Kestrun/local/CampaignCalendar.h"

#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"
#include "Kiln/base/TemporaryFolder.h"

#include <gmock/gmock.h>

namespace Quorvel::Kestrun::Local {

class CampaignCalendarTest : public testing::Test {
protected:
    void Write(const std::string& campaigns) const { Kiln::WriteFileWhole(file, campaigns); }
    static Kiln::DateTime On(int month, int day) { return {2026, month, day, Kiln::DateTimeKind::Utc}; }
    // "gems-2026-01-10 2026-01-10 to 2026-01-13"
    std::vector<std::string> Campaigns(Kiln::DateTime now) const {
        std::vector<std::string> texts;
        const auto campaigns = calendar.Answer(now, "").AllEvents();
        for (const auto& campaign : *campaigns)
            texts.push_back(campaign.CampaignId + " " + campaign.StartAt.ToString("yyyy-MM-dd") + " to " +
                            campaign.EndAt.ToString("yyyy-MM-dd"));
        return texts;
    }

    const Kiln::TemporaryFolder folder;
    const std::string file = folder.Path() + "/campaigns.json";
    const CampaignCalendar calendar{file};
};

TEST_F(CampaignCalendarTest, ListsAllCampaignsThatTouchTheMonth) {
    const Kiln::LogSink log;
    EXPECT_TRUE(Campaigns(On(1, 1)).empty());
    Write(
        R"([{"campaignId": "gems", "startAt": "2026-01-10T08:00:00Z", "endAt": "2026-01-13T20:00:00Z", "every": 14},
              {"campaignId": "never", "startAt": "2026-01-10T08:00:00Z", "endAt": "2026-01-13T20:00:00Z", "every": 0},
              {"campaignId": "endless", "startAt": "2026-01-10T08:00:00Z"},
              {"campaignId": "once", "startAt": "2026-01-31T23:00:00Z", "endAt": "2026-02-01T00:00:00Z"},
              {"campaignId": "later", "startAt": "2026-03-01T00:00:00Z", "endAt": "2026-03-02T00:00:00Z"}])");
    using testing::ElementsAre;
    const std::string once = "once 2026-01-31 to 2026-02-01";
    EXPECT_THAT(Campaigns(On(1, 20)), ElementsAre("gems-2026-01-10 2026-01-10 to 2026-01-13",
                                                  "gems-2026-01-24 2026-01-24 to 2026-01-27", once));
    EXPECT_THAT(Campaigns(On(2, 28)), ElementsAre("gems-2026-02-07 2026-02-07 to 2026-02-10",
                                                  "gems-2026-02-21 2026-02-21 to 2026-02-24", once));
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Exception, "\"every\" isn't a number of days"));
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Exception, "ends before it begins"));
}

TEST_F(CampaignCalendarTest, AMistakeInTheFileChangesNothingAndIsReported) {
    const Kiln::LogSink log;
    const std::string campaign =
        R"({"campaignId": "gems", "startAt": "2026-01-10T08:00:00Z", "endAt": "2026-01-13T20:00:00Z"})";
    Write("[" + campaign + "]");
    const auto before = Campaigns(On(1, 1));
    EXPECT_EQ(before.size(), 1U);
    for (const auto& [mistake, report] : {std::pair(campaign + "\n" + campaign, "in line 2 at character 1"),
                                          {campaign, "It isn't a list of campaigns"}}) {
        Write(mistake);
        EXPECT_EQ(CampaignCalendar(file).Answer(On(1, 1), "").AllEvents()->size(), 1U); // as after a restart
        EXPECT_EQ(Campaigns(On(1, 1)), before);
        EXPECT_TRUE(log.Has(Kiln::LogLevel::Exception, report)) << report;
    }
}

TEST_F(CampaignCalendarTest, ReportsNewContentOnlyWhenCampaignsChange) {
    const std::string weekend = R"([{"campaignId": "gems", "startAt": "2026-01-10T08:00:00Z",
                                     "endAt": "2026-01-13T20:00:00Z"}])";
    Write(weekend);
    const auto signature = calendar.Answer(On(1, 1), "").ContentSignature;
    EXPECT_EQ(calendar.Answer(On(1, 1), "").UpcomingEvents->size(), 1);
    for (const int day : {1, 11, 31}) // before it, while it runs, and after it
        EXPECT_TRUE(calendar.Answer(On(1, day), signature).ContentUnchanged) << day;
    EXPECT_FALSE(calendar.Answer(On(2, 1), signature).ContentUnchanged);
    Write("[]");
    EXPECT_FALSE(calendar.Answer(On(1, 11), signature).ContentUnchanged);
}

} // namespace Quorvel::Kestrun::Local
