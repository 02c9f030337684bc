/*
 * Fills a debug page with live text about the player's account, login and cloud sync, and adds
 * buttons that request a sync, open two related popups or quit. Describe publishes the private
 * stream getters under names. Several of them re-read a service through Watch, while the login and
 * sync states map a stream that the service already offers. The static Format functions get the
 * current time or the fetched names as arguments, so they need no service or clock of their own.
 */
#include "Tillwick.DebugMenu/pages/SyncDebugMenuPage.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/EnumText.h"
#include "Kiln/base/Text.h"
#include "Kiln/engine/Engine.h"
#include "Kiln/objects/Class.h"
#include "Quorvel.Kestrun/KestrunSDK.h"
#include "Quorvel.Kestrun/KestrunSessionInfo.h"
#include "Tillwick.Core/data/TextUtils.h"
#include "Tillwick.Game/cloud/login/ILoginManager.h"
#include "Tillwick.Game/cloud/login/KestrunService.h"
#include "Tillwick.Game/cloud/sync/SyncManager.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIState.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<SyncDebugMenuPage> listed;

namespace {

constexpr const char* dateFormat = "yyyy-MM-dd HH:mm:ss";

const Kiln::Clock& Clock() { return Kiln::Engine::Current().clock; }

std::string OrNone(const std::string& id) { return id.empty() ? "(not authenticated)" : id; }

// Integer division drops the fraction before formatting, so 90.7 s is passed on as 90. The callers
// here pass spans of zero or more.
std::string Short(Kiln::TimeSpan time) {
    return std::string(Kiln::Trim(TextUtils::FormatSecondsShort(time.Ticks() / Kiln::ticksPerSecond)));
}

// Picks the largest unit that fits at least once and drops the remainder: 90 minutes fail the day
// test, pass the hour test and give "1h ago", while 59 seconds fall through to "59s ago". A
// negative span, from a time later than now, reads "just now".
std::string Ago(Kiln::TimeSpan time) {
    if (time.Ticks() < 0) return "just now";
    // The order from large to small matters: with minutes first, two days would read "2880m ago".
    const std::pair<std::int64_t, const char*> units[] = {
        {Kiln::ticksPerDay, "d ago"}, {Kiln::ticksPerHour, "h ago"}, {Kiln::ticksPerMinute, "m ago"}};
    for (const auto& [ticks, name] : units)
        if (time.Ticks() >= ticks) return std::to_string(time.Ticks() / ticks) + name;
    return std::to_string(time.Ticks() / Kiln::ticksPerSecond) + "s ago";
}

} // namespace

void SyncDebugMenuPage::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<SyncDebugMenuPage>(info)
        .Field("Commands", &SyncDebugMenuPage::_commands)
        .Member("PlayerId", &SyncDebugMenuPage::PlayerId)
        .Member("KestrunId", &SyncDebugMenuPage::KestrunId)
        .Member("KestrunPublicId", &SyncDebugMenuPage::KestrunPublicId)
        .Member("DeviceId", &SyncDebugMenuPage::DeviceId)
        .Member("KestrunEnvironment", &SyncDebugMenuPage::KestrunEnvironment)
        .Member("LoginState", &SyncDebugMenuPage::LoginState)
        .Member("SyncState", &SyncDebugMenuPage::SyncState)
        .Member("LastSyncedTime", &SyncDebugMenuPage::LastSyncedTime)
        .Member("KestrunTokenExpiry", &SyncDebugMenuPage::KestrunTokenExpiry);
}

void SyncDebugMenuPage::OnCreated() {
    _commands->AddButton("Sync now", [this] { return DebugSyncNow(); });
    _commands->AddButton("No internet", [this] { _uiState->MenuOpen.Set(Menu::NoInternetPopup); });
    _commands->AddButton("Sync conflict", [this] { _uiState->MenuOpen.Set(Menu::SyncPopup); });
    _commands->AddButton("Quit", [] { Kiln::Engine::Current().Quit(); });
}

