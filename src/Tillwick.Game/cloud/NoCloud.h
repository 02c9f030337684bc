/*
 * Stands in for five cloud interfaces with fixed answers, so that the callers run without a
 * backend. The states are held in properties that nothing here changes, and the transfers return
 * finished tasks with a failure inside.
 */
#pragma once

#include "Tillwick.Core/player/ICloudAuthService.h"
#include "Tillwick.Game/cloud/login/IConnectionCheckService.h"
#include "Tillwick.Game/cloud/login/ILoginManager.h"
#include "Tillwick.Game/cloud/sync/ICloudProgressService.h"
#include "Tillwick.Game/cloud/sync/ICloudSaveVersionGuard.h"

namespace Quorvel::Tillwick {

// The game without a backend: nobody is logged in, nothing is connected, and every transfer fails.
class NoCloud : public ICloudAuthService,
                public ILoginManager,
                public IConnectionCheckService,
                public ICloudProgressService,
                public ICloudSaveVersionGuard {
public:
    std::string PlayerId() const override { return ""; }
    std::string PublicPlayerId() const override { return ""; }

    Kiln::ReadOnlyProperty<LoginState> CurrentState() const override { return _login; }
    // Does nothing, so the login state stays NotConnected.
    void Start() override {}

    Kiln::ReadOnlyProperty<bool> IsConnected() const override { return _connected; }

    Kiln::Task<UploadOutcome> UploadAsync(std::string, std::string, bool) override {
        // Reported as an ordinary outcome, so callers take their usual path for a failed upload
        // and have nothing to wait for.
        return Kiln::Finished(UploadOutcome{.FailureKind = CloudFailureKind::ServerError});
    }
    Kiln::Task<DownloadOutcome> DownloadProgressAsync() override {
        return Kiln::Finished(DownloadOutcome{.FailureKind = CloudFailureKind::ServerError});
    }
    Kiln::Task<bool> AcceptServerCopyAsync() override { return Kiln::Finished(false); }

    // False means not refused. No download succeeds here, so there is no copy to turn away.
    bool TryRefuse(const std::string&, std::string_view) override { return false; }

private:
    Kiln::Property<LoginState> _login{LoginState::NotConnected};
    Kiln::Property<bool> _connected{false};
};

} // namespace Quorvel::Tillwick
