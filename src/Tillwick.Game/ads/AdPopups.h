#pragma once

#include "Kiln/objects/SceneObject.h"
#include "UIReference/UIReferenceModel.h"

namespace Quorvel::Tillwick {

class GameAnalytics;
class GameService;
class IAdService;
class PopupHost;

// Popups that tell players why an ad has brought no reward. They open over the menu that offered the ad.
class AdPopups : public Kiln::Component, public GlobalUiReferenceModel {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;

    void ShowAdSkippedPopUp();
    void CloseAdSkippedPopUp();
    void ShowAdFailedPopUp();
    void CloseAdFailedPopUp();

private:
    void Show(const char* popup);

    Kiln::Need<const GameService> _game{*this};
    Kiln::Need<const IAdService> _ads{*this};
    Kiln::Need<PopupHost> _popups{*this};
    Kiln::Need<GameAnalytics> _analytics{*this};
    Kiln::Subscription _waiting;
};

} // namespace Quorvel::Tillwick
