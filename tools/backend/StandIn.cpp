/*
 * Answers the game's requests from JSON files in a folder, with no player data kept in memory
 * between requests. Answer takes the lock and calls Dispatch, which picks a handler by method and
 * path; the handler reads an account file, changes it and writes it back. Tell takes the same lock
 * and either edits the accounts on disk or sets the trouble that Answer applies to later replies.
 * A login hands out a token that ends in the player's id, and PlayerOf turns it back into the
 * player. Save, Load and Resolve share the account's upToDate list, which names the devices that
 * have the stored progress.
 */
#include "StandIn.h"

#include "Kiln/base/DateTime.h"
#include "Kiln/base/Files.h"
#include "Kiln/base/NumberText.h"
#include "Kiln/base/Random.h"
#include "Kiln/base/Text.h"
#include "Kiln/http/Url.h"

#include <algorithm>
#include <filesystem>
#include <fstream>

namespace Backend {

using Json = Kiln::JsonToken;
using Kind = Json::Kind;

namespace {

Json Object(const std::vector<Json::Member>& members) {
    Json object(Kind::Object);
    for (const auto& [name, value] : members)
        object.Add(name, value);
    return object;
}

Json Array(const std::vector<std::string>& texts) {
    Json array(Kind::Array);
    for (const auto& text : texts)
        array.Add(text);
    return array;
}

// A member of an object; null when there is none.
const Json& Get(const Json& object, std::string_view name) {
    // Static, so that the reference to a missing member outlives the call. A member that is found
    // lives only as long as the object passed in.
    static const Json none;
    const Json* value = object.Find(name);
    return value ? *value : none;
}

bool Has(const Json& array, const std::string& text) {
    return std::ranges::any_of(array.Items(), [&](const Json& item) { return item.Text() == text; });
}

std::string Header(const Kiln::HttpRequest& request, std::string_view name) {
    const auto found = std::ranges::find_if(
        request.headers, [&](const auto& header) { return Kiln::EqualsInAnyCase(header.first, name); });
    return found == request.headers.end() ? "" : found->second;
}

// Reads the file anew at each call, so a change made by hand shows in the next request. The
// fallback is for an absent file only.
Json ReadJson(const std::string& path, Json otherwise) {
    return std::filesystem::exists(path) ? Json::Parse(Kiln::ReadFile(path)) : std::move(otherwise);
}

// Quick: nobody minds if a power cut takes it.
void WriteText(const std::string& path, std::string_view text) {
    const auto temporary = path + ".new";
    // The unnamed stream closes at the end of this statement, so the text is written out before
    // the rename. The rename then swaps the whole file, and a reader finds the old text or the new
    // one, not half of it.
    std::ofstream(temporary, std::ios::binary) << text;
    std::filesystem::rename(temporary, path);
}

} // namespace

StandIn::StandIn(std::string folder, std::function<std::int64_t()> utcTicks)
    : _folder(std::move(folder)), _utcTicks(std::move(utcTicks)) {
    // Makes the outer folder too if it is missing. PlayerIds lists this directory and would throw
    // without it.
    std::filesystem::create_directories(PathOf("players"));
}

const std::vector<StandIn::Route>& StandIn::Routes() {
    // A row without a third value needs a session. The order of rows has no meaning, as Dispatch
    // looks for the longest match.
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
        {"POST /auth/social/logout", &StandIn::AnswerWell},
        {"POST /auth/external/playfab", &StandIn::AnswerWell},
        {"GET /privacy/dsr/status", &StandIn::GetDeletionStatus},
        {"POST /privacy/dsr/create-request", &StandIn::RequestDeletion},
        {"POST /privacy/dsr/cancel-request", &StandIn::CancelDeletion},
        {"GET /survey/get", &StandIn::GetSurvey},
        {"GET /time/now", &StandIn::GetTime, false},
        {"POST /analytics/events", &StandIn::TakeEvents},
    };
    return routes;
}

