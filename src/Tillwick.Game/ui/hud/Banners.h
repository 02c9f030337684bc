#pragma once

#include "Kiln/canvas/Picture.h"
#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Game/farm/upgrades/BoosterTexts.h"

#include <string>

namespace Quorvel::Tillwick {

class GameService;
struct PlotData;
class PlotManager;

// Shows banners for three seconds each, for example for milestones and bought upgrades. The object's children
// are the rows for them.
class Banners : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;

    void MakeNotificationBannerObject(const std::string& text, const Kiln::Picture& picture = {});
    // Reminds the player to collect the crop of a time skip.
    void MakeTimeSkipReminderBanner();
    bool IsReminderVisible() const;
    // Whether any banner is visible, including the reminder.
    bool IsShowing() const;

private:
    void TellOfUpgrade(const UpgradeItem& item);
    void WatchMilestones(PlotManager& plot);
    // Shows one banner for each kind of booster that the new stacks have brought.
    void ShowMilestones(const PlotData& plot, float before, float now);
    void MakeLevelUpNotification(const PlotData& plot, BoosterType type, float multiplier);
    // Returns a free row. If all are taken, clears the last one.
    Kiln::SceneObject& FreeRow() const;
    Kiln::SceneObject& Show(const ObjectTemplate& banner, Kiln::SceneObject& place, const std::string& text,
                            const Kiln::Picture& picture = {});

    Kiln::Need<GameService> _game{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    Kiln::Need<const BoosterTexts> _boosterTexts{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
    ObjectTemplate _notificationBanner;
    ObjectTemplate _timeSkipReminderBanner;
    Kiln::Ref<Kiln::SceneObject> _timeSkipReminderParent;
    Kiln::Ref<Kiln::SceneObject> _upgrade; // banner for a bought upgrade
};

} // namespace Quorvel::Tillwick
