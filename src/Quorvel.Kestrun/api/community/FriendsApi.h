/*
 * Declares the client for the backend's friends service, whose public methods return tasks with a
 * typed response. The private Call and FindProfile carry what these methods share.
 */
#pragma once

#include "Kiln/tasks/Task.h"
#include "Quorvel.Kestrun/api/community/FriendsRecords.h"

#include <cstdint>
#include <string>
#include <vector>

namespace Quorvel::Kestrun {

// Forward declarations suffice, as the header uses both types by reference only.
class ApiRequest;
class SessionAwareApiService;

// Friends, gifts between them, and referrals. Players find each other by their friend tags.
class FriendsApi {
public:
    explicit FriendsApi(SessionAwareApiService& apiService) : _apiService(apiService) {}

    Kiln::Task<ClaimMultipleFriendGiftsResponse>
    ClaimMultipleFriendGifts(const std::vector<std::string>& giftIds);
    Kiln::Task<DeleteFriendGiftResponse> DeleteFriendGift(std::string giftId);
    Kiln::Task<SendFriendGiftResponse> SendFriendGift(std::string friendTag);
    Kiln::Task<AcceptFriendRequestResponse> AcceptFriendRequest(std::string friendTag);
    // Takes the friend tag in both cases, so the caller needn't know whether the request has been
    // accepted yet.
    Kiln::Task<DeleteFriendOrRequestResponse> DeleteFriendOrRequest(std::string friendTag);
    Kiln::Task<SendFriendRequestResponse> SendFriendRequest(std::string friendTag);

    Kiln::Task<GetPublicProfileResponse> CreateProfile(std::string friendTag, std::int32_t avatarId,
                                                       std::string gardenName);
    Kiln::Task<GetProfileResponse> GetProfile();
    Kiln::Task<GetPublicProfileResponse> GetPublicProfileWithFriendTag(std::string friendTag);
    Kiln::Task<GetPublicProfileResponse> GetPublicProfileWithPublicId(std::string publicId);
    Kiln::Task<GetPublicProfileResponse> GetPublicProfileWithPlayFabId(std::string playFabId);
    // Takes both values, even if just one changes.
    Kiln::Task<UpdateProfileResponse> UpdateProfile(std::int32_t avatarId, std::string gardenName);

    Kiln::Task<ClaimReferralRewardsResponse> ClaimReferralRewards();
    Kiln::Task<ReportReferralInstallResponse> ReportReferralInstall(std::string publicId);
    Kiln::Task<GetFriendSuggestionsResponse> GetFriendSuggestions();

private:
    // Defined in the .cpp file, which is enough because a private template is used by the members
    // there.
    template <class Response>
    Kiln::Task<Response> Call(const std::string& operation, const ApiRequest& request);
    // The parameter is the query key by which the backend searches, and the value is what to look
    // for.
    Kiln::Task<GetPublicProfileResponse> FindProfile(const std::string& operation, std::string parameter,
                                                     std::string value);

    // Not owned: it must live longer than this object.
    SessionAwareApiService& _apiService;
};

} // namespace Quorvel::Kestrun