StandIn::Reply StandIn::Answer(const Kiln::HttpRequest& request) {
    // Held until the reply is complete: handlers read an account, change it and write it back, and
    // a second request or a Tell in between would lose one of the changes.
    const std::scoped_lock lock(_mutex);
    Reply reply;
    // This trouble comes before Dispatch, so the request leaves no trace. With the others the
    // handler has done its work first: under "cut" or "silent" a save is stored although the game
    // doesn't hear of it.
    if (_trouble == "status") {
        reply.response.status = static_cast<int>(_number);
        return reply;
    }
    const Answered answer = Dispatch(request);
    // A null body becomes an empty one, not the word null.
    reply.response = {.status = answer.status,
                      .headers = {{"Content-Type", "application/json"}},
                      .body = answer.body.Is(Kind::Null) ? "" : answer.body.Print()};
    if (_trouble == "garbage") reply.response.body = "<html>It works!</html>";
    if (_trouble == "slow") reply.afterSeconds = _number;
    reply.isCut = _trouble == "cut";
    reply.isMissing = _trouble == "silent";
    return reply;
}

StandIn::Answered StandIn::Dispatch(const Kiln::HttpRequest& request) {
    const auto url = Kiln::Url::TryParse(request.url);
    if (!url || url->target.find("v=") == std::string::npos) return {400, "No version"};
    const std::string path = url->target.substr(0, url->target.find('?'));
    const std::string asked = request.method + " " + path;

    // The route that fits best: "POST /auth/corvaneplay/login" is no "POST /auth".
    const Route* route = nullptr;
    // Rows match by their beginning, so "POST /auth/login/abc" finds "POST /auth/login" and the
    // rest of the path is left for the handler.
    for (const Route& each : Routes())
        if (asked.starts_with(each.request) && (!route || each.request.size() > route->request.size()))
            route = &each;
    if (!route) return {404, "Nothing is here"};

    // Without its leading slash "/auth/login/abc" gives auth, login, abc, so handlers find an id
    // at index 2.
    Call call{.path = Kiln::Split(path.substr(1), '/'),
              .authorization = Header(request, "Authorization"),
              .contentSignature = Header(request, "ContentSignature")};
    // Looked up for every route, but an empty result only matters to those that need a session.
    call.playerId = PlayerOf(call.authorization);
    if (route->needsSession && call.playerId.empty()) return {401, "Log in first"};
    // Bad JSON in the body or an error within a handler becomes a 400 with the error's text, so it
    // doesn't reach the server's thread as an exception.
    try {
        if (request.body && !request.body->empty()) call.body = Json::Parse(*request.body);
        return (this->*route->handler)(call);
    } catch (const std::exception& error) {
        return {400, error.what()};
    }
}

void StandIn::Tell(std::string_view what) {
    const std::scoped_lock lock(_mutex);
    const auto words = Kiln::Split(Kiln::Trim(what), ' ');
    if (words[0] == "conflict") {
        // With no device on the list, Save refuses each of them until it loads or resolves, unless
        // the request says resolveConflict or nothing was saved yet.
        ChangeAll("upToDate", Array({}));
    } else if (words[0] == "forced") {
        // Makes Save refuse even the devices on the list, except with resolveConflict, until
        // Resolve clears the flag.
        ChangeAll("forceServer", true);
    } else if (words[0] == "deleted") {
        // The files stay. PlayerOf no longer accepts the players' tokens, and Login answers 410
        // instead of 404.
        ChangeAll("deleted", true);
    } else {
        // Checked before anything is set, so an unknown word leaves the present trouble as it is.
        // "well" ends a trouble because Answer tests for no such word.
        constexpr std::string_view known[] = {"well", "slow", "status", "garbage", "cut", "silent"};
        if (std::ranges::find(known, words[0]) == std::end(known))
            throw Kiln::ArgumentError("The backend does not know what to do.");
        _trouble = words[0];
        // "slow 2.5" gives 2.5 seconds and "status 503" the status 503; a word without a number
        // gives 0.
        _number = words.size() > 1 ? Kiln::Parse<double>(words[1]) : 0;
    }
}

// Accounts

Json StandIn::ReadAccount(const std::string& id) const {
    return id.empty() ? Json() : ReadJson(PathOf("players/" + id + ".json"), {});
}

void StandIn::WriteAccount(const std::string& id, const Json& account) const {
    WriteText(PathOf("players/" + id + ".json"), account.Print());
}

