/*
 * Declares the component behind the calendar's menu, which passes claims on to DailyLoginService
 * and offers its state as streams that the view can follow.
 */
#pragma once

#include "Kiln/canvas/Picture.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Core/ui/SlerpManager.h"
#include "Tillwick.Game/progression/calendar/DailyLoginService.h"

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

class ILocalizationService;

// The calendar's menu: the days of the month, and the button that claims one.
class DailyLoginUIManager : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;
    void OnEnabled() override;

    // At most one of these three is true at a time, and none is while the status is NotSynced.
    Kiln::Stream<bool> LoadingTimeFromServer() const;
    Kiln::Stream<bool> FailedToLoadTimeFromServer() const;
    Kiln::Stream<bool> SuccesfullyLoaded() const;
    Kiln::Stream<std::string> MonthText() const;
    Kiln::Stream<bool> CanClaim() const; // the selected day
    Kiln::Stream<std::string> ClaimButtonText() const;
    void ClaimReward() { _service->ClaimReward(); }
    // Depends on the days and the month's crop, not on the selected day.
    Kiln::Stream<bool> BuyCropAvailable() const;
    Kiln::Stream<Kiln::Picture> NewCropPicture() const;

private:
    std::string getClaimButtonText(int day) const;
    void SlerpGems(int day);

    Kiln::Need<DailyLoginService> _service{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};

    ObjectTemplate _dailyMenuItemPrefab;
    // Holds the day items in order and nothing before them, since day n is looked up as child n -
    // 1.
    Kiln::Ref<Kiln::SceneObject> _dailyMenuContentNode;
    Kiln::Ref<SlerpManager> _gemSlerps;
};

} // namespace Quorvel::Tillwick
