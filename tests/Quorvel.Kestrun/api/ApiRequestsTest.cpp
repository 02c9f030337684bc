/*
 * Checks the requests that the API classes send: method, path, version and body. A table pairs
 * calls with the text expected from NewestRequest, and a loop makes the calls in order and
 * compares. Nothing is answered, since only the outgoing side matters here, so the returned tasks
 * are dropped. The headers are checked at the end through positions in transport.sent, which makes
 * the order of the table matter.
 */
#include "Quorvel.Kestrun/RestTest.h"
#include "Quorvel.Kestrun/api/AnalyticsApi.h"
#include "Quorvel.Kestrun/api/AuthApi.h"
#include "Quorvel.Kestrun/api/CloudSaveApi.h"
#include "Quorvel.Kestrun/api/ConfigApi.h"
#include "Quorvel.Kestrun/api/DataDeletionApi.h"
#include "Quorvel.Kestrun/api/ExternalLoginApi.h"
#include "Quorvel.Kestrun/api/TimeApi.h"
#include "Quorvel.Kestrun/api/community/SurveyApi.h"

#include <functional>

namespace Quorvel::Kestrun {

class ApiRequestsTest : public RestTest {
protected:
    // As in real use, only AuthApi works without a session. The others put the player id
    // "private-id" of the fixture into some of their paths.
    AuthApi auth{service};
    CloudSaveApi cloudSave{sessionService};
    ConfigApi config{sessionService};
    ExternalLoginApi externalLogin{sessionService};
    DataDeletionApi dataDeletion{sessionService};
    SurveyApi survey{sessionService};
    TimeApi timeApi{sessionService};
    AnalyticsApi analytics{sessionService};
};

// Bodies are compared as text, so the order of the keys, the nulls and the missing spaces are part
// of what is expected.
TEST_F(ApiRequestsTest, AreWhatTheBackendExpects) {
    // One attribute with the single value 12. It appears as "level":{"values":[12]}, under
    // "segments" in a login and under "properties" in a refresh.
    const PlayerAttributes level = {{"level", {{12}}}};
    // The values are, in order, session, device, platform, environment, type, player, whether it
    // is a test user, and the message, as the batch request at the end of the table shows.
    const KestrunAnalyticsEvent event{"S",     "D", "Android", "prod",
                                      "login", "P", true,      Kiln::Json::Parse(R"({"a":1})")};
    // Functions, so that a request is made only when the loop reaches it. Ids are escaped in
    // paths: a/b becomes a%2Fb and a?b becomes a%3Fb. Register's blank last argument leaves no key
    // in the body, while saveId and locale are sent as null. A POST that ends in a space has a
    // body, but an empty one. The single analytics request takes its name and test user flag from
    // the arguments, "tap" and false, and not from the event, which has "login" and true. The
    // batch uses the event's own values.
    const std::pair<std::function<void()>, std::string> cases[] = {
        {[&] { (void)auth.Register("", "farm", "prod", "phone", "D", " "); },
         R"(POST /auth/register/?v=1 {"game":"farm","environment":"prod","deviceName":"phone","deviceID":"D"})"},
        {[&] { (void)auth.Login("a/b", "prod", "D", level, "I"); },
         R"(POST /auth/login/a%2Fb?v=1 {"environment":"prod","deviceID":"D","kilnInstallationID":"I",)"
         R"("segments":{"level":{"values":[12]}}})"},
        {[&] { (void)auth.LoginCorvanePlay("Bearer T", "prod", "D", {}); },
         R"(POST /auth/corvaneplay/login?v=1 {"environment":"prod","deviceID":"D","segments":{}})"},
        {[&] { (void)cloudSave.Save("{}", "D", true, "Quest"); },
         R"(POST /cloud-save/save?v=1 {"saveId":null,"resolveConflict":true,"data":"{}","deviceId":"D","reason":"Quest"})"},
        {[&] { (void)cloudSave.Load("D"); }, R"(POST /cloud-save/load?v=1 {"deviceId":"D"})"},
        {[&] { (void)cloudSave.Resolve("D"); }, R"(POST /cloud-save/resolve?v=1 {"deviceId":"D"})"},
        {[&] { (void)cloudSave.LoadFriendDataWithPublicId("a?b"); },
         "GET /cloud-save/load/friend-by-public-id/a%3Fb?v=1"},
        {[&] { (void)cloudSave.LoadFriendDataWithPlayFabId(""); }, "GET /cloud-save/load/friend/?v=1"},
        {[&] { (void)config.GetCampaigns(""); }, "GET /config/campaign/private-id?v=1"},
        {[&] { (void)config.RefreshCampaigns(level, "S"); },
         R"(POST /config/refresh/private-id?v=1 {"campaignSelectionSignature":"S",)"
         R"("properties":{"level":{"values":[12]}}})"},
        {[&] { (void)config.GetEnvironments(); }, "GET /config/environments/private-id?v=1"},
        {[&] { (void)externalLogin.LoginApple("A", "T"); },
         R"(POST /auth/social/login/apple/private-id?v=2 {"accountID":"A","accountToken":"T"})"},
        {[&] { (void)externalLogin.LogoutApple("A"); },
         R"(POST /auth/social/logout/apple/?v=1 {"accountID":"A"})"},
        {[&] { (void)externalLogin.LoginFacebook("F", "T", true); },
         R"(POST /auth/social/login/facebook/private-id?v=2 {"accountID":"F","accountToken":"T","limitedLogin":true})"},
        {[&] { (void)externalLogin.LogoutFacebook("F"); },
         R"(POST /auth/social/logout/facebook/?v=1 {"accountID":"F"})"},
        {[&] { (void)externalLogin.LoginCorvaneOAuth("T"); },
         R"(POST /auth/social/login/corvane/?v=1 {"authToken":"T"})"},
        {[&] { (void)externalLogin.LogoutCorvaneOAuth(7); },
         R"(POST /auth/social/logout/corvane/?v=1 {"accountID":7})"},
        {[&] { (void)externalLogin.LinkPlayFab("P"); }, "POST /auth/external/playfab/P?v=1 "},
        {[&] { (void)dataDeletion.GetStatus(); }, "GET /privacy/dsr/status?v=1"},
        {[&] { (void)dataDeletion.CreateDsr("a@b", std::nullopt); },
         R"(POST /privacy/dsr/create-request?v=1 {"email":"a@b","locale":null})"},
        {[&] { (void)dataDeletion.CancelDsr(); }, "POST /privacy/dsr/cancel-request?v=1 "},
        {[&] { (void)survey.GetSurvey(); }, "GET /survey/get?v=1"},
        {[&] { (void)timeApi.GetTimeNow(); }, "GET /time/now?v=1"},
        {[&] { (void)analytics.SendAnalyticsRequest("tap", false, event, std::nullopt); },
         R"(POST /analytics/events/?v=1 {"type":"tap","playerId":"P","sessionId":"S","deviceId":"D",)"
         R"("platform":"Android","environment":"prod","eventName":"tap","message":{"a":1},"metadata":null,)"
         R"("headers":{"playerTier":"regular","isTestUser":"False"}})"},
        {[&] { (void)analytics.SendAnalyticsBatchRequest({event}); },
         R"(POST /analytics/events/batch/?v=1 {"events":[{"sessionID":"S","deviceID":"D","platform":"Android",)"
         R"("environment":"prod","type":"login","playerID":"P","isTestUser":true,"message":{"a":1}}]})"},
    };
    for (const auto& [call, expected] : cases) {
        // No frame is played before the comparison, so the request must have been sent by the time
        // the call returns.
        call();
        EXPECT_EQ(NewestRequest(), expected);
    }
    // Position 2 is the third entry, LoginCorvanePlay, whose first argument goes into a header and
    // not into the body. A new entry before it would shift this position.
    EXPECT_EQ(transport.sent[2].request.headers[0].second, "Bearer T");
    // Position 0 is Register, which is called before the player has anything to identify himself
    // with.
    EXPECT_EQ(transport.sent[0].request.headers.size(), 1U); // no token
}

} // namespace Quorvel::Kestrun