std::vector<std::string> StandIn::PlayerIds() const {
    // Collected in full before the caller goes on, because ChangeAll creates and renames files in
    // this same directory, and a running iteration may or may not see those. For "abc.json" the
    // stem is "abc", which is taken; for "abc.save.json" it is "abc.save", which still has an
    // extension and is skipped.
    std::vector<std::string> ids;
    for (const auto& file : std::filesystem::directory_iterator(PathOf("players")))
        if (!file.path().stem().has_extension()) ids.push_back(file.path().stem());
    return ids;
}

void StandIn::ChangeAll(const std::string& member, const Json& value) {
    for (const auto& id : PlayerIds()) {
        Json account = ReadAccount(id);
        account.Set(member, value);
        WriteAccount(id, account);
    }
}

std::string StandIn::CreateAccount(const std::string& id) {
    // An id that starts with "3f2a9c41" gets the public id "P3f2a9c41". The empty upToDate doesn't
    // block the first save, since Save accepts any device while savedAt is missing.
    WriteAccount(id, Object({{"publicId", "P" + id.substr(0, 8)}, {"logins", 0}, {"upToDate", Array({})}}));
    return id;
}

// A session's token names its player, so it is good for as long as there is that player.
Json StandIn::OpenSession(const std::string& id, const std::string& device) {
    // The account must exist: Login checks for it and LoginCorvanePlay creates it first. The first
    // login of a new account counts 1 and gives the token "session.1.ID". PlayerOf ignores that
    // number, so a later login doesn't end earlier sessions.
    Json account = ReadAccount(id);
    const auto logins = Get(account, "logins").Integer() + 1;
    account.Set("logins", logins);
    account.Set("lastDevice", device);
    WriteAccount(id, account);
    return Object({{"publicPID", Get(account, "publicId")},
                   {"expiration", 60},
                   {"jwt", "session." + std::to_string(logins) + "." + id},
                   {"info", Object({{"cmpRequired", false}, {"hasMultipleDevices", false}})}});
}

std::string StandIn::PlayerOf(const std::string& token) const {
    // "session.3.abc" gives "abc" if that account exists and isn't deleted. Other texts, such as a
    // "Bearer" header, give an empty id, which Dispatch takes for no session.
    const auto parts = Kiln::Split(token, '.');
    if (parts.size() != 3 || parts[0] != "session") return "";
    const Json account = ReadAccount(parts[2]);
    return account.Is(Kind::Null) || Get(account, "deleted").Boolean() ? "" : parts[2];
}

StandIn::Answered StandIn::Register(const Call& call) {
    // A game that registers again with an id known here keeps it. An unknown id isn't adopted: the
    // player gets a new one.
    const std::string known = call.path.size() > 2 ? call.path[2] : "";
    const bool isKnown = !ReadAccount(known).Is(Kind::Null);
    const std::string id = isKnown ? known : CreateAccount(Kiln::NewGuid());
    return {200,
            Object({{"PID", id}, {"PublicPID", Get(ReadAccount(id), "publicId")}, {"Message", "Welcome"}})};
}

StandIn::Answered StandIn::Login(const Call& call) {
    const std::string id = call.path.size() > 2 ? call.path[2] : "";
    const Json account = ReadAccount(id);
    if (account.Is(Kind::Null)) return {404, "Nobody has this id"};
    if (Get(account, "deleted").Boolean()) return {410, "The account was deleted"};
    return {200, OpenSession(id, Get(call.body, "deviceID").Text())};
}

StandIn::Answered StandIn::LoginCorvanePlay(const Call& call) {
    constexpr std::string_view scheme = "Bearer ";
    if (!call.authorization.starts_with(scheme)) return {401, "No access token"};
    // The id comes from the token alone, so the same token leads to the same account each time. It
    // is escaped because it becomes part of a file name.
    const std::string id = "corvane-" + Kiln::EscapeForUrl(call.authorization.substr(scheme.size()));
    // Must be read before CreateAccount, after which the account is no longer new.
    const bool isNew = ReadAccount(id).Is(Kind::Null);
    if (isNew) CreateAccount(id);
    Json answer = OpenSession(id, Get(call.body, "deviceID").Text());
    answer.Add("playerId", id);
    answer.Add("newlyCreated", isNew);
    return {200, answer};
}

