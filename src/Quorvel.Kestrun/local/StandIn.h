#pragma once

#include "Kiln/base/RotatingFile.h"
#include "Kiln/engine/Clock.h"
#include "Kiln/http/HttpRequest.h"
#include "Kiln/json/Json.h"
#include "Quorvel.Kestrun/api/ConfigRecords.h"

#include <cstdint>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

namespace Quorvel::Kestrun::Local {

// Answers requests as the game's server does, for a game that has no other one. It serves one player, who may
// have several devices. What it knows is in readable files in its folder, which may be changed while it runs:
//
//     account.json       the player's account
//     save.json          the player's progress, as the game sent it
//     campaigns.json     the campaigns, as CampaignCalendar reads them
//     survey.json        the survey that players are offered
//     events.jsonl       the analytics events that came
//     back-office.jsonl  the reports for the maker's back office
//
// The looks that it publishes are those in assets/Kestrun/bundles.
//
// It takes the time from the device when it begins. From then on nobody can turn its clock.
class StandIn {
public:
    StandIn(std::string folder, Kiln::TimeSource time);

    struct Reply {
        Kiln::HttpResponse response;
        double afterSeconds = 0;
        bool isCut = false;     // the connection ends in the middle of it
        bool isMissing = false; // it never comes
    };
    Reply Answer(const Kiln::HttpRequest& request);

    // Makes trouble, until told "well": "slow SECONDS", "status NUMBER", "garbage", "cut" or "silent". Or
    // does something to the account, once:
    //   "conflict"  another device has saved, a moment after the last one
    //   "forced"    the stored progress was changed, and every device must take it
    //   "deleted"   it is gone, and whoever registers gets a new one
    void Tell(std::string_view what);
    // What it was told to do until told otherwise.
    const std::string& Trouble() const { return _trouble; }

private:
    using Json = Kiln::Json;

    // A request on its way to the function that answers it.
    struct Call {
        std::vector<std::string> path;
        Json body;
        std::string authorization;
        std::string contentSignature;
    };
    struct Answered {
        int status = 200;
        Json body;        // null: empty
        std::string file; // in its place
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
    Answered TakeReports(const Call& call);
    Answered GetBundleFile(const Call& call);

    std::string PathOf(const std::string& file) const { return _folder + "/" + file; }
    // The account as its file tells it; null when there is none.
    Json ReadAccount() const;
    void ChangeAccount(const std::string& member, const Json& value) const;
    // The account, which is made under this id, or a new one, if there is none. Null when it was deleted.
    Json AccountFor(const std::string& id) const;
    Json OpenSession(const Json& account);
    bool IsSession(const std::string& token) const;
    EventsResponse Campaigns(const std::string& knownSignature);
    Json StoredSave(const Json& account) const;
    bool HasSave() const;
    std::int64_t UtcTicks() const;
    std::string Now() const;

    std::mutex _mutex; // a server asks on its own thread
    std::string _folder;
    Kiln::RotatingFile _backOffice{PathOf("back-office.jsonl")};
    Kiln::TimeSource _time;
    std::int64_t _beginTicks; // the date when the steady clock stood at 0
    int _sessions = 0;
    std::string _trouble = "well";
};

} // namespace Quorvel::Kestrun::Local
