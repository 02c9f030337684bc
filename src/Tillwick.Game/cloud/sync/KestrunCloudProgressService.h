#pragma once

#include "Kiln/tasks/Task.h"
#include "Tillwick.Core/player/CloudProgress.h"

#include <functional>
#include <string>

namespace Quorvel::Kestrun {
class KestrunSDK;
}

namespace Quorvel::Tillwick {

class IConnectionCheckService;
class NetworkErrorSignal;

// Loads and stores the player's progress at the backend, as the text of a save. Its tasks never fail. Without
// a connection they wait for one. Only those that replace or accept the server's copy end at once, because it
// could change meanwhile.
class KestrunCloudProgressService {
public:
    KestrunCloudProgressService(Kestrun::KestrunSDK& sdk, const IConnectionCheckService& connection,
                                const NetworkErrorSignal& errors)
        : _sdk(sdk), _connection(connection), _errors(errors) {}

    // Decides whether the server's copy may be replaced.
    using MayReplace = std::function<bool(const DownloadOutcome& stored)>;

    // Without mayReplace, progress from another device is a conflict. Otherwise mayReplace decides, right
    // before the upload, whether the server's copy is replaced.
    Kiln::Task<UploadOutcome> UploadAsync(std::string json, std::string reason, MayReplace mayReplace = {});
    // The outcome's text is empty if there is no progress yet.
    Kiln::Task<DownloadOutcome> DownloadProgressAsync();
    // Tells the server that this device takes the server's copy. Returns whether it has confirmed.
    Kiln::Task<bool> AcceptServerCopyAsync();

private:
    Kiln::Task<UploadOutcome> Replace(std::string json, std::string reason, MayReplace mayReplace);
    Kiln::Task<UploadOutcome> Upload(std::string json, std::string reason, bool overwriteServer);
    Kiln::Task<DownloadOutcome> Download();
    // Catches errors of the call, and reports failures to the NetworkErrorSignal.
    template <class Outcome> Kiln::Task<Outcome> Finish(Kiln::Task<Outcome> call) const;

    Kestrun::KestrunSDK& _sdk;
    const IConnectionCheckService& _connection;
    const NetworkErrorSignal& _errors;
};

} // namespace Quorvel::Tillwick
