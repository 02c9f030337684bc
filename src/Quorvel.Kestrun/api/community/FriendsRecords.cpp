/*
 * Lists, for the records about friends, which JSON key belongs to which member. Records that
 * contain a public profile start from the shared ProfileFields and append their own keys, so
 * profile and extra fields lie side by side in one JSON object. The tables are function-local
 * statics, built at the first call and shared from then on. ResponseStatus is in none of them, as
 * it doesn't come from the body.
 */
#include "Quorvel.Kestrun/api/community/FriendsRecords.h"

#include "Kiln/json/JsonTable.h"

namespace Quorvel::Kestrun {

using Kiln::JsonTable;

namespace {

// T must have the members of PublicProfile. The table is made for T itself and returned by value,
// so that a caller can add fields of T before storing it.
template <class T> JsonTable<T> ProfileFields() {
    return JsonTable<T>()
        .Field("Id", &T::PublicId)
        .Field("FriendTag", &T::FriendTag)
        .Field("PlayFabId", &T::PlayFabId)
        .Field("GardenName", &T::GardenName)
        .Field("AvatarId", &T::AvatarId)
        .Field("Statistics", &T::Statistics);
}

} // namespace

const JsonTable<PlayerStatistic>& PlayerStatistic::JsonFields() {
    static const auto table = JsonTable<PlayerStatistic>()
                                  .Field("Name", &PlayerStatistic::Name)
                                  .Field("Value", &PlayerStatistic::Value);
    return table;
}

const JsonTable<PublicProfile>& PublicProfile::JsonFields() {
    static const auto table = ProfileFields<PublicProfile>();
    return table;
}

const JsonTable<Friendship>& Friendship::JsonFields() {
    static const auto table = ProfileFields<Friendship>().Field("Status", &Friendship::Status);
    return table;
}

const JsonTable<FriendGift>& FriendGift::JsonFields() {
    // Keys and members differ here: Id fills FriendGiftId, and GiftSender fills SenderPublicId.
    static const auto table = JsonTable<FriendGift>()
                                  .Field("Id", &FriendGift::FriendGiftId)
                                  .Field("Type", &FriendGift::Type)
                                  .Field("GiftSender", &FriendGift::SenderPublicId);
    return table;
}

const JsonTable<ReferralStatus>& ReferralStatus::JsonFields() {
    static const auto table = JsonTable<ReferralStatus>()
                                  .Field("Installs", &ReferralStatus::Installs)
                                  .Field("ClaimedRewards", &ReferralStatus::ClaimedRewards);
    return table;
}

const JsonTable<FriendsResponse>& FriendsResponse::JsonFields() {
    static const auto table = JsonTable<FriendsResponse>().Field("Error", &FriendsResponse::Error);
    return table;
}

const JsonTable<GetPublicProfileResponse>& GetPublicProfileResponse::JsonFields() {
    static const auto table =
        ProfileFields<GetPublicProfileResponse>().Field("Error", &GetPublicProfileResponse::Error);
    return table;
}

const JsonTable<GetProfileResponse>& GetProfileResponse::JsonFields() {
    // The key Friendships fills the member Friends, whose elements have a table of their own with
    // the profile fields and Status.
    static const auto table = ProfileFields<GetProfileResponse>()
                                  .Field("Gifts", &GetProfileResponse::Gifts)
                                  .Field("Friendships", &GetProfileResponse::Friends)
                                  .Field("ReferralStatus", &GetProfileResponse::ReferralStatus);
    return table;
}

const JsonTable<ClaimReferralRewardsResponse>& ClaimReferralRewardsResponse::JsonFields() {
    // There is no key for an error text here.
    static const auto table = JsonTable<ClaimReferralRewardsResponse>()
                                  .Field("ClaimedAmount", &ClaimReferralRewardsResponse::ClaimedAmount)
                                  .Field("ReferralStatus", &ClaimReferralRewardsResponse::ReferralStatus);
    return table;
}

} // namespace Quorvel::Kestrun
