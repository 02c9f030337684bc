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

// The progress that the backend keeps for the player, as the text of a save. Its tasks never fail. Without a
// connection they wait for one, unless they decide which progress goes on: there may be another one by then.
class KestrunCloudProgressService {
public:
    KestrunCloudProgressService(Kestrun::KestrunSDK& sdk, const IConnectionCheckService& connection,
                                const NetworkErrorSignal& errors)
        : _sdk(sdk), _connection(connection), _errors(errors) {}

    // Whether what the server has may be replaced.
    using MayReplace = std::function<bool(const DownloadOutcome& stored)>;

    // Progress of another device is a conflict, unless it may be replaced: that is asked right before.
    Kiln::Task<UploadOutcome> UploadAsync(std::string json, std::string reason, MayReplace mayReplace = {});
    // There may be none yet.
    Kiln::Task<DownloadOutcome> DownloadProgressAsync();
    // Tells the server that this device goes on with what it has. Answers whether it has heard.
    Kiln::Task<bool> AcceptServerCopyAsync();

private:
    Kiln::Task<UploadOutcome> Replace(std::string json, std::string reason, MayReplace mayReplace);
    Kiln::Task<UploadOutcome> Upload(std::string json, std::string reason, bool overwriteServer);
    Kiln::Task<DownloadOutcome> Download();
    // What a call has come to, with the network's trouble told.
    template <class Outcome> Kiln::Task<Outcome> Finish(Kiln::Task<Outcome> call) const;

    Kestrun::KestrunSDK& _sdk;
    const IConnectionCheckService& _connection;
    const NetworkErrorSignal& _errors;
};

} // namespace Quorvel::Tillwick
