/*
 * Checks how the API classes turn the backend's answers into results. A call returns a task,
 * Answer completes the newest request, and only then is the task read, so calls and answers must
 * alternate. An error status comes back as an ordinary result with whatever the body offers. A
 * task fails when a successful answer cannot be read or when nobody is logged in.
 */
#include "Quorvel.Kestrun/RestTest.h"
#include "Quorvel.Kestrun/api/AnalyticsApi.h"
#include "Quorvel.Kestrun/api/AuthApi.h"
#include "Quorvel.Kestrun/api/CloudSaveApi.h"
#include "Quorvel.Kestrun/api/ConfigApi.h"
#include "Quorvel.Kestrun/api/ExternalLoginApi.h"
#include "Quorvel.Kestrun/api/TimeApi.h"
#include "Quorvel.Kestrun/api/community/SurveyApi.h"

namespace Quorvel::Kestrun {

class ApiAnswersTest : public RestTest {
protected:
    // Takes the plain service, because registering and logging in must work before there is a
    // session. The other classes take the one that asks for the session.
    AuthApi auth{service};
    CloudSaveApi cloudSave{sessionService};
    ConfigApi config{sessionService};
    ExternalLoginApi externalLogin{sessionService};
    SurveyApi survey{sessionService};
    TimeApi timeApi{sessionService};
    AnalyticsApi analytics{sessionService};
};

TEST_F(ApiAnswersTest, AnErrorStatusIsReturnedNotThrown) {
    const auto login = auth.Login("id", "prod", "D", {}, "");
    // A token that comes with an error status must not reach the result.
    Answer({.status = 410, .body = R"({"jwt": "no"})"});
    EXPECT_EQ(login.Get().ResponseStatus, 410);
    EXPECT_EQ(login.Get().Token, "");

    const auto conflict = cloudSave.Save("{}", "D", false, "");
    // The body of a 409 is read, since the player needs the stored data. The unknown key must do
    // no harm.
    Answer(
        {.status = 409,
         .body = R"({"conflict": true, "data": "old", "timestamp": "2030-03-01T12:00:00Z", "new key": 1})"});
    EXPECT_TRUE(conflict.Get().IsConflict);
    EXPECT_EQ(conflict.Get().Data, "old");
    // Integer division cuts the test clock's time down to midnight, and half a day more makes
    // noon. This matches the timestamp only while the test clock stands on 1 March 2030.
    EXPECT_EQ(conflict.Get().Time.Ticks(),
              time.UtcTicks() / Kiln::ticksPerDay * Kiln::ticksPerDay + Kiln::ticksPerDay / 2);
    const auto unreadable = cloudSave.Load("D");
    // With an error status an unreadable body is tolerated. With status 200 the same body makes a
    // login fail, as a later test shows.
    Answer({.status = 409, .body = "<html>"});
    EXPECT_EQ(unreadable.Get().ResponseStatus, 409);

    const auto link = externalLogin.LinkPlayFab("P");
    Answer({.status = 409});
    EXPECT_EQ(link.Get(), 409);
    const auto otherPlayer = externalLogin.LoginApple("A", "T");
    Answer({.status = 301, .body = R"({"playerId": "other"})"});
    EXPECT_EQ(otherPlayer.Get().PlayerId, "other");

    const auto noSurvey = survey.GetSurvey();
    // The body is used in spite of the 404, and a null link is accepted.
    Answer({.status = 404, .body = R"({"survey_id": "S", "survey_link": null})"});
    EXPECT_EQ(noSurvey.Get().SurveyId, "S");
    EXPECT_EQ(noSurvey.Get().ResponseStatus, 404);
    const auto sent = analytics.SendAnalyticsBatchRequest({});
    Answer({.status = 401, .body = "who?"});
    // The text is made of the status's name in brackets and the body.
    EXPECT_EQ(sent.Get().Response, "(Unauthorized): who?");
}

TEST_F(ApiAnswersTest, BringCampaigns) {
    // Returns the finished result, so that a case with its answer fits in one expression.
    const auto get = [this](Kiln::HttpResponse answer) {
        const auto task = config.GetCampaigns("old");
        Answer(std::move(answer));
        return task.Get();
    };
    const auto full = get({.status = 200, .body = R"({
        "contentSignature": "C", "snapshotId": 9000000000, "segmentIds": [],
        "active": [{"_id": "N", "campaignId": "I", "frameworkId": "gemOffer", "data": {"gems": 10.0},
                    "startAt": "2030-03-01T12:00:00Z", "endAt": "2030-03-02T12:00:00Z",
                    "recurrenceData": {"recurrenceType": "Weekly", "recurrenceDays": [1, 3]}}]})"});
    // The signature given to GetCampaigns travels in a header. The index ties this check to the
    // order of the headers.
    EXPECT_EQ(transport.sent.back().request.headers[1],
              std::pair(std::string("ContentSignature"), std::string("old")));
    // Too large for 32 bits, so the id must be held in a wider type.
    EXPECT_EQ(full.SnapshotId, 9'000'000'000);
    // An empty list and a missing one stay distinct: segmentIds is [] in the answer, while
    // upcoming events are not mentioned.
    EXPECT_TRUE(full.SegmentIds && full.SegmentIds->empty());
    EXPECT_FALSE(full.UpcomingEvents);
    const EventData& campaign = full.ActiveEvents->at(0);
    EXPECT_EQ(campaign.Type, "gemOffer");
    // The campaign's data keeps its form, so 10.0 does not become 10.
    EXPECT_EQ(campaign.Data.Print(), R"({"gems":10.0})");
    EXPECT_EQ(campaign.EndAt - campaign.StartAt, Kiln::TimeSpan::FromDays(1));
    EXPECT_EQ(campaign.RecurrenceData->RecurrenceType, RecurrenceType::Weekly);
    // The numbers count from Monday as 1, so 3 is Wednesday.
    EXPECT_EQ(campaign.RecurrenceData->RecurrenceDays,
              (std::vector{DayOfWeek::Monday, DayOfWeek::Wednesday}));

    // Three answers without campaigns differ: "null" means unchanged, an empty body with status
    // 200 is reported as 500, and 204 stays 204.
    EXPECT_TRUE(get({.status = 200, .body = "null"}).ContentUnchanged);
    EXPECT_EQ(get({.status = 200, .body = ""}).ResponseStatus, 500);
    EXPECT_EQ(get({.status = 204}).ResponseStatus, 204);
    const auto refresh = config.RefreshCampaigns({}, "");
    Answer({.status = 200, .body = "null"});
    // The same "null" does not mean unchanged after a refresh.
    EXPECT_FALSE(refresh.Get().ContentUnchanged);
    const auto environments = config.GetEnvironments();
    Answer({.status = 200, .body = R"(["prod", "dev"])"});
    EXPECT_EQ(environments.Get().EnvironmentList, (std::vector<std::string>{"prod", "dev"}));
}

TEST_F(ApiAnswersTest, FailWhenTheyCannotBeRead) {
    const auto login = auth.Login("id", "prod", "D", {}, "");
    Answer({.status = 200, .body = "<html>"});
    EXPECT_TRUE(login.HasFailed());
    EXPECT_NE(logged.find("Exception caught at login: "), std::string::npos);
    const auto now = timeApi.GetTimeNow();
    // Valid JSON, but not a time, so the conversion fails and not the parsing.
    Answer({.status = 200, .body = R"("noon")"});
    EXPECT_TRUE(now.HasFailed());
    isLoggedIn = false;
    const auto save = cloudSave.Save("{}", "D", false, "");
    // No request is sent without a login, so there is nothing to answer, and playing is enough for
    // the task to fail.
    Play(0.1);
    EXPECT_TRUE(save.HasFailed());
    EXPECT_NE(logged.find("Exception caught at Save: Can't make request"), std::string::npos);
}

} // namespace Quorvel::Kestrun
