/*
 * Sends the requests about friends, gifts between them, profiles and referrals, and reads the
 * answers into the records of FriendsRecords.h. Most methods put their arguments into a path or a
 * JSON body and hand the request to Call, which runs it through the service and ReadOutcome.
 * FindProfile sits one step before Call for the lookups by tag or id. GetProfile and
 * GetFriendSuggestions skip Call, and their responses have no Error member.
 */
#include "Quorvel.Kestrun/api/community/FriendsApi.h"

#include "Quorvel.Kestrun/rest/ApiOutcome.h"
#include "Quorvel.Kestrun/rest/SessionAwareApiService.h"

namespace Quorvel::Kestrun {

using Kiln::Task;

namespace {

// Reads a JSON array at the top level, for which GetFriendSuggestionsResponse has no field table.
// The braces fill the members in the order of their declaration: first the status, then the
// suggestions.
GetFriendSuggestionsResponse ReadSuggestions(const APIResponse& answer) {
    return {answer.ResponseStatus,
            Kiln::FromJson<std::vector<PublicProfile>>(Kiln::Json::Parse(answer.Response))};
}

} // namespace

// ReadBody handles an accepted answer and ReadErrorBody a rejected one, both giving a Response, so
// a refusal arrives as a value, with its Error text where the type has that member.
template <class Response>
Task<Response> FriendsApi::Call(const std::string& operation, const ApiRequest& request) {
    return ReadOutcome<Response>(_apiService.ExecuteRequest(request, OneAttempt),
                                 "Exception at " + operation + ": ", ReadBody, ReadErrorBody);
}

Task<ClaimMultipleFriendGiftsResponse>
FriendsApi::ClaimMultipleFriendGifts(const std::vector<std::string>& giftIds) {
    PostApiRequest request("/friends/gifts/claim");
    // One request claims the whole list. There is no check for an empty one here.
    request.SetRequestBody({{"GiftIds", Kiln::ToJson(giftIds)}});
    return Call<ClaimMultipleFriendGiftsResponse>("ClaimMultipleFriendGifts", request);
}

Task<DeleteFriendGiftResponse> FriendsApi::DeleteFriendGift(std::string giftId) {
    return Call<DeleteFriendGiftResponse>("DeleteFriendGift",
                                          DeleteApiRequest("/friends/gifts/{0}", {giftId}));
}

// The tag ivy7 gives a POST to /friends/friendships/ivy7/gifts. No body is set, so the tag is the
// one thing the caller decides.
Task<SendFriendGiftResponse> FriendsApi::SendFriendGift(std::string friendTag) {
    return Call<SendFriendGiftResponse>("SendFriendGift",
                                        PostApiRequest("/friends/friendships/{0}/gifts", {friendTag}));
}

Task<AcceptFriendRequestResponse> FriendsApi::AcceptFriendRequest(std::string friendTag) {
    return Call<AcceptFriendRequestResponse>("AcceptFriendRequest",
                                             PostApiRequest("/friends/friendships/{0}/accept", {friendTag}));
}

Task<DeleteFriendOrRequestResponse> FriendsApi::DeleteFriendOrRequest(std::string friendTag) {
    return Call<DeleteFriendOrRequestResponse>("DeleteFriendOrRequest",
                                               DeleteApiRequest("/friends/friendships/{0}", {friendTag}));
}

// POST to the bare friendship path asks for a friendship, and DELETE to the same path removes it
// or the request.
Task<SendFriendRequestResponse> FriendsApi::SendFriendRequest(std::string friendTag) {
    return Call<SendFriendRequestResponse>("SendFriendRequest",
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

// The operation names the public method in error messages, while the parameter is the key of the
// search: playfabId and abc give the query playfabId=abc.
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

// PUT to the path where CreateProfile posts. Without FriendTag in the body the tag can't be
// changed here. Avatar and garden name are sent together.
Task<UpdateProfileResponse> FriendsApi::UpdateProfile(std::int32_t avatarId, std::string gardenName) {
    PutApiRequest request("/friends/profiles/");
    request.SetRequestBody({{"AvatarId", avatarId}, {"GardenName", gardenName}});
    return Call<UpdateProfileResponse>("UpdateProfile", request);
}

// The response has no Error member, so a caller can tell a failure by ResponseStatus alone.
Task<ClaimReferralRewardsResponse> FriendsApi::ClaimReferralRewards() {
    return Call<ClaimReferralRewardsResponse>("ClaimReferralRewards",
                                              PostApiRequest("/friends/referrals/claim"));
}

Task<ReportReferralInstallResponse> FriendsApi::ReportReferralInstall(std::string publicId) {
    return Call<ReportReferralInstallResponse>("ReportReferralInstall",
                                               PostApiRequest("/friends/referrals/{0}/installs", {publicId}));
}

Task<GetFriendSuggestionsResponse> FriendsApi::GetFriendSuggestions() {
    return ReadOutcome<GetFriendSuggestionsResponse>(
        _apiService.ExecuteRequest(GetApiRequest("/friends/suggestions"), OneAttempt),
        "Exception at GetFriendSuggestions: ", ReadSuggestions);
}

} // namespace Quorvel::Kestrun
