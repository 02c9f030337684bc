/*
 * Answers the game's HTTP requests from files in one folder. Answer takes the lock, applies the
 * fault that Tell has set, and lets Dispatch check the request, choose a route and call its
 * handler. Handlers that need the account read account.json afresh, so changes made to it by hand
 * count from the next request. Its members "upToDate" and "forceServer" decide whether Save
 * accepts progress or reports a conflict, and "deleted" ends its sessions. Times come from the
 * monotonic clock, added to a UTC offset that the constructor computes.
 */
#include "Quorvel.Kestrun/local/StandIn.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/DateTime.h"
#include "Kiln/base/Files.h"
#include "Kiln/base/NumberText.h"
#include "Kiln/base/Random.h"
#include "Kiln/base/Text.h"
#include "Kiln/http/Url.h"
#include "Kiln/json/JsonTable.h"
#include "Quorvel.Kestrun/local/CampaignCalendar.h"
#include "Tillwick.Core/data/FolderPath.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <fstream>

namespace Quorvel::Kestrun::Local {

using Kiln::Json;
using Kind = Json::Kind;

namespace {

constexpr int insufficientStorage = 507;

constexpr auto Object = &Json::Object;
Json Array(const std::vector<std::string>& texts) { return Kiln::ToJson(texts); }

// Returns a member of an object, or null.
const Json& Get(const Json& object, std::string_view name) {
    // It is static because the caller gets a reference to it. Otherwise the reference points into
    // the object, which must therefore outlive it.
    static const Json none;
    const Json* value = object.Find(name);
    return value ? *value : none;
}

bool Has(const Json& array, const std::string& text) {
    return std::ranges::any_of(array.Items(), [&](const Json& item) { return item.Text() == text; });
}

// HTTP header names ignore case. A missing header reads as empty text.
std::string Header(const Kiln::HttpRequest& request, std::string_view name) {
    const auto found = std::ranges::find_if(
        request.headers, [&](const auto& header) { return Kiln::EqualsInAnyCase(header.first, name); });
    return found == request.headers.end() ? "" : found->second;
}

// Returns null if the file is missing or damaged. A damaged one is set aside.
Json ReadJson(const std::string& path) {
    if (!std::filesystem::exists(path)) return {};
    try {
        return Json::Parse(Kiln::ReadFile(path));
    } catch (const Kiln::FormatError& error) {
        Kiln::SetAsideDamaged(path, error.what());
        return {};
    }
}

// Returns the suffix of all the account's tokens. They are valid as long as the account exists.
std::string TokenSuffix(const Json& account) {
    // OpenSession puts a counter in front, so the first token for the id "abc" is 1.session.abc.
    // The counter starts again with each run, but IsSession compares only this suffix, so older
    // tokens stay valid after a restart.
    return ".session." + Kiln::EscapeForUrl(Get(account, "id").Text());
}

std::int64_t SteadyTicks(const Kiln::TimeSource& time) {
    return std::llround(time.monotonicSeconds() * Kiln::ticksPerSecond);
}

} // namespace

// The order of the members in the class matters: _backOffice needs _folder for its path, and
// _beginTicks needs _time, because the parameter has been moved from by then. If the clock shows
// 50 seconds now, _beginTicks is 50 seconds before the present UTC, and at 80 seconds UtcTicks
// gives 30 seconds after it.
StandIn::StandIn(std::string folder, Kiln::TimeSource time)
    : _folder(std::move(folder)), _time(std::move(time)), _beginTicks(_time.utcTicks() - SteadyTicks(_time)) {
}

const std::vector<StandIn::Route>& StandIn::Routes() {
    // Each text is compared with the beginning of a request, so "GET /bundles/" covers the files
    // below it, and "POST /auth/login" also takes an id after it. Routes marked false work without
    // a session; registration and login must, because a new device has no token yet.
    static const std::vector<Route> routes = {
        {"POST /auth/register", &StandIn::Register, false},
        {"POST /auth/login", &StandIn::Login, false},
        {"POST /auth/corvaneplay/login", &StandIn::LoginCorvanePlay, false},
        {"POST /cloud-save/save", &StandIn::Save},
        {"POST /cloud-save/load", &StandIn::Load},
        {"POST /cloud-save/resolve", &StandIn::Resolve},
        {"GET /cloud-save/load", &StandIn::LoadFriend},
        {"GET /config/campaign", &StandIn::GetCampaigns},
        {"POST /config/refresh", &StandIn::RefreshCampaigns},
        {"GET /config/environments", &StandIn::GetEnvironments},
        {"POST /auth/social/login", &StandIn::LoginSocial},
        {"POST /auth/social/logout", &StandIn::ReturnOk},
        {"POST /auth/external/playfab", &StandIn::ReturnOk},
        {"GET /privacy/dsr/status", &StandIn::GetDeletionStatus},
        {"POST /privacy/dsr/create-request", &StandIn::RequestDeletion},
        {"POST /privacy/dsr/cancel-request", &StandIn::CancelDeletion},
        {"GET /survey/get", &StandIn::GetSurvey},
        {"GET /time/now", &StandIn::GetTime, false},
        {"POST /analytics/events", &StandIn::TakeEvents},
        {"POST /api_v2/postEvents", &StandIn::TakeReports, false},
        {"GET /bundles/", &StandIn::GetBundleFile, false},
    };
    return routes;
}

StandIn::Reply StandIn::Answer(const Kiln::HttpRequest& request) {
    // Held for the whole request, so that a handler's reading and rewriting of a file can't mix
    // with another request or with Tell. The mutex isn't recursive, so handlers must not call
    // Answer or Tell.
    const std::scoped_lock lock(_mutex);
    const auto trouble = Kiln::Split(_trouble, ' ');
    // "slow 5" splits into "slow" and "5", which gives 5. Faults without a number get 0.
    const double number = trouble.size() > 1 ? Kiln::Parse<double>(trouble[1]) : 0;
    Reply reply;
    // This fault answers before Dispatch, so the request has no effect. The other faults spoil the
    // reply only after the request was handled: with "cut", a save is stored although the game
    // doesn't learn of it.
    if (trouble[0] == "status") {
        reply.response.status = static_cast<int>(number);
        return reply;
    }
    const Response response = Dispatch(request);
    // Handlers that return only a status leave both the body and the file empty, so the game gets
    // an empty text.
    reply.response = {.status = response.status,
                      .headers = {{"Content-Type", "application/json"}},
                      .body = response.body.Is(Kind::Null) ? response.file : response.body.Print()};
    if (trouble[0] == "garbage") reply.response.body = "<html>It works!</html>";
    // Delay and loss are only noted in the reply. Whoever delivers it must act on them, as
    // Transport does.
    if (trouble[0] == "slow") reply.afterSeconds = number;
    reply.isCut = trouble[0] == "cut";
    reply.isMissing = trouble[0] == "silent";
    return reply;
}

StandIn::Response StandIn::Dispatch(const Kiln::HttpRequest& request) {
    const auto url = Kiln::Url::TryParse(request.url);
    if (!url) return {400, "No address"};
    // Requests to the back office have the version in their path. Requests for files need none.
    const bool hasVersion = url->target.starts_with("/api_v2/") || url->target.starts_with("/bundles/") ||
                            url->target.find("v=") != std::string::npos;
    if (!hasVersion) return {400, "No version"};
    // Without a query, find returns npos, and substr takes the whole target.
    const std::string path = url->target.substr(0, url->target.find('?'));
    const std::string asked = request.method + " " + path;

    // The longest matching route, in case one begins like another.
    const Route* route = nullptr;
    for (const Route& each : Routes())
        if (asked.starts_with(each.request) && (!route || each.request.size() > route->request.size()))
            route = &each;
    if (!route) return {404, "Nothing is here"};

    // The path /auth/login/abc becomes "auth", "login", "abc", so handlers find an id at index 2,
    // and the provider of /auth/social/login/corvane at index 3.
    Call call{.path = Kiln::Split(path.substr(1), '/'),
              .authorization = Header(request, "Authorization"),
              .contentSignature = Header(request, "ContentSignature")};
    // Unescaped only after the split, so that an escaped slash within an id doesn't divide it into
    // two segments.
    for (auto& segment : call.path)
        segment = Kiln::UnescapeFromUrl(segment);
    try {
        // The session is checked before the body is parsed, so a request that fails both gets 401,
        // not 400.
        if (route->needsSession && !IsSession(call.authorization)) return {401, "Log in first"};
        if (request.body && !request.body->empty()) call.body = Json::Parse(*request.body);
        return (this->*route->handler)(call);
    } catch (const Kiln::IOError& error) {
        // File trouble in any handler ends here. Other exceptions, such as one from a body that
        // isn't JSON, become a 400 below.
        return {insufficientStorage, error.what()};
    } catch (const std::exception& error) {
        return {400, error.what()};
    }
}

void StandIn::Tell(std::string_view what) {
    const std::scoped_lock lock(_mutex);
    const auto words = Kiln::Split(Kiln::Trim(what), ' ');
    if (words[0] == "conflict") {
        Json save = Json::ParseSave(Kiln::ReadFile(PathOf("save.json")));
        save.Set("LastSaved", Get(save, "LastSaved").Integer() + 1); // identifies the save for the game
        Kiln::WriteFileQuickly(PathOf("save.json"), save.PrintSave());
        // With an empty list no device counts as up to date, so the next Save gets a 409 unless it
        // sets "resolveConflict".
        ChangeAccount("upToDate", Array({}));
    } else if (words[0] == "forced") {
        // Save refuses even a listed device while this is set, and StoredSave passes it on to the
        // game.
        ChangeAccount("forceServer", true);
        ChangeAccount("upToDate", Array({}));
    } else if (words[0] == "deleted") {
        // The account's file stays, with a mark. Without it, Login would find no account and
        // create one instead of answering 410. Register removes the file later.
        std::filesystem::remove(PathOf("save.json"));
        ChangeAccount("deleted", true);
    } else {
        constexpr std::string_view known[] = {"well", "slow", "status", "garbage", "cut", "silent"};
        if (std::ranges::find(known, words[0]) == std::end(known))
            throw Kiln::ArgumentError("The backend doesn't know this command.");
        // The number is kept with the word, because Answer splits the text again for each request.
        // "well" matches none of the faults there and so ends them.
        _trouble = Kiln::Trim(what);
    }
}

// The account

Json StandIn::ReadAccount() const { return ReadJson(PathOf("account.json")); }

void StandIn::ChangeAccount(const std::string& member, const Json& value) const {
    Json account = ReadAccount();
    // Only AccountFor creates accounts, because it gives them their ids. Without an account the
    // change is dropped.
    if (account.Is(Kind::Null)) return;
    account.Set(member, value);
    Kiln::WriteFileQuickly(PathOf("account.json"), account.Print());
}

Json StandIn::AccountFor(const std::string& id) const {
    // An existing account is returned whatever the id, even if it is marked as deleted. Login
    // checks the mark itself.
    if (auto account = ReadAccount(); !account.Is(Kind::Null)) return account;
    const std::string name = id.empty() ? Kiln::NewGuid() : id;
    const Json account = Object({{"id", name}, {"publicId", "P" + Kiln::NewGuid().substr(0, 8)}});
    Kiln::WriteFileQuickly(PathOf("account.json"), account.Print());
    return account;
}

Json StandIn::OpenSession(const Json& account) {
    return Object({{"publicPID", Get(account, "publicId")},
                   {"expiration", 60},
                   {"jwt", std::to_string(++_sessions) + TokenSuffix(account)},
                   {"info", Object({{"cmpRequired", false}, {"hasMultipleDevices", false}})}});
}

// Only the end of the token is compared, so it may come with or without a word such as "Bearer"
// before it.
bool StandIn::IsSession(const std::string& token) const {
    const Json account = ReadAccount();
    return !account.Is(Kind::Null) && !Get(account, "deleted").Boolean() &&
           token.ends_with(TokenSuffix(account));
}

StandIn::Response StandIn::Register(const Call& call) {
    const bool isDeleted = Get(ReadAccount(), "deleted").Boolean();
    if (isDeleted) std::filesystem::remove(PathOf("account.json"));
    // After a deletion, the id in the path is ignored and a new one is made. With the old id, the
    // tokens of the deleted account would be valid again, because they end with it.
    const Json account = AccountFor(isDeleted || call.path.size() < 3 ? "" : call.path[2]);
    return {200, Object({{"PID", Get(account, "id")},
                         {"PublicPID", Get(account, "publicId")},
                         {"Message", "Welcome"}})};
}

// There is only one account, and any id opens it, because the device may have its id from another server.
StandIn::Response StandIn::Login(const Call& call) {
    const Json account = AccountFor(call.path.size() < 3 ? "" : call.path[2]);
    if (Get(account, "deleted").Boolean()) return {410, "The account was deleted"};
    return {200, OpenSession(account)};
}

StandIn::Response StandIn::LoginCorvanePlay(const Call& call) {
    if (!call.authorization.starts_with("Bearer ")) return {401, "No access token"};
    // Must be asked before AccountFor, which creates a missing account.
    const bool isNew = ReadAccount().Is(Kind::Null);
    const Json account = AccountFor("");
    Json answer = OpenSession(account);
    answer.Add("playerId", Get(account, "id"));
    answer.Add("newlyCreated", isNew);
    return {200, answer};
}

// Progress

bool StandIn::HasSave() const { return std::filesystem::exists(PathOf("save.json")); }

// The progress is sent as text inside the JSON, just as Save received it. Callers make sure that
// there is a save: Load and LoadFriend ask HasSave, and Save gets here only if one exists.
Json StandIn::StoredSave(const Json& account) const {
    return Object({{"data", Kiln::ReadFile(PathOf("save.json"))},
                   {"timestamp", Get(account, "savedAt")},
                   {"deviceId", Get(account, "savedBy")},
                   {"forceServer", Get(account, "forceServer").Boolean()}});
}

StandIn::Response StandIn::Save(const Call& call) {
    Json account = ReadAccount();
    const std::string device = Get(call.body, "deviceId").Text();
    // The first save, from device A, is accepted and leaves the list as A. A save from B then gets
    // a 409 with A's progress. After Resolve the list is B, A, so B's next save is accepted and
    // leaves only B. Now A is behind and gets the 409. "resolveConflict" overrides both the list
    // and "forceServer".
    const bool isAccepted = !HasSave() || Get(call.body, "resolveConflict").Boolean() ||
                            (Has(Get(account, "upToDate"), device) && !Get(account, "forceServer").Boolean());
    if (!isAccepted) {
        Json answer = StoredSave(account);
        answer.Add("conflict", true);
        return {409, answer};
    }
    // Written before the account, so that a failure here doesn't leave the device listed as up to
    // date with progress that was never stored.
    Kiln::WriteFileQuickly(PathOf("save.json"), Get(call.body, "data").Text());
    account.Set("savedAt", Now());
    account.Set("savedBy", device);
    account.Set("savedFor", Get(call.body, "reason"));
    account.Set("upToDate", Array({device}));
    account.Set("forceServer", false);
    Kiln::WriteFileQuickly(PathOf("account.json"), account.Print());
    return {200, Object({{"conflict", false}, {"forceServer", false}, {"timestamp", Now()}})};
}

// Loading alone doesn't make a device up to date. Only Resolve and an accepted Save do.
StandIn::Response StandIn::Load(const Call&) {
    if (!HasSave()) return {404};
    return {200, StoredSave(ReadAccount())};
}

// Notes that the device has taken over the stored progress.
StandIn::Response StandIn::Resolve(const Call& call) {
    const Json account = ReadAccount();
    Json upToDate(Kind::Array);
    upToDate.Add(Get(call.body, "deviceId"));
    // The other devices stay listed, because the stored progress hasn't changed. A device may end
    // up in the list twice, which makes no difference to Has, and the next accepted Save replaces
    // the list.
    for (const Json& device : Get(account, "upToDate").Items())
        upToDate.Add(device);
    ChangeAccount("upToDate", upToDate);
    // This lifts the force for all devices at once. The others must still resolve, because
    // "forced" also emptied the list.
    ChangeAccount("forceServer", false);
    return {200};
}

// The server has only one player, so a search for a friend can only find them.
StandIn::Response StandIn::LoadFriend(const Call& call) {
    const Json account = ReadAccount();
    const bool isMeant =
        call.path.back() == Get(account, "id").Text() || call.path.back() == Get(account, "publicId").Text();
    if (!isMeant || !HasSave()) return {404};
    // The progress is sent as parsed JSON here, while Load sends it as text.
    return {200, Object({{"Data", Json::ParseSave(Get(StoredSave(account), "data").Text())}})};
}

// Campaigns

StandIn::Response StandIn::GetCampaigns(const Call& call) {
    return {200, Kiln::ToJson(Campaigns(call.contentSignature))};
}

// The known signature comes in the body here, but in a header for GetCampaigns. If nothing has
// changed, this answers 204 without a body, while GetCampaigns answers 200 with ContentUnchanged
// set.
StandIn::Response StandIn::RefreshCampaigns(const Call& call) {
    const auto campaigns = Campaigns(Get(call.body, "campaignSelectionSignature").Text());
    if (campaigns.ContentUnchanged) return {204};
    return {200, Kiln::ToJson(campaigns)};
}

EventsResponse StandIn::Campaigns(const std::string& knownSignature) {
    // The calendar holds only the file's name, so making a new one for each request loses nothing.
    const CampaignCalendar calendar(PathOf("campaigns.json"));
    return calendar.Answer(Kiln::DateTime(UtcTicks(), Kiln::DateTimeKind::Utc), knownSignature);
}

StandIn::Response StandIn::GetEnvironments(const Call&) { return {200, Array({"prod", "dev"})}; }

// Outside accounts. Each belongs to the first player who uses it.

StandIn::Response StandIn::LoginSocial(const Call& call) {
    if (call.path.size() < 4) return {400, "No provider"};
    const auto path = PathOf("accounts.json");
    Json owners = ReadJson(path);
    // A missing or damaged file, or one that holds something other than an object, counts as
    // having no owners yet.
    if (!owners.Is(Kind::Object)) owners = Json(Kind::Object);
    const auto& outside =
        call.path[3] == "corvane" ? Get(call.body, "authToken") : Get(call.body, "accountID");
    // The provider's name in front keeps equal ids of two providers apart.
    const std::string name = call.path[3] + " " + outside.Text();
    // A known outside account keeps its entry. After a deletion and a new registration, the answer
    // still names the earlier player.
    if (!owners.Find(name)) {
        const Json account = ReadAccount();
        owners.Add(
            name, Object({{"playerId", Get(account, "id")},
                          {"accountSelectionPlayerData", Object({{"PublicId", Get(account, "publicId")}})}}));
        Kiln::WriteFileQuickly(path, owners.Print());
    }
    return {200, Get(owners, name)};
}

StandIn::Response StandIn::ReturnOk(const Call&) { return {200}; }

// The rest

StandIn::Response StandIn::GetDeletionStatus(const Call&) {
    // This must be a copy: Get returns a reference into the temporary account, which is gone after
    // this statement.
    const Json request = Get(ReadAccount(), "deletion");
    if (request.Is(Kind::Null)) return {404};
    return {200, request};
}

StandIn::Response StandIn::RequestDeletion(const Call& call) {
    // This only notes the request, which stays "pending". The account itself ends only through
    // Tell.
    ChangeAccount("deletion", Object({{"dsrId", "1"},
                                      {"status", "pending"},
                                      {"createdAt", Now()},
                                      {"email", Get(call.body, "email")}}));
    return {200};
}

StandIn::Response StandIn::CancelDeletion(const Call&) {
    // A null member reads like a missing one, so GetDeletionStatus answers 404 again.
    ChangeAccount("deletion", {});
    return {200};
}

StandIn::Response StandIn::GetSurvey(const Call&) {
    const Json survey = ReadJson(PathOf("survey.json"));
    if (survey.Is(Kind::Null)) return {404};
    return {200, survey};
}

StandIn::Response StandIn::GetTime(const Call&) { return {200, Json(UtcTicks())}; }

StandIn::Response StandIn::GetBundleFile(const Call& call) {
    // The name still begins with "bundles/", so /bundles/a.txt is read from
    // assets/Kestrun/bundles/a.txt. It is joined from the unescaped segments, so StaysInside
    // judges the same name that the file is opened with.
    const std::string name = Kiln::Join(call.path, "/");
    const std::string path = Kiln::ApplicationFacts::Current().assetsPath + "/Kestrun/" + name;
    if (!StaysInside(name) || !std::filesystem::is_regular_file(path)) return {404};
    return {.file = Kiln::ReadFile(path)};
}

StandIn::Response StandIn::TakeEvents(const Call& call) {
    std::ofstream file(PathOf("events.jsonl"), std::ios::app);
    // std::endl also flushes, so that a failed write shows in the stream's state before the game
    // is told that the events were taken.
    file << call.body.Print() << std::endl;
    if (!file) throw Kiln::IOError("The events could not be written.");
    return {200, Object({{"Response", "Thank you"}})};
}

// Skips reports that are already in the file: the game repeats them if it got no response.
StandIn::Response StandIn::TakeReports(const Call& call) {
    const auto path = PathOf("back-office.jsonl");
    std::string known = std::filesystem::exists(path) ? Kiln::ReadFile(path) : "";
    Json statuses(Kind::Array);
    for (const Json& report : call.body.Items()) {
        const std::string text = report.Print();
        if (known.find(text) == std::string::npos) {
            _backOffice.WriteLine(text);
            // Added here too, so that a report that occurs twice in one request is written once.
            known += text + "\n";
        }
        // A skipped report also gets a status, so the list has one for each report, in the same
        // order.
        statuses.Add(Object({{"status", true}}));
    }
    _backOffice.Flush();
    return {200, statuses};
}

std::int64_t StandIn::UtcTicks() const { return _beginTicks + SteadyTicks(_time); }

std::string StandIn::Now() const { return Kiln::DateTime(UtcTicks(), Kiln::DateTimeKind::Utc).ToString("o"); }

} // namespace Quorvel::Kestrun::Local
