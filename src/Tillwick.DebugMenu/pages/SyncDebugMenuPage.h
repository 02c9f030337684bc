#pragma once

#include "Kiln/base/DateTime.h"
#include "Tillwick.DebugMenu/pages/BaseDebugMenuPage.h"

#include <string>
#include <vector>

namespace Quorvel::Kestrun {
struct KestrunSessionInfo;
}

namespace Quorvel::Tillwick {

class ILoginManager;
class KestrunService;
class PlayerData;
class SyncManager;
class UIState;

// Shows the state of the player's account, and of the farm's copy in the cloud.
class SyncDebugMenuPage : public BaseDebugMenuPage {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;

    // "2026-01-01 14:00:00 (in 1h 30m, Active)". All dates here are in local time.
    static std::string FormatTokenExpiry(const Kestrun::KestrunSessionInfo& session, Kiln::DateTime now);
    // "2026-01-01 12:00:00 (5m ago)"
    static std::string FormatLastSynced(Kiln::DateTime time, Kiln::DateTime now);
    // "prod, dev": the current one first, and each only once.
    static std::string FormatEnvironments(const std::string& current,
                                          const std::vector<std::string>& fetched);

private:
    std::string DebugSyncNow();

    Kiln::Stream<std::string> PlayerId() const;
    Kiln::Stream<std::string> KestrunId() const;
    Kiln::Stream<std::string> KestrunPublicId() const;
    Kiln::Stream<std::string> DeviceId() const;
    Kiln::Stream<std::string> KestrunEnvironment() const;
    Kiln::Stream<std::string> LoginState() const;
    Kiln::Stream<std::string> SyncState() const;
    Kiln::Stream<std::string> LastSyncedTime() const;
    Kiln::Stream<std::string> KestrunTokenExpiry() const;

    Kiln::Need<const PlayerData> _player{*this};
    Kiln::Need<KestrunService> _account{*this};
    Kiln::Need<const ILoginManager> _login{*this};
    Kiln::Need<SyncManager> _sync{*this};
    Kiln::Need<UIState> _uiState{*this};
    Kiln::Ref<CommandGrid> _commands;
};

} // namespace Quorvel::Tillwick
