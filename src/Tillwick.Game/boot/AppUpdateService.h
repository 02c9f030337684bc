#pragma once

#include "Tillwick.Game/config/IAppUpdateService.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/ISystemDialog.h"

namespace Quorvel::Tillwick {

// Asks the player to update in the store, and again if they come back without the update.
class AppUpdateService : public IAppUpdateService {
public:
    AppUpdateService(const ILocalizationService& localization, ISystemDialog& dialog)
        : _localization(localization), _dialog(dialog) {}

    void ShowForceUpdateDialog() override;
    void ShowForceUpdateDialogPreview() override;

private:
    void ShowDialog(std::function<void()> close);
    void GoToStore();
    void GoToStoreAndShowAgain();

    const ILocalizationService& _localization;
    ISystemDialog& _dialog;
};

} // namespace Quorvel::Tillwick