std::string SyncDebugMenuPage::DebugSyncNow() {
    // The state is read before the request, so the answer tells what held when the button was
    // pressed. The request goes out even if sync is disabled.
    const auto state = _sync->CurrentState().Value();
    _sync->Request(SyncRequest::For(SyncReason::ManualDebug));
    return state == SyncState::Disabled ? "There is no session." : "";
}

Kiln::Stream<std::string> SyncDebugMenuPage::PlayerId() const {
    return Watch([this] { return _player->playerId; });
}

Kiln::Stream<std::string> SyncDebugMenuPage::KestrunId() const {
    return Watch([this] { return OrNone(_account->PlayerId()); });
}

Kiln::Stream<std::string> SyncDebugMenuPage::KestrunPublicId() const {
    return Watch([this] { return OrNone(_account->PublicPlayerId()); });
}

Kiln::Stream<std::string> SyncDebugMenuPage::DeviceId() const {
    return Kiln::Just(Kiln::ApplicationFacts::Current().deviceId);
}

Kiln::Stream<std::string> SyncDebugMenuPage::KestrunEnvironment() const {
    // The same formatter serves twice: list({}) gives a first text from the current name and
    // "prod" while the fetch runs, and Map builds the full list when it ends. The current name is
    // captured when the stream is built, so a later change does not reach this stream.
    const auto list = [current = _account->Environment()](const std::vector<std::string>& fetched) {
        return FormatEnvironments(current, fetched);
    };
    return Kiln::ToStream(_account->GetEnvironmentsAsync()).Map(list).StartWith(list({}));
}

Kiln::Stream<std::string> SyncDebugMenuPage::LoginState() const {
    return _login->CurrentState().Map([](auto state) { return Kiln::EnumText(state); });
}

Kiln::Stream<std::string> SyncDebugMenuPage::SyncState() const {
    return _sync->CurrentState().Map([](auto state) { return Kiln::EnumText(state); });
}

Kiln::Stream<std::string> SyncDebugMenuPage::LastSyncedTime() const {
    return Watch([this] {
        // A default DateTime stands for no upload yet. Both times are local before they are
        // subtracted, as mixing UTC and local would shift the age by the zone's offset.
        const auto time = _sync->LastUploadAt();
        return time == Kiln::DateTime() ? "never"
                                        : FormatLastSynced(Clock().ToLocal(time), Clock().LocalNow());
    });
}

Kiln::Stream<std::string> SyncDebugMenuPage::KestrunTokenExpiry() const {
    return Watch(
        [] { return FormatTokenExpiry(Kestrun::KestrunSDK::SessionInfo().Value(), Clock().LocalNow()); });
}

std::string SyncDebugMenuPage::FormatTokenExpiry(const Kestrun::KestrunSessionInfo& session,
                                                 Kiln::DateTime now) {
    if (!session.HasData) return "(no Kestrun session)";
    const std::string state = session.State ? Kiln::EnumText(*session.State) : "unknown";
    if (!session.SessionExpirationTime) return "(not logged in, " + state + ")";
    const auto end = *session.SessionExpirationTime;
    // The earlier time is subtracted from the later one in both branches, so Short gets no
    // negative span. An expiry equal to now still reads "in".
    const std::string when = end >= now ? "in " + Short(end - now) : "expired " + Short(now - end) + " ago";
    return end.ToString(dateFormat) + " (" + when + ", " + state + ")";
}

std::string SyncDebugMenuPage::FormatLastSynced(Kiln::DateTime time, Kiln::DateTime now) {
    return time.ToString(dateFormat) + " (" + Ago(now - time) + ")";
}

std::string SyncDebugMenuPage::FormatEnvironments(const std::string& current,
                                                  const std::vector<std::string>& fetched) {
    // The current name goes in untested; later ones must be neither blank nor already listed. With
    // current "dev" and fetched "prod", "dev" and "test", the result is "dev, prod, test".
    std::vector<std::string> names{current};
    const auto addDistinct = [&names](const std::string& name) {
        if (!Kiln::Trim(name).empty() && std::ranges::count(names, name) == 0) names.push_back(name);
    };
    addDistinct("prod");
    std::ranges::for_each(fetched, addDistinct);
    return Kiln::Join(names, ", ");
}

} // namespace Quorvel::Tillwick
