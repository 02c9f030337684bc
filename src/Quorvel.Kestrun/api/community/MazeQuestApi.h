#pragma once

#include "Kiln/base/DateTime.h"
#include "Kiln/tasks/Task.h"
#include "Quorvel.Kestrun/api/community/TournamentApi.h"

#include <cstdint>
#include <string>
#include <vector>

namespace Quorvel::Kestrun {

struct MazeQuestPlayer {
    std::string PlayerId;
    std::string PictureId;

    static const Kiln::JsonTable<MazeQuestPlayer>& JsonFields();
};

// The position of the player's group.
struct MazeQuestStatus {
    std::int32_t CurrentMaze = 0;
    std::int32_t CurrentNode = 0;
    std::vector<MazeQuestPlayer> Players;

    static const Kiln::JsonTable<MazeQuestStatus>& JsonFields();
};

struct MazeQuestOptInResponse {
    int ResponseStatus = 0;
    MazeQuestStatus Data;
    std::vector<std::int32_t> ClaimedMilestoneRewardLevels;

    static const Kiln::JsonTable<MazeQuestOptInResponse>& JsonFields();
};

struct MazeQuestPlayerActionResponse {
    int ResponseStatus = 0;
    MazeQuestStatus Data;
    Kiln::DateTime CooldownUntil;

    static const Kiln::JsonTable<MazeQuestPlayerActionResponse>& JsonFields();
};

struct MazeQuestActiveStatusResponse {
    int ResponseStatus = 0;
    MazeQuestStatus Data;

    static const Kiln::JsonTable<MazeQuestActiveStatusResponse>& JsonFields();
};

struct MazeQuestInfoResponse {
    int ResponseStatus = 0;
    std::int32_t MazeIndex = 0;

    static const Kiln::JsonTable<MazeQuestInfoResponse>& JsonFields();
};

// Tournaments in which groups of players find their way through mazes.
class MazeQuestApi {
public:
    explicit MazeQuestApi(SessionAwareApiService& apiService) : _apiService(apiService) {}

    Kiln::Task<MazeQuestOptInResponse> OptIn(std::string mazeQuestId);
    Kiln::Task<MazeQuestPlayerActionResponse> SendPlayerAction(std::string mazeQuestId, Kiln::DateTime time,
                                                               std::string action);
    Kiln::Task<MazeQuestActiveStatusResponse> GetMazeQuestActiveStatus(std::string mazeQuestId);
    Kiln::Task<MazeQuestInfoResponse> GetMazeInfo(std::string mazeQuestId);
    Kiln::Task<ClaimRewardsResponse> ClaimMilestoneRewards(std::string tournamentId, std::int32_t levelIndex);
    Kiln::Task<ClaimRewardsResponse> ClaimCompletionRewards(std::string tournamentId);

private:
    SessionAwareApiService& _apiService;
};

} // namespace Quorvel::Kestrun
