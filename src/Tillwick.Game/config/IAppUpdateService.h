#pragma once

namespace Quorvel::Tillwick {

// Tells players whose game is too old to get the new one.
class IAppUpdateService {
public:
    virtual ~IAppUpdateService() = default;
    // There is no way past this dialog but the shop.
    virtual void ShowForceUpdateDialog() = 0;
    // The same dialog to look at, for testers.
    virtual void ShowForceUpdateDialogPreview() = 0;
};

} // namespace Quorvel::Tillwick
