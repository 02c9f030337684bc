#include "Quorvel.Kestrun/RestTest.h"
#include "Quorvel.Kestrun/api/community/MailboxApi.h"
#include "Quorvel.Kestrun/api/community/MazeQuestApi.h"
#include "Quorvel.Kestrun/api/community/PromoCodeApi.h"
#include "Quorvel.Kestrun/api/community/TournamentApi.h"

#include <functional>

namespace Quorvel::Kestrun {

class LiveOpsApisTest : public RestTest {
protected:
    MailboxApi mailbox{sessionService};
    PromoCodeApi promoCodes{sessionService};
    TournamentApi tournaments{sessionService};
    MazeQuestApi mazes{sessionService};
};

TEST_F(LiveOpsApisTest, SendWhatTheBackendExpects) {
    const Kiln::DateTime noon(Kiln::DateTime(2030, 3, 1, Kiln::DateTimeKind::Utc) +
                              Kiln::TimeSpan::FromHours(12));
    const std::pair<std::function<void()>, std::string> cases[] = {
        {[&] { (void)mailbox.ListMessages("g", " "); }, "GET /mailbox/messages?game=g&v=1"},
        {[&] { (void)mailbox.GetMessage("m/1", "en"); }, "GET /mailbox/messages/m%2F1?locale=en&v=1"},
        {[&] { (void)mailbox.GetMessageAndMarkAsRead("1", ""); }, "PUT /mailbox/messages/1/read?v=1 "},
        {[&] { (void)mailbox.ClaimMessage("1"); }, "PUT /mailbox/messages/1/claim?v=1 "},
        {[&] { (void)promoCodes.RedeemPromoCode("EGG"); }, R"(POST /promocodes/redeem?v=1 {"code":"EGG"})"},
        {[&] { (void)tournaments.OptIn("T"); }, "POST /tournament/optin/private-id/T?v=1 "},
        {[&] { (void)tournaments.SendPlayerAction("T", "dig", {{"depth", 3}}); },
         R"(POST /tournament/action/private-id/T/dig?v=1 {"metadata":{"depth":3}})"},
        {[&] { (void)tournaments.GetActiveStatus("T"); }, "GET /tournament/status/private-id/T?v=1"},
        {[&] { (void)tournaments.HasUnclaimedRewards("T", "a/b"); },
         "GET /tournament/rewards/status/private-id/T/a%2Fb?v=1"},
        {[&] { (void)tournaments.ClaimRewards("T", "G"); },
         "GET /tournament/rewards/claim/private-id/T/G?v=1"},
        {[&] { (void)tournaments.GetLastTournamentInfo(); }, "GET /tournament/info/private-id?v=1"},
        {[&] { (void)mazes.OptIn("M"); }, "POST /tournament/mazequest/optin/private-id/M?v=1 "},
        {[&] { (void)mazes.SendPlayerAction("M", noon, "left"); },
         R"(POST /tournament/mazequest/action/private-id/M?v=1 {"action":"left","time":"2030-03-01T12:00:00Z"})"},
        {[&] { (void)mazes.SendPlayerAction("M", noon + Kiln::TimeSpan::FromSeconds(10.25), "left"); },
         R"(POST /tournament/mazequest/action/private-id/M?v=1 {"action":"left","time":"2030-03-01T12:00:10.25Z"})"},
        {[&] { (void)mazes.GetMazeQuestActiveStatus("M"); },
         "GET /tournament/mazequest/status/private-id/M?v=1"},
        {[&] { (void)mazes.GetMazeInfo("M"); }, "GET /tournament/mazequest/info/private-id/M?v=1"},
        {[&] { (void)mazes.ClaimMilestoneRewards("M", 3); },
         "GET /tournament/mazeQuest/rewards/milestone/private-id/M/3?v=1"},
        {[&] { (void)mazes.ClaimCompletionRewards("M"); },
         "GET /tournament/mazeQuest/rewards/completion/private-id/M?v=1"},
    };
    for (const auto& [call, expected] : cases) {
        call();
        EXPECT_EQ(NewestRequest(), expected);
    }
}

TEST_F(LiveOpsApisTest, ReadResponses) {
    const auto message = mailbox.GetMessage("1", "");
    Answer({.status = 200, .body = R"({"id": "1", "validFrom": "2030-03-01T12:00:00Z", "validUntil": null,
        "isClaimed": false, "content": {"jsonContent": {"gems": 5}}})"});
    EXPECT_TRUE(message.Get().ValidFrom && !message.Get().ValidUntil);
    EXPECT_EQ(message.Get().IsClaimed, false);
    EXPECT_EQ(message.Get().Content.JsonContent.Print(), R"({"gems":5})");

    const auto code = promoCodes.RedeemPromoCode("EGG");
    Answer({.status = 400, .body = R"({"resultType": 4, "success": false})"});
    EXPECT_EQ(code.Get().ResultType, PromoCodeValidationResultType::CodeExpired);
    EXPECT_EQ(code.Get().ResponseStatus, 400);

    const auto optIn = tournaments.OptIn("T");
    Answer({.status = 200,
            .body = R"({"players": {"division": 2, "players": [{"name": "Ann", "points": 9}]}})"});
    EXPECT_EQ(optIn.Get().PlayersData.PlayerDivision, 2);
    EXPECT_EQ(optIn.Get().PlayersData.Players.at(0).Points, 9);
    const auto missing = tournaments.OptIn("T");
    Answer({.status = 404, .body = R"({"players": {"division": 2}})"});
    EXPECT_EQ(missing.Get().PlayersData.PlayerDivision, 0);

    const auto maze = mazes.OptIn("M");
    Answer({.status = 200, .body = R"({"status": {"maze_idx": 1, "players": [{"player_id": "hidden"}]}})"});
    EXPECT_EQ(maze.Get().Data.CurrentMaze, 1);
    EXPECT_EQ(logged.find("hidden"), std::string::npos);
    const auto milestone = mazes.ClaimMilestoneRewards("M", 1);
    Answer({.status = 200});
    EXPECT_TRUE(milestone.HasFailed());
    const auto completion = mazes.ClaimCompletionRewards("M");
    Answer({.status = 200});
    EXPECT_EQ(completion.Get().ResponseStatus, 200);
}

} // namespace Quorvel::Kestrun
