#include "Quorvel.Kestrun/api/community/TournamentApi.h"

#include "Quorvel.Kestrun/rest/ApiOutcome.h"
#include "Quorvel.Kestrun/rest/SessionAwareApiService.h"

namespace Quorvel::Kestrun {

using Kiln::JsonTable;

const JsonTable<Player>& Player::JsonFields() {
    static const auto table = JsonTable<Player>()
                                  .Field("name", &Player::Name)
                                  .Field("picture_id", &Player::PictureId)
                                  .Field("placement", &Player::Placement)
                                  .Field("points", &Player::Points);
    return table;
}

const JsonTable<PlayersData>& PlayersData::JsonFields() {
    static const auto table = JsonTable<PlayersData>()
                                  .Field("division", &PlayersData::PlayerDivision)
                                  .Field("players", &PlayersData::Players);
    return table;
}

const JsonTable<OptInResponse>& OptInResponse::JsonFields() {
    static const auto table = JsonTable<OptInResponse>()
                                  .Field("end_date", &OptInResponse::OptInEnds)
                                  .Field("players", &OptInResponse::PlayersData);
    return table;
}

const JsonTable<ActiveStatusResponse>& ActiveStatusResponse::JsonFields() {
    static const auto table = JsonTable<ActiveStatusResponse>()
                                  .Field("division", &ActiveStatusResponse::PlayerDivision)
                                  .Field("players", &ActiveStatusResponse::Players);
    return table;
}

const JsonTable<RewardData>& RewardData::JsonFields() {
    static const auto table = JsonTable<RewardData>()
                                  .Field("reward_amount", &RewardData::Amount)
                                  .Field("reward_id", &RewardData::RewardId)
                                  .Field("reward_delivery_location", &RewardData::RewardDeliveryLocation);
    return table;
}

const JsonTable<ClaimRewardsResponse>& ClaimRewardsResponse::JsonFields() {
    static const auto table =
        JsonTable<ClaimRewardsResponse>().Field("rewards", &ClaimRewardsResponse::Rewards);
    return table;
}

const JsonTable<PlayerLastTournamentInfoResponse>& PlayerLastTournamentInfoResponse::JsonFields() {
    static const auto table = JsonTable<PlayerLastTournamentInfoResponse>()
                                  .Field("tournamentId", &PlayerLastTournamentInfoResponse::TournamentId)
                                  .Field("endDate", &PlayerLastTournamentInfoResponse::ActiveTimeEnd);
    return table;
}

Kiln::Task<OptInResponse> TournamentApi::OptIn(std::string tournamentId) {
    const auto request = AboutPlayer<PostApiRequest>("/tournament/optin/{0}/{1}", {tournamentId});
    return ReadOutcome<OptInResponse>(_apiService.ExecuteRequest(request, ThreeAttempts),
                                      "Exception on: OptIn Tournament request: ");
}

Kiln::Task<PlayerActionResponse>
TournamentApi::SendPlayerAction(std::string tournamentId, std::string action,
                                const std::map<std::string, Kiln::Json>& metadata) {
    const auto request = [=](const std::string& playerId) {
        PostApiRequest post("/tournament/action/{0}/{1}/{2}", {PrivateId(playerId), tournamentId, action});
        post.SetRequestBody({{"metadata", Kiln::ToJson(metadata)}});
        return post;
    };
    return ReadOutcome<PlayerActionResponse>(_apiService.ExecuteRequest(request, ThreeAttempts),
                                             "Exception on: Send Player Tournament Action request: ");
}

Kiln::Task<ActiveStatusResponse> TournamentApi::GetActiveStatus(std::string tournamentId) {
    const auto request = AboutPlayer<GetApiRequest>("/tournament/status/{0}/{1}", {tournamentId});
    return ReadOutcome<ActiveStatusResponse>(_apiService.ExecuteRequest(request, ThreeAttempts),
                                             "Exception on: Get Active Tournament Status request: ");
}

Kiln::Task<PlayerHasUnclaimedRewardsResponse> TournamentApi::HasUnclaimedRewards(std::string tournamentId,
                                                                                 std::string rewardGroup) {
    const auto request =
        AboutPlayer<GetApiRequest>("/tournament/rewards/status/{0}/{1}/{2}", {tournamentId, rewardGroup});
    return ReadOutcome<ClaimRewardsResponse>(_apiService.ExecuteRequest(request, ThreeAttempts),
                                             "Exception on: Has Unclaimed Rewards request: ");
}

Kiln::Task<ClaimRewardsResponse> TournamentApi::ClaimRewards(std::string tournamentId,
                                                             std::string rewardGroup) {
    const auto request =
        AboutPlayer<GetApiRequest>("/tournament/rewards/claim/{0}/{1}/{2}", {tournamentId, rewardGroup});
    return ReadOutcome<ClaimRewardsResponse>(_apiService.ExecuteRequest(request, ThreeAttempts),
                                             "Exception on: Claim Rewards request: ");
}

Kiln::Task<PlayerLastTournamentInfoResponse> TournamentApi::GetLastTournamentInfo() {
    const auto request = AboutPlayer<GetApiRequest>("/tournament/info/{0}");
    return ReadOutcome<PlayerLastTournamentInfoResponse>(
        _apiService.ExecuteRequest(request, ThreeAttempts),
        "Exception on: Player Last Tournament Info Request: ");
}

} // namespace Quorvel::Kestrun
