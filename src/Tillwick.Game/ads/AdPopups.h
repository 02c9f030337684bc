#pragma once

#include "Kiln/objects/SceneObject.h"
#include "UIReference/UIReferenceModel.h"

namespace Quorvel::Tillwick {

class GameAnalytics;
class GameService;
class IAdService;
class PopupHost;

// Tells players why an ad has brought them nothing. These popups lie over the menu that offered the ad.
class AdPopups : public Kiln::Component, public GlobalUiReferenceModel {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const GameService& game, const IAdService& ads, PopupHost& popups, GameAnalytics& analytics);
    static constexpr auto Injection = &AdPopups::Init;
    void OnStart() override;

    void ShowAdSkippedPopUp();
    void CloseAdSkippedPopUp();
    void ShowAdFailedPopUp();
    void CloseAdFailedPopUp();

private:
    void Show(const char* popup);

    const GameService* _game = nullptr;
    const IAdService* _ads = nullptr;
    PopupHost* _popups = nullptr;
    Kiln::Subscription _waiting;
    GameAnalytics* _analytics = nullptr;
};

} // namespace Quorvel::Tillwick
