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

// A small version of the game's server, for a game that has no other one. It serves one player, who may have
// several devices. Its data is in readable files in its folder, which may be changed while it runs:
//
//     account.json       the player's account
//     accounts.json      the outside accounts, such as Apple's, and their players
//     save.json          the player's progress, as the game sent it
//     campaigns.json     the campaigns, as CampaignCalendar reads them
//     survey.json        the survey that players are offered
//     events.jsonl       the analytics events that it has received
//     back-office.jsonl  the reports for the maker's back office
//
// It publishes the looks of offers, from assets/Kestrun/bundles.
//
// It reads the device's date only when it starts. Later changes of the date don't affect it.
class StandIn {
public:
    StandIn(std::string folder, Kiln::TimeSource time);

    struct Reply {
        Kiln::HttpResponse response;
        double afterSeconds = 0;
        bool isCut = false;     // the connection ends during the response
        bool isMissing = false; // the response never comes
    };
    Reply Answer(const Kiln::HttpRequest& request);

    // Simulates a fault until told "well": "slow SECONDS", "status NUMBER", "garbage", "cut" or "silent". Or
    // changes the account once:
    //   "conflict"  another device has saved, a moment after the last save
    //   "forced"    the stored progress was changed, and every device must take it over
    //   "deleted"   the account was deleted, and the next registration creates a new one
    void Tell(std::string_view what);
    // The fault that is being simulated, or "well".
    const std::string& Trouble() const { return _trouble; }

private:
    using Json = Kiln::Json;

    // A parsed request, for the function that handles it.
    struct Call {
        std::vector<std::string> path;
        Json body;
        std::string authorization;
        std::string contentSignature;
    };
    struct Response {
        int status = 200;
        Json body;        // null: the response is the text below
        std::string file; // the content of a file, or empty
    };
    using Handler = Response (StandIn::*)(const Call& call);
    struct Route {
        std::string_view request; // the method and the beginning of the path
        Handler handler;
        bool needsSession = true;
    };
    static const std::vector<Route>& Routes();

    Response Dispatch(const Kiln::HttpRequest& request);
    Response Register(const Call& call);
    Response Login(const Call& call);
    Response LoginCorvanePlay(const Call& call);
    Response Save(const Call& call);
    Response Load(const Call& call);
    Response Resolve(const Call& call);
    Response LoadFriend(const Call& call);
    Response GetCampaigns(const Call& call);
    Response RefreshCampaigns(const Call& call);
    Response GetEnvironments(const Call& call);
    Response LoginSocial(const Call& call);
    Response ReturnOk(const Call& call);
    Response GetDeletionStatus(const Call& call);
    Response RequestDeletion(const Call& call);
    Response CancelDeletion(const Call& call);
    Response GetSurvey(const Call& call);
    Response GetTime(const Call& call);
    Response TakeEvents(const Call& call);
    Response TakeReports(const Call& call);
    Response GetBundleFile(const Call& call);

    std::string PathOf(const std::string& file) const { return _folder + "/" + file; }
    // Returns the account from its file, or null if there is none.
    Json ReadAccount() const;
    void ChangeAccount(const std::string& member, const Json& value) const;
    // Returns the account. If there is none, creates it with this id, or with a new one if the id is empty.
    Json AccountFor(const std::string& id) const;
    Json OpenSession(const Json& account);
    bool IsSession(const std::string& token) const;
    EventsResponse Campaigns(const std::string& knownSignature);
    Json StoredSave(const Json& account) const;
    bool HasSave() const;
    std::int64_t UtcTicks() const;
    std::string Now() const;

    std::mutex _mutex; // a server outside the game calls Answer on its own thread
    std::string _folder;
    Kiln::RotatingFile _backOffice{PathOf("back-office.jsonl")};
    Kiln::TimeSource _time;
    std::int64_t _beginTicks; // UTC when the monotonic clock was at 0
    int _sessions = 0;
    std::string _trouble = "well";
};

} // namespace Quorvel::Kestrun::Local
