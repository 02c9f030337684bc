#pragma once

#include "Kiln/http/HttpRequest.h"
#include "Kiln/json/JsonToken.h"

#include <cstdint>
#include <functional>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

namespace Backend {

// Answers requests as the game's server does, so that the game can be tested and played against it. What it
// knows is in readable files in its folder, which may be changed while it runs:
//
//     players/ID.json       an account
//     players/ID.save.json  the player's progress, as the game sent it
//     campaigns.json        a list of campaigns as the game gets them: {"campaignId": "eggs", "frameworkId":
//                           "gemOffer", "startAt": "2030-03-01T12:00:00Z", "endAt": ..., "data": {...}}
//     survey.json           the survey that players are offered
//     events.jsonl          the analytics events that came
class StandIn {
public:
    // The clock gives ticks of 100 ns since the start of year 1, in UTC.
    StandIn(std::string folder, std::function<std::int64_t()> utcTicks);

    struct Reply {
        Kiln::HttpResponse response;
        double afterSeconds = 0;
        bool isCut = false;     // the connection ends in the middle of it
        bool isMissing = false; // it never comes
    };
    Reply Answer(const Kiln::HttpRequest& request);

    // Makes trouble, until told "well": "slow SECONDS", "status NUMBER", "garbage", "cut" or "silent". Or
    // does something to all accounts, once:
    //   "conflict"  another device has saved: those that don't load its progress get a conflict
    //   "forced"    the stored progress was changed, and every device must take it
    //   "deleted"   they are gone
    void Tell(std::string_view what);

private:
    using Json = Kiln::JsonToken;

    // A request on its way to the function that answers it.
    struct Call {
        std::vector<std::string> path;
        Json body;
        std::string authorization;
        std::string contentSignature;
        std::string playerId; // of the session, if there is one
    };
    struct Answered {
        int status = 200;
        Json body; // null: empty
    };
    using Handler = Answered (StandIn::*)(const Call& call);
    struct Route {
        std::string_view request; // the method and the beginning of the path
        Handler handler;
        bool needsSession = true;
    };
    static const std::vector<Route>& Routes();

    Answered Dispatch(const Kiln::HttpRequest& request);
    Answered Register(const Call& call);
    Answered Login(const Call& call);
    Answered LoginCorvanePlay(const Call& call);
    Answered Save(const Call& call);
    Answered Load(const Call& call);
    Answered Resolve(const Call& call);
    Answered LoadFriend(const Call& call);
    Answered GetCampaigns(const Call& call);
    Answered RefreshCampaigns(const Call& call);
    Answered GetEnvironments(const Call& call);
    Answered LoginSocial(const Call& call);
    Answered AnswerWell(const Call& call);
    Answered GetDeletionStatus(const Call& call);
    Answered RequestDeletion(const Call& call);
    Answered CancelDeletion(const Call& call);
    Answered GetSurvey(const Call& call);
    Answered GetTime(const Call& call);
    Answered TakeEvents(const Call& call);

    std::string PathOf(const std::string& file) const { return _folder + "/" + file; }
    // The account as its file tells it; null when there is none.
    Json ReadAccount(const std::string& id) const;
    void WriteAccount(const std::string& id, const Json& account) const;
    std::string CreateAccount(const std::string& id);
    Json OpenSession(const std::string& id, const std::string& device);
    std::string PlayerOf(const std::string& token) const;
    Json Campaigns(const std::string& knownSignature) const;
    Json StoredSave(const std::string& id, const Json& account) const;
    std::vector<std::string> PlayerIds() const;
    void ChangeAll(const std::string& member, const Json& value);
    std::string Now() const;

    std::mutex _mutex; // a server asks on its own thread
    std::string _folder;
    std::function<std::int64_t()> _utcTicks;
    std::string _trouble;
    double _number = 0; // the seconds or the status of the trouble
};

} // namespace Backend
