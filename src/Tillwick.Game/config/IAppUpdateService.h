#pragma once

namespace Quorvel::Tillwick {

// Asks players whose game is too old to update it.
class IAppUpdateService {
public:
    virtual ~IAppUpdateService() = default;
    // The only way out of this dialog leads to the store.
    virtual void ShowForceUpdateDialog() = 0;
    // The same dialog to look at, for testers.
    virtual void ShowForceUpdateDialogPreview() = 0;
};

} // namespace Quorvel::Tillwick
