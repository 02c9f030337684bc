/*
 * Holds the data that the backend sends about friends, gifts and referrals. Friendship and two of
 * the responses derive from PublicProfile and so take over its fields without nesting. The names
 * declared with using are one and the same type as FriendsResponse: a member added there appears
 * in all of them, and overloads can't tell them apart.
 */
#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Kiln {
template <class T> class JsonTable;
}

// Responses to requests about friends.
namespace Quorvel::Kestrun {

struct PlayerStatistic {
    std::string Name;
    std::int32_t Value = 0;

    static const Kiln::JsonTable<PlayerStatistic>& JsonFields();
};

// The part of a player's data that other players see.
struct PublicProfile {
    std::string PublicId;
    std::string FriendTag;
    std::string PlayFabId;
    std::string GardenName;
    std::int32_t AvatarId = 0;
    std::vector<PlayerStatistic> Statistics;

    static const Kiln::JsonTable<PublicProfile>& JsonFields();
};

// Accepted comes first and is also the default in Friendship, so a status that was never filled in
// reads as an accepted friendship.
enum class FriendshipStatus { Accepted, Received, Sent };

struct Friendship : PublicProfile {
    FriendshipStatus Status = FriendshipStatus::Accepted;

    static const Kiln::JsonTable<Friendship>& JsonFields();
};

struct FriendGift {
    std::string FriendGiftId;
    std::string Type;
    std::string SenderPublicId;

    static const Kiln::JsonTable<FriendGift>& JsonFields();
};

struct ReferralStatus {
    std::int32_t Installs = 0;
    std::int32_t ClaimedRewards = 0;

    static const Kiln::JsonTable<ReferralStatus>& JsonFields();
};

// The response to most requests. Error is empty after a success.
struct FriendsResponse {
    // Set apart from the JSON table. 0 is no HTTP status, so it marks a response that wasn't
    // filled in.
    int ResponseStatus = 0;
    std::string Error;

    static const Kiln::JsonTable<FriendsResponse>& JsonFields();
};
using ClaimMultipleFriendGiftsResponse = FriendsResponse;
using DeleteFriendGiftResponse = FriendsResponse;
using SendFriendGiftResponse = FriendsResponse;
using AcceptFriendRequestResponse = FriendsResponse;
using DeleteFriendOrRequestResponse = FriendsResponse;
using SendFriendRequestResponse = FriendsResponse;
using UpdateProfileResponse = FriendsResponse;
using ReportReferralInstallResponse = FriendsResponse;

struct GetPublicProfileResponse : PublicProfile {
    int ResponseStatus = 0;
    std::string Error;

    static const Kiln::JsonTable<GetPublicProfileResponse>& JsonFields();
};

struct GetProfileResponse : PublicProfile {
    int ResponseStatus = 0;
    std::vector<FriendGift> Gifts;
    std::vector<Friendship> Friends;
    // The qualified name keeps the type apart from the member of the same name.
    Kestrun::ReferralStatus ReferralStatus;

    static const Kiln::JsonTable<GetProfileResponse>& JsonFields();
};

struct ClaimReferralRewardsResponse {
    int ResponseStatus = 0;
    std::int32_t ClaimedAmount = 0;
    Kestrun::ReferralStatus ReferralStatus;

    static const Kiln::JsonTable<ClaimReferralRewardsResponse>& JsonFields();
};

// Has no JSON table, because the body is a bare array, which becomes Suggestions.
struct GetFriendSuggestionsResponse {
    int ResponseStatus = 0;
    std::vector<PublicProfile> Suggestions;
};

} // namespace Quorvel::Kestrun
