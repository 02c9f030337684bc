/*
 * Turns calls about friends, gifts, profiles and referrals into HTTP requests and reads the
 * answers into typed responses. Most methods build a request and pass it to Call, which sends it
 * and picks how success and error bodies are read. GetProfile and GetFriendSuggestions go to
 * ReadOutcome directly, without ReadErrorBody. The three public-profile lookups share FindProfile
 * and differ in the query parameter they give it.
 */
#include "Quorvel.Kestrun/api/FriendsApi.h"

#include "Quorvel.Kestrun/rest/ApiOutcome.h"
#include "Quorvel.Kestrun/rest/SessionAwareApiService.h"

namespace Quorvel::Kestrun {

using Kiln::Task;

namespace {

// The body is a bare JSON array, not an object with named fields, so the list is read as a whole
// and the status is taken from the answer.
GetFriendSuggestionsResponse ReadSuggestions(const APIResponse& answer) {
    return {answer.ResponseStatus,
            Kiln::FromJson<std::vector<PublicProfile>>(Kiln::Json::Parse(answer.Response))};
}

} // namespace

// Sends a request under OneAttempt and reads a rejected one with ReadErrorBody, so that the error
// body can reach the caller in the same Response type. The operation's name goes into the message
// prefix, as in "Exception at SendFriendGift: ".
template <class Response>
Task<Response> FriendsApi::Call(const std::string& operation, const ApiRequest& request) {
    return ReadOutcome<Response>(_apiService.ExecuteRequest(request, OneAttempt),
                                 "Exception at " + operation + ": ", ReadBody, ReadErrorBody);
}

Task<FriendsResponse> FriendsApi::ClaimMultipleFriendGifts(const std::vector<std::string>& giftIds) {
    PostApiRequest request("/friends/gifts/claim");
    // The ids travel together in one array. An empty list isn't caught here, and the request still
    // goes out.
    request.SetRequestBody({{"GiftIds", Kiln::ToJson(giftIds)}});
    return Call<FriendsResponse>("ClaimMultipleFriendGifts", request);
}

Task<FriendsResponse> FriendsApi::DeleteFriendGift(std::string giftId) {
    return Call<FriendsResponse>("DeleteFriendGift", DeleteApiRequest("/friends/gifts/{0}", {giftId}));
}

Task<FriendsResponse> FriendsApi::SendFriendGift(std::string friendTag) {
    return Call<FriendsResponse>("SendFriendGift",
                                 PostApiRequest("/friends/friendships/{0}/gifts", {friendTag}));
}

Task<FriendsResponse> FriendsApi::AcceptFriendRequest(std::string friendTag) {
    return Call<FriendsResponse>("AcceptFriendRequest",
                                 PostApiRequest("/friends/friendships/{0}/accept", {friendTag}));
}

// Uses the path of SendFriendRequest with DELETE instead of POST, and serves for a friendship and
// a pending request alike.
Task<FriendsResponse> FriendsApi::DeleteFriendOrRequest(std::string friendTag) {
    return Call<FriendsResponse>("DeleteFriendOrRequest",
                                 DeleteApiRequest("/friends/friendships/{0}", {friendTag}));
}

Task<FriendsResponse> FriendsApi::SendFriendRequest(std::string friendTag) {
    return Call<FriendsResponse>("SendFriendRequest",
                                 PostApiRequest("/friends/friendships/{0}", {friendTag}));
}

Task<GetPublicProfileResponse> FriendsApi::CreateProfile(std::string friendTag, std::int32_t avatarId,
                                                         std::string gardenName) {
    PostApiRequest request("/friends/profiles/");
    request.SetRequestBody({{"FriendTag", friendTag}, {"AvatarId", avatarId}, {"GardenName", gardenName}});
    return Call<GetPublicProfileResponse>("CreateProfile", request);
}

Task<GetProfileResponse> FriendsApi::GetProfile() {
    return ReadOutcome<GetProfileResponse>(
        _apiService.ExecuteRequest(GetApiRequest("/friends/profiles"), OneAttempt),
        "Exception at GetProfileResponse: ");
}

// For the parameter friendTag and the value Rose, the query is friendTag=Rose. The parameter's
// name is part of the backend's interface and must keep its spelling.
Task<GetPublicProfileResponse> FriendsApi::FindProfile(const std::string& operation, std::string parameter,
                                                       std::string value) {
    GetApiRequest request("/friends/public-profiles");
    request.AddQueryParameter(std::move(parameter), std::move(value));
    return Call<GetPublicProfileResponse>(operation, request);
}

Task<GetPublicProfileResponse> FriendsApi::GetPublicProfileWithFriendTag(std::string friendTag) {
    return FindProfile("GetPublicProfileWithFriendTag", "friendTag", std::move(friendTag));
}

Task<GetPublicProfileResponse> FriendsApi::GetPublicProfileWithPublicId(std::string publicId) {
    return FindProfile("GetPublicProfileWithPublicId", "playerPublicId", std::move(publicId));
}

Task<GetPublicProfileResponse> FriendsApi::GetPublicProfileWithPlayFabId(std::string playFabId) {
    return FindProfile("GetPublicProfileWithPlayFabId", "playfabId", std::move(playFabId));
}

// Both values go out each time, so a caller who changes one must pass the current value of the
// other. The friend tag isn't sent and so can't be changed here.
Task<FriendsResponse> FriendsApi::UpdateProfile(std::int32_t avatarId, std::string gardenName) {
    PutApiRequest request("/friends/profiles/");
    request.SetRequestBody({{"AvatarId", avatarId}, {"GardenName", gardenName}});
    return Call<FriendsResponse>("UpdateProfile", request);
}

Task<ClaimReferralRewardsResponse> FriendsApi::ClaimReferralRewards() {
    return Call<ClaimReferralRewardsResponse>("ClaimReferralRewards",
                                              PostApiRequest("/friends/referrals/claim"));
}

Task<FriendsResponse> FriendsApi::ReportReferralInstall(std::string publicId) {
    return Call<FriendsResponse>("ReportReferralInstall",
                                 PostApiRequest("/friends/referrals/{0}/installs", {publicId}));
}

Task<GetFriendSuggestionsResponse> FriendsApi::GetFriendSuggestions() {
    return ReadOutcome<GetFriendSuggestionsResponse>(
        _apiService.ExecuteRequest(GetApiRequest("/friends/suggestions"), OneAttempt),
        "Exception at GetFriendSuggestions: ", ReadSuggestions);
}

} // namespace Quorvel::Kestrun
