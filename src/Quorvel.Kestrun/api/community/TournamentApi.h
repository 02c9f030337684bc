#pragma once

#include "Kiln/base/DateTime.h"
#include "Kiln/json/Json.h"
#include "Kiln/tasks/Task.h"

#include <cstdint>
#include <map>
#include <string>
#include <vector>

namespace Kiln {
template <class T> class JsonTable;
}

namespace Quorvel::Kestrun {

class SessionAwareApiService;

struct Player {
    std::string Name;
    std::int32_t PictureId = 0;
    std::int32_t Placement = 0;
    std::int32_t Points = 0;

    static const Kiln::JsonTable<Player>& JsonFields();
};

// The standings in the player's division.
struct PlayersData {
    std::int32_t PlayerDivision = 0;
    std::vector<Player> Players;

    static const Kiln::JsonTable<PlayersData>& JsonFields();
};

struct OptInResponse {
    int ResponseStatus = 0;
    Kiln::DateTime OptInEnds;
    Kestrun::PlayersData PlayersData;

    static const Kiln::JsonTable<OptInResponse>& JsonFields();
};

// The current standings. Also the response to an action.
struct ActiveStatusResponse : PlayersData {
    int ResponseStatus = 0;

    static const Kiln::JsonTable<ActiveStatusResponse>& JsonFields();
};
using PlayerActionResponse = ActiveStatusResponse;

struct RewardData {
    std::int32_t Amount = 0;
    std::string RewardId;
    std::string RewardDeliveryLocation;

    static const Kiln::JsonTable<RewardData>& JsonFields();
};

struct ClaimRewardsResponse {
    int ResponseStatus = 0;
    std::vector<RewardData> Rewards;

    static const Kiln::JsonTable<ClaimRewardsResponse>& JsonFields();
};
using PlayerHasUnclaimedRewardsResponse = ClaimRewardsResponse;

struct PlayerLastTournamentInfoResponse {
    int ResponseStatus = 0;
    std::string TournamentId;
    Kiln::DateTime ActiveTimeEnd;

    static const Kiln::JsonTable<PlayerLastTournamentInfoResponse>& JsonFields();
};

// Contests between players.
class TournamentApi {
public:
    explicit TournamentApi(SessionAwareApiService& apiService) : _apiService(apiService) {}

    Kiln::Task<OptInResponse> OptIn(std::string tournamentId);
    Kiln::Task<PlayerActionResponse> SendPlayerAction(std::string tournamentId, std::string action,
                                                      const std::map<std::string, Kiln::Json>& metadata);
    Kiln::Task<ActiveStatusResponse> GetActiveStatus(std::string tournamentId);
    Kiln::Task<PlayerHasUnclaimedRewardsResponse> HasUnclaimedRewards(std::string tournamentId,
                                                                      std::string rewardGroup);
    Kiln::Task<ClaimRewardsResponse> ClaimRewards(std::string tournamentId, std::string rewardGroup);
    Kiln::Task<PlayerLastTournamentInfoResponse> GetLastTournamentInfo();

private:
    SessionAwareApiService& _apiService;
};

} // namespace Quorvel::Kestrun
