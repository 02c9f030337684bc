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

// Tells of milestones and bought upgrades, with a banner for three seconds each. The object's children are
// the rows that they stand in.
class Banners : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;

    void MakeNotificationBannerObject(const std::string& text, const Kiln::Picture& picture = {});
    // Asks for a walk over the farm after time was skipped.
    void MakeTimeSkipReminderBanner();
    bool IsReminderVisible() const;
    // Whether anything is told, here or where the reminder stands.
    bool IsShowing() const;

private:
    void TellOfUpgrade(const UpgradeItem& item);
    void WatchMilestones(PlotManager& plot);
    // One banner for each kind of booster that more stacks have reached.
    void ShowMilestones(const PlotData& plot, float before, float now);
    void MakeLevelUpNotification(const PlotData& plot, BoosterType type, float multiplier);
    // When all are taken, the last one is cleared.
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
    Kiln::Ref<Kiln::SceneObject> _upgrade; // the banner that tells of one
};

} // namespace Quorvel::Tillwick
