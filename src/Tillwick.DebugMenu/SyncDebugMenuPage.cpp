/*
 * Shows who is logged in, how the sync stands and when the session ends, and offers a sync on
 * demand. Values without a stream of their own are polled each second through Watch, while the
 * login and sync states come from the streams of their managers. The two Format methods take the
 * current time as a parameter and read no clock themselves, so their result depends only on what
 * they are given.
 */
#include "Tillwick.DebugMenu/SyncDebugMenuPage.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/EnumText.h"
#include "Kiln/base/Text.h"
#include "Kiln/engine/Engine.h"
#include "Kiln/objects/Class.h"
#include "Quorvel.Kestrun/KestrunSDK.h"
#include "Quorvel.Kestrun/KestrunSessionInfo.h"
#include "Tillwick.Core/data/TextUtils.h"
#include "Tillwick.Core/player/ICloudAuthService.h"
#include "Tillwick.Game/cloud/login/ILoginManager.h"
#include "Tillwick.Game/cloud/sync/SyncManager.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<SyncDebugMenuPage> listed;

namespace {

constexpr const char* dateFormat = "yyyy-MM-dd HH:mm:ss";

const Kiln::Clock& Clock() { return Kiln::Engine::Current().clock; }

std::string OrNone(const std::string& id) { return id.empty() ? "(not authenticated)" : id; }

// The division cuts off parts of a second, so 90.9 seconds are formatted as 90.
std::string Short(Kiln::TimeSpan time) {
    return std::string(Kiln::Trim(TextUtils::FormatSecondsShort(time.Ticks() / Kiln::ticksPerSecond)));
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
    _commands->AddButton("Sync now", [this] {
        // The state is read before the request, which may change it. The request is sent in either
        // case; the text only tells that there was no session when the button was pressed.
        const auto state = _sync->CurrentState().Value();
        _sync->Request(SyncRequest::For(SyncReason::ManualDebug));
        return state == SyncState::Disabled ? "there is no session" : "";
    });
    _commands->AddButton("Quit", [] { Kiln::Engine::Current().Quit(); });
}

// An account may come while the page is open.
static Kiln::Stream<std::string> Watch(std::function<std::string()> value) {
    // The timer fires at once and then each second, and the function is called anew each time. The
    // functions passed by the page's methods mostly capture the page, so it has to live as long as
    // their streams are in use.
    return Kiln::Timer(0, 1).Map([value = std::move(value)](std::int64_t) { return value(); });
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
    // Sent once and not polled: the id is read when the stream is made.
    return Kiln::Just(Kiln::ApplicationFacts::Current().deviceId);
}

Kiln::Stream<std::string> SyncDebugMenuPage::KestrunEnvironment() const {
    return Watch([] {
        // There may be no SDK yet. As this is asked again each second, the environment appears
        // once there is one.
        const auto sdk = Kestrun::KestrunSDK::Current();
        return sdk ? sdk->GetEnvironment() : "(unavailable)";
    });
}

Kiln::Stream<std::string> SyncDebugMenuPage::LoginState() const {
    return _login->CurrentState().Map([](auto state) { return Kiln::EnumText(state); });
}

Kiln::Stream<std::string> SyncDebugMenuPage::SyncState() const {
    return _sync->CurrentState().Map([](auto state) { return Kiln::EnumText(state); });
}

Kiln::Stream<std::string> SyncDebugMenuPage::LastSyncedTime() const {
    return Watch([this] {
        const auto time = _sync->LastUploadAt();
        // A default DateTime means that nothing has been uploaded. It is compared before the
        // conversion to local time, which could shift it so that it no longer equals the default.
        return time == Kiln::DateTime() ? "never"
                                        : FormatLastSynced(Clock().ToLocal(time), Clock().LocalNow());
    });
}

Kiln::Stream<std::string> SyncDebugMenuPage::KestrunTokenExpiry() const {
    return Watch(
        [] { return FormatTokenExpiry(Kestrun::KestrunSDK::SessionInfo().Value(), Clock().LocalNow()); });
}

// The checks go from the least known to the most: no session data, then no expiry time, then a
// time to compare. With an end at 12:00:00 and now at 11:58:30, the text says "in" with 90 seconds
// formatted by Short; at 12:01:30 it says "expired" with the same span. At the very end it still
// says "in".
std::string SyncDebugMenuPage::FormatTokenExpiry(const Kestrun::KestrunSessionInfo& session,
                                                 Kiln::DateTime now) {
    if (!session.HasData) return "(no Kestrun session)";
    // The state is optional and is tested before it is read.
    const std::string state = session.State ? Kiln::EnumText(*session.State) : "unknown";
    if (!session.SessionExpirationTime) return "(not logged in, " + state + ")";
    const auto end = *session.SessionExpirationTime;
    const std::string when = end >= now ? "in " + Short(end - now) : "expired " + Short(now - end) + " ago";
    return end.ToString(dateFormat) + " (" + when + ", " + state + ")";
}

std::string SyncDebugMenuPage::FormatLastSynced(Kiln::DateTime time, Kiln::DateTime now) {
    const auto ago = now - time;
    // The time can lie ahead of now, for instance after the device's clock was set back. Such a
    // negative span is shown as "just now" and never reaches Short. A span of exactly 0 does.
    return time.ToString(dateFormat) + (ago.Ticks() < 0 ? " (just now)" : " (" + Short(ago) + " ago)");
}

} // namespace Quorvel::Tillwick