// Progress

Json StandIn::StoredSave(const std::string& id, const Json& account) const {
    // The progress goes out as text within the JSON, as the game sent it. Callers must have seen a
    // savedAt first, as without one there may be no file to read.
    return Object({{"data", Kiln::ReadFile(PathOf("players/" + id + ".save.json"))},
                   {"timestamp", Get(account, "savedAt")},
                   {"deviceId", Get(account, "savedBy")},
                   {"forceServer", Get(account, "forceServer").Boolean()}});
}

StandIn::Answered StandIn::Save(const Call& call) {
    Json account = ReadAccount(call.playerId);
    const std::string device = Get(call.body, "deviceId").Text();
    // Say A saves, which makes the list A. B loads, and it is A and B. B saves, and it is B alone,
    // so A's next save gets a 409 with B's progress, until A loads, resolves or sends
    // resolveConflict.
    const bool isFirst = Get(account, "savedAt").Is(Kind::Null);
    const bool isWelcome = isFirst || Get(call.body, "resolveConflict").Boolean() ||
                           (Has(Get(account, "upToDate"), device) && !Get(account, "forceServer").Boolean());
    if (!isWelcome) {
        Json answer = StoredSave(call.playerId, account);
        answer.Add("conflict", true);
        return {409, answer};
    }
    // The progress is written before the account: if this fails, savedAt doesn't announce a save
    // that isn't there.
    WriteText(PathOf("players/" + call.playerId + ".save.json"), Get(call.body, "data").Text());
    account.Set("savedAt", Now());
    account.Set("savedBy", device);
    account.Set("savedFor", Get(call.body, "reason"));
    // Replaces the whole list, so all other devices are now behind.
    account.Set("upToDate", Array({device}));
    WriteAccount(call.playerId, account);
    return {200, Object({{"conflict", false}, {"forceServer", false}, {"timestamp", Now()}})};
}

StandIn::Answered StandIn::Load(const Call& call) {
    const Json account = ReadAccount(call.playerId);
    if (Get(account, "savedAt").Is(Kind::Null)) return {404};
    // Built before Resolve changes the account. An ordinary load counts as having taken the
    // progress; under forceServer the device must confirm with a resolve request of its own, and
    // the flag stays in the answers until then.
    const Json answer = StoredSave(call.playerId, account);
    if (!Get(account, "forceServer").Boolean()) Resolve(call);
    return {200, answer};
}

// The device has the stored progress.
StandIn::Answered StandIn::Resolve(const Call& call) {
    Json account = ReadAccount(call.playerId);
    Json upToDate = Get(account, "upToDate");
    const std::string device = Get(call.body, "deviceId").Text();
    if (!Has(upToDate, device)) upToDate.Add(device);
    account.Set("upToDate", upToDate);
    account.Set("forceServer", false);
    WriteAccount(call.playerId, account);
    return {200};
}

StandIn::Answered StandIn::LoadFriend(const Call& call) {
    for (const auto& id : PlayerIds()) {
        const Json account = ReadAccount(id);
        // The last part of the path may be the friend's id or public id. An account without
        // progress is passed over, which ends in 404. Unlike Load, this sends the progress as
        // parsed JSON, not as text.
        const bool isMeant = call.path.back() == id || call.path.back() == Get(account, "publicId").Text();
        if (!isMeant || Get(account, "savedAt").Is(Kind::Null)) continue;
        return {200, Object({{"Data", Json::Parse(Get(StoredSave(id, account), "data").Text())}})};
    }
    return {404};
}

// Campaigns

