#pragma once

#include "Kiln/motion/Animator.h"
#include "Kiln/objects/SceneObject.h"
#include "UIReference/UIReferenceModel.h"

#include <string>

namespace Quorvel::Tillwick {

class GameService;
class ILocalizationService;
class IRewardedAdLauncher;
class ISunAdCooldown;
class RewardService;
class TechTreeMultipliers;
class UIState;
class Weather;

// Sun and rain as the player meets them: when their buttons show in the sky, what their menus tell, and what
// happens to the coins that were collected in the sun.
class WeatherHud : public Kiln::Component, public GlobalUiReferenceModel {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;

    // The buttons in the sky come with a ready ad; during the tutorial they need none. One stays as long as
    // its weather lasts.
    Kiln::Stream<bool> ShowsSun() const;
    Kiln::Stream<bool> ShowsCloud() const;
    Kiln::Stream<bool> IsAdReady() const;
    Kiln::Stream<bool> CanRainLonger() const; // by an ad, and by an hour at least
    // Rain is seen over the farm; not while the player plants, and the sun breaks through it.
    Kiln::Stream<bool> ShowsRain() const;

    Kiln::Stream<std::string> RainCountdownMenu() const;
    Kiln::Stream<std::string> RainCountdownHUD() const; // without the seconds of a long rain
    Kiln::Stream<std::string> CloudModifierText() const;
    Kiln::Stream<std::string> CloudInstructionText() const;
    Kiln::Stream<std::string> RainActivated() const; // thanks for its ad
    Kiln::Stream<std::string> SunCountdownHUD() const;
    Kiln::Stream<std::string> SunInstructionText() const;
    Kiln::Stream<std::string> SunDescriptionText() const; // while it shines
    Kiln::Stream<std::string> SunCollectedProfitText() const;
    Kiln::Stream<float> CropSpeed() const; // with which plants move

    void OpenCloudMenu();
    void OpenSunMenu();
    void ClaimSunProfits();
    // The farm in the sun: nothing but beds to collect.
    void ToggleSunEvent(bool on);

private:
    void SubscribeToRain();
    void SubscribeToSun();
    Kiln::Stream<std::string> RainText(const char* key) const;
    Kiln::Stream<std::string> SunText(const char* key) const;
    void OpenSunCompletedMenu();

    Kiln::Need<GameService> _game{*this};
    Kiln::Need<const Weather> _weather{*this};
    Kiln::Need<const TechTreeMultipliers> _research{*this};
    Kiln::Need<const IRewardedAdLauncher> _ads{*this};
    Kiln::Need<const ISunAdCooldown> _sunCooldown{*this};
    Kiln::Need<RewardService> _rewards{*this};
    Kiln::Need<const UIState> _uiState{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
    Kiln::Ref<Kiln::Animator> _sunAnimator; // "sunFinished" pours the coins out
};

} // namespace Quorvel::Tillwick
