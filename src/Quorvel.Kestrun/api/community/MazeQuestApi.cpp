#include "Quorvel.Kestrun/api/community/MazeQuestApi.h"

#include "Kiln/engine/Engine.h"
#include "Quorvel.Kestrun/rest/ApiOutcome.h"
#include "Quorvel.Kestrun/rest/SessionAwareApiService.h"

namespace Quorvel::Kestrun {

using Kiln::JsonTable;

namespace {

MazeQuestOptInResponse ReadOptIn(const APIResponse& answer) {
    LoggerService::Log("Maze quest opt in response: " + LogText::OfBody(answer.Response));
    return ReadBody<MazeQuestOptInResponse>(answer);
}

// Returns the time in UTC as ISO 8601, without zeros at the end of the fraction.
std::string TextOf(Kiln::DateTime time) {
    auto text = Kiln::Engine::Current().clock.ToUtc(time).ToString("yyyy-MM-dd'T'HH:mm:ss.fffffff");
    text.erase(text.find_last_not_of('0') + 1);
    if (text.ends_with('.')) text.pop_back();
    return text + "Z";
}

// Unlike ReadBody, fails for a response without a body.
ClaimRewardsResponse ReadRewards(const APIResponse& answer) {
    auto rewards = Kiln::FromJson<ClaimRewardsResponse>(Kiln::Json::Parse(answer.Response));
    rewards.ResponseStatus = answer.ResponseStatus;
    return rewards;
}

template <class Response>
Kiln::Task<Response> Read(Kiln::Task<APIResponse> call, const std::string& failureText,
                          Response (*read)(const APIResponse&) = ReadBody<Response>) {
    return ReadOutcome<Response>(std::move(call), "Exception on: " + failureText + ": ", read, StatusOnly,
                                 LoggerService::LogWarning);
}

} // namespace

const JsonTable<MazeQuestPlayer>& MazeQuestPlayer::JsonFields() {
    static const auto table = JsonTable<MazeQuestPlayer>()
                                  .Field("player_id", &MazeQuestPlayer::PlayerId)
                                  .Field("picture_id", &MazeQuestPlayer::PictureId);
    return table;
}

const JsonTable<MazeQuestStatus>& MazeQuestStatus::JsonFields() {
    static const auto table = JsonTable<MazeQuestStatus>()
                                  .Field("maze_idx", &MazeQuestStatus::CurrentMaze)
                                  .Field("node_idx", &MazeQuestStatus::CurrentNode)
                                  .Field("players", &MazeQuestStatus::Players);
    return table;
}

const JsonTable<MazeQuestOptInResponse>& MazeQuestOptInResponse::JsonFields() {
    static const auto table =
        JsonTable<MazeQuestOptInResponse>()
            .Field("status", &MazeQuestOptInResponse::Data)
            .Field("claimed_milestone_reward_levels", &MazeQuestOptInResponse::ClaimedMilestoneRewardLevels);
    return table;
}

const JsonTable<MazeQuestPlayerActionResponse>& MazeQuestPlayerActionResponse::JsonFields() {
    static const auto table = JsonTable<MazeQuestPlayerActionResponse>()
                                  .Field("status", &MazeQuestPlayerActionResponse::Data)
                                  .Field("cooldownUntil", &MazeQuestPlayerActionResponse::CooldownUntil);
    return table;
}

const JsonTable<MazeQuestActiveStatusResponse>& MazeQuestActiveStatusResponse::JsonFields() {
    static const auto table =
        JsonTable<MazeQuestActiveStatusResponse>().Field("status", &MazeQuestActiveStatusResponse::Data);
    return table;
}

const JsonTable<MazeQuestInfoResponse>& MazeQuestInfoResponse::JsonFields() {
    static const auto table =
        JsonTable<MazeQuestInfoResponse>().Field("maze_idx", &MazeQuestInfoResponse::MazeIndex);
    return table;
}

Kiln::Task<MazeQuestOptInResponse> MazeQuestApi::OptIn(std::string mazeQuestId) {
    const auto request = AboutPlayer<PostApiRequest>("/tournament/mazequest/optin/{0}/{1}", {mazeQuestId});
    return Read<MazeQuestOptInResponse>(_apiService.ExecuteRequest(request, ThreeAttempts),
                                        "OptIn Maze Quest Tournament request", ReadOptIn);
}

Kiln::Task<MazeQuestPlayerActionResponse>
MazeQuestApi::SendPlayerAction(std::string mazeQuestId, Kiln::DateTime time, std::string action) {
    const auto request = [=, utc = TextOf(time)](const std::string& playerId) {
        PostApiRequest post("/tournament/mazequest/action/{0}/{1}", {PrivateId(playerId), mazeQuestId});
        post.SetRequestBody({{"action", action}, {"time", utc}});
        return post;
    };
    return Read<MazeQuestPlayerActionResponse>(_apiService.ExecuteRequest(request, ThreeAttempts),
                                               "Send Player Maze Quest Action request");
}

Kiln::Task<MazeQuestActiveStatusResponse> MazeQuestApi::GetMazeQuestActiveStatus(std::string mazeQuestId) {
    const auto request = AboutPlayer<GetApiRequest>("/tournament/mazequest/status/{0}/{1}", {mazeQuestId});
    return Read<MazeQuestActiveStatusResponse>(_apiService.ExecuteRequest(request, ThreeAttempts),
                                               "Get Active Tournament Status request (Mazequest)");
}

Kiln::Task<MazeQuestInfoResponse> MazeQuestApi::GetMazeInfo(std::string mazeQuestId) {
    const auto request = AboutPlayer<GetApiRequest>("/tournament/mazequest/info/{0}/{1}", {mazeQuestId});
    return Read<MazeQuestInfoResponse>(_apiService.ExecuteRequest(request, ThreeAttempts),
                                       "Get Info request");
}

Kiln::Task<ClaimRewardsResponse> MazeQuestApi::ClaimMilestoneRewards(std::string tournamentId,
                                                                     std::int32_t levelIndex) {
    const auto request = AboutPlayer<GetApiRequest>("/tournament/mazeQuest/rewards/milestone/{0}/{1}/{2}",
                                                    {tournamentId, std::to_string(levelIndex)});
    return Read<ClaimRewardsResponse>(_apiService.ExecuteRequest(request, ThreeAttempts),
                                      "Maze Quest Milestone Rewards request", ReadRewards);
}

Kiln::Task<ClaimRewardsResponse> MazeQuestApi::ClaimCompletionRewards(std::string tournamentId) {
    const auto request =
        AboutPlayer<GetApiRequest>("/tournament/mazeQuest/rewards/completion/{0}/{1}", {tournamentId});
    return Read<ClaimRewardsResponse>(_apiService.ExecuteRequest(request, ThreeAttempts),
                                      "Maze Quest Completion Rewards request");
}

} // namespace Quorvel::Kestrun