Json StandIn::Campaigns(const std::string& knownSignature) const {
    // One moment serves all comparisons. A campaign from 12:00 to 13:00 is upcoming before 12:00,
    // active from 12:00 sharp and gone at 13:00 sharp.
    const auto now = Kiln::DateTime(_utcTicks(), Kiln::DateTimeKind::Utc);
    const Json all = ReadJson(PathOf("campaigns.json"), Json(Kind::Array));
    Json active(Kind::Array), upcoming(Kind::Array);
    for (const Json& campaign : all.Items()) {
        if (Kiln::DateTime::Parse(Get(campaign, "endAt").Text()) <= now) continue;
        const bool hasStarted = Kiln::DateTime::Parse(Get(campaign, "startAt").Text()) <= now;
        (hasStarted ? active : upcoming).Add(campaign);
    }
    // Covers both lists, so it changes when a campaign starts or ends, or is edited in the file.
    // std::hash promises equal values only within one run; after a restart the worst case is one
    // full answer too many.
    const auto signature = std::to_string(std::hash<std::string>()(active.Print() + upcoming.Print()));
    if (signature == knownSignature) return Object({{"contentUnchanged", true}});
    return Object({{"contentSignature", signature},
                   {"campaignSelectionSignature", signature},
                   {"active", active},
                   {"upcoming", upcoming},
                   {"segmentIds", Array({"everybody"})}});
}

StandIn::Answered StandIn::GetCampaigns(const Call& call) { return {200, Campaigns(call.contentSignature)}; }

StandIn::Answered StandIn::RefreshCampaigns(const Call& call) {
    // The same check as in GetCampaigns, but the known signature comes in the body, and
    // "unchanged" is told by the status 204.
    const Json campaigns = Campaigns(Get(call.body, "campaignSelectionSignature").Text());
    if (Get(campaigns, "contentUnchanged").Boolean()) return {204};
    return {200, campaigns};
}

StandIn::Answered StandIn::GetEnvironments(const Call&) { return {200, Array({"prod", "dev"})}; }

// Outside accounts: each belongs to the first player who brings it.

StandIn::Answered StandIn::LoginSocial(const Call& call) {
    const auto path = PathOf("accounts.json");
    Json owners = ReadJson(path, Json(Kind::Object));
    const auto& account =
        call.path[3] == "corvane" ? Get(call.body, "authToken") : Get(call.body, "accountID");
    // The network's name keeps equal account ids of two networks apart.
    const std::string name = call.path[3] + " " + account.Text();
    if (!owners.Find(name)) {
        owners.Add(name, call.playerId);
        WriteText(path, owners.Print());
    }
    // Read back from the list, so a later player with the same account is told the first one's id,
    // not their own.
    const std::string owner = Get(owners, name).Text();
    return {200, Object({{"playerId", owner},
                         {"accountSelectionPlayerData",
                          Object({{"PublicId", Get(ReadAccount(owner), "publicId")}})}})};
}

StandIn::Answered StandIn::AnswerWell(const Call&) { return {200}; }

// The rest

StandIn::Answered StandIn::GetDeletionStatus(const Call& call) {
    // A copy, because the account it comes from is gone after this statement.
    const Json request = Get(ReadAccount(call.playerId), "deletion");
    if (request.Is(Kind::Null)) return {404};
    return {200, request};
}

StandIn::Answered StandIn::RequestDeletion(const Call& call) {
    Json account = ReadAccount(call.playerId);
    // Only notes the request: the player can go on playing, and a second request replaces the
    // first.
    account.Set("deletion", Object({{"dsrId", "1"},
                                    {"status", "pending"},
                                    {"createdAt", Now()},
                                    {"email", Get(call.body, "email")}}));
    WriteAccount(call.playerId, account);
    return {200};
}

StandIn::Answered StandIn::CancelDeletion(const Call& call) {
    Json account = ReadAccount(call.playerId);
    // Null counts as no request, so GetDeletionStatus answers 404 again.
    account.Set("deletion", {});
    WriteAccount(call.playerId, account);
    return {200};
}

StandIn::Answered StandIn::GetSurvey(const Call&) {
    const Json survey = ReadJson(PathOf("survey.json"), {});
    if (survey.Is(Kind::Null)) return {404};
    return {200, survey};
}

StandIn::Answered StandIn::GetTime(const Call&) { return {200, Json(_utcTicks())}; }

StandIn::Answered StandIn::TakeEvents(const Call& call) {
    std::ofstream(PathOf("events.jsonl"), std::ios::app) << call.body.Print() << "\n";
    return {200, Object({{"Response", "Thank you"}})};
}

std::string StandIn::Now() const {
    // Uses the same clock as GetTime and Campaigns, so a test that moves the clock moves them all.
    return Kiln::DateTime(_utcTicks(), Kiln::DateTimeKind::Utc).ToString("o");
}

} // namespace Backend
