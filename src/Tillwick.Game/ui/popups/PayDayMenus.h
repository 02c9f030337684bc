#pragma once

#include "Kiln/objects/SceneObject.h"
#include "UIReference/UIReferenceModel.h"

#include <string>

namespace Quorvel::Tillwick {

class FarmTimers;
class GameService;
class IRewardedAdLauncher;
class PopupHost;

// The popups of pay day, on which the farmers are paid: the time left, that it is due, and thanks for it.
// They lie over whatever is open.
class PayDayMenus : public Kiln::Component, public GlobalUiReferenceModel {
public:
    static void Describe(Kiln::ClassInfo& info);
    static PayDayMenus& Of(const GameService& game);
    void OnStart() override;

    Kiln::Stream<bool> ShowsButton() const; // on the main farm, until pay day
    Kiln::Stream<std::string> PayDayTimerText() const;
    Kiln::Stream<std::string> PayDayTimerHud() const;

    void OpenPayDayMenu() { Show(popup); }
    void ClosePayDayMenu(const std::string& exitReason) { Close(popup, exitReason); }
    void OpenPayDayImminentMenuFromStartUp() { Show(imminentPopup); }
    bool IsPayDayImminentMenuOpen() const;
    void ClosePayDayImminentMenu(const std::string& exitReason) { Close(imminentPopup, exitReason); }
    // Replaces the popup from which the farmers were paid.
    void OpenPayDaySuccesfullMenu(const std::string& openedFrom);
    void ClosePayDaySuccesfullMenu(const std::string& exitReason) { Close(donePopup, exitReason); }

private:
    static constexpr const char* popup = "payDayPopup";
    static constexpr const char* imminentPopup = "payDayImminentPopup";
    static constexpr const char* donePopup = "payDayDonePopup";

    void Show(const char* menu);
    void Close(const char* menu, const std::string& exitReason);

    Kiln::Need<GameService> _game{*this};
    Kiln::Need<const FarmTimers> _timers{*this};
    Kiln::Need<const IRewardedAdLauncher> _ads{*this};
    Kiln::Need<PopupHost> _popups{*this};
    Kiln::Subscription _thanks;
};

} // namespace Quorvel::Tillwick
