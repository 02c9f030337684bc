#include "Quorvel.Kestrun/RestTest.h"
#include "Quorvel.Kestrun/api/community/FriendsApi.h"
#include "Quorvel.Kestrun/api/community/GiftApi.h"

#include <functional>

namespace Quorvel::Kestrun {

class SocialApisTest : public RestTest {
protected:
    FriendsApi friends{sessionService};
    GiftApi gifts{sessionService};
};

TEST_F(SocialApisTest, SendWhatTheBackendExpects) {
    const std::pair<std::function<void()>, std::string> cases[] = {
        {[&] { (void)friends.ClaimMultipleFriendGifts({"1", "2"}); },
         R"(POST /friends/gifts/claim?v=1 {"GiftIds":["1","2"]})"},
        {[&] { (void)friends.DeleteFriendGift("1"); }, "DELETE /friends/gifts/1?v=1 "},
        {[&] { (void)friends.SendFriendGift("a/b?"); }, "POST /friends/friendships/a%2Fb%3F/gifts?v=1 "},
        {[&] { (void)friends.AcceptFriendRequest("tag"); }, "POST /friends/friendships/tag/accept?v=1 "},
        {[&] { (void)friends.DeleteFriendOrRequest("tag"); }, "DELETE /friends/friendships/tag?v=1 "},
        {[&] { (void)friends.SendFriendRequest("tag"); }, "POST /friends/friendships/tag?v=1 "},
        {[&] { (void)friends.CreateProfile("tag", 3, "Eden"); },
         R"(POST /friends/profiles/?v=1 {"FriendTag":"tag","AvatarId":3,"GardenName":"Eden"})"},
        {[&] { (void)friends.GetProfile(); }, "GET /friends/profiles?v=1"},
        {[&] { (void)friends.GetPublicProfileWithFriendTag("t&g"); },
         "GET /friends/public-profiles?friendTag=t%26g&v=1"},
        {[&] { (void)friends.GetPublicProfileWithPublicId("P"); },
         "GET /friends/public-profiles?playerPublicId=P&v=1"},
        {[&] { (void)friends.GetPublicProfileWithPlayFabId("P"); },
         "GET /friends/public-profiles?playfabId=P&v=1"},
        {[&] { (void)friends.UpdateProfile(4, "Eden"); },
         R"(PUT /friends/profiles/?v=1 {"AvatarId":4,"GardenName":"Eden"})"},
        {[&] { (void)friends.ClaimReferralRewards(); }, "POST /friends/referrals/claim?v=1 "},
        {[&] { (void)friends.ReportReferralInstall("P"); }, "POST /friends/referrals/P/installs?v=1 "},
        {[&] { (void)friends.GetFriendSuggestions(); }, "GET /friends/suggestions?v=1"},
        {[&] { (void)gifts.GetPendingGifts(); }, "GET /gifts/?v=1"},
        {[&] { (void)gifts.ConsumeGifts({"1"}); }, R"(POST /gifts/consume?v=1 {"giftIds":["1"]})"},
    };
    for (const auto& [call, expected] : cases) {
        call();
        EXPECT_EQ(NewestRequest(), expected);
    }
}

TEST_F(SocialApisTest, ReadResponses) {
    const auto profile = friends.GetProfile();
    Answer({.status = 200, .body = R"({"Id": "P", "Statistics": [{"Name": "eggs", "Value": 7}],
        "Friendships": [{"FriendTag": "ann", "Status": "Received"}, {"Status": 2}],
        "ReferralStatus": {"Installs": 3}})"});
    EXPECT_EQ(profile.Get().PublicId, "P");
    EXPECT_EQ(profile.Get().Statistics.at(0).Value, 7);
    EXPECT_EQ(profile.Get().Friends.at(0).FriendTag, "ann");
    EXPECT_EQ(profile.Get().Friends.at(0).Status, FriendshipStatus::Received);
    EXPECT_EQ(profile.Get().Friends.at(1).Status, FriendshipStatus::Sent);
    EXPECT_EQ(profile.Get().ReferralStatus.Installs, 3);

    const auto refused = friends.SendFriendRequest("tag");
    Answer({.status = 409, .body = R"({"Error": "friends already"})"});
    EXPECT_EQ(refused.Get().Error, "friends already");
    const auto unknown = friends.DeleteFriendGift("1");
    Answer({.status = 404, .body = "nothing"});
    EXPECT_EQ(unknown.Get().ResponseStatus, 404);
    const auto suggestions = friends.GetFriendSuggestions();
    Answer({.status = 200, .body = R"([{"FriendTag": "ben"}])"});
    EXPECT_EQ(suggestions.Get().Suggestions.at(0).FriendTag, "ben");
    const auto pending = gifts.GetPendingGifts();
    Answer({.status = 200, .body = R"([{"Id": "1", "Amount": 5}])"});
    EXPECT_EQ(pending.Get().Gifts.at(0).Amount, 5);
}

} // namespace Quorvel::Kestrun
