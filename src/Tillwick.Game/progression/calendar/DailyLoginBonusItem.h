/*
 * Declares the calendar's day item, which has no content of its own until Show gives it a day and
 * otherwise follows the login service.
 */
#pragma once

#include "Kiln/canvas/Image.h"
#include "Kiln/canvas/Text.h"
#include "Kiln/motion/Animator.h"

#include <string>

namespace Quorvel::Tillwick {

class DailyLoginService;
class ILocalizationService;
class PlayerData;
struct Reward;

// A day of the calendar.
class DailyLoginBonusItem : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    void Show(int day);
    void Select();

private:
    // Redraws all that depends on claims and date; the selection frame has its own subscription.
    void Refresh();
    bool IsDecember() const;
    Kiln::Picture FrameFor(const Reward& reward) const;
    std::string getRewardText(const Reward& reward) const;

    // Not const like the two below, because Select changes the shared selection.
    Kiln::Need<DailyLoginService> _service{*this};
    Kiln::Need<const PlayerData> _player{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
    // 0 until Show sets it; real days start at 1.
    int _day = 0;

    Kiln::Ref<Kiln::Image> _frame;
    Kiln::Ref<Kiln::Image> _picture;
    Kiln::Ref<Kiln::Text> _dayText;
    Kiln::Ref<Kiln::Text> _rewardText;
    Kiln::Ref<Kiln::SceneObject> _claimedIcon;
    Kiln::Ref<Kiln::SceneObject> _selectedFrame;
    Kiln::Ref<Kiln::SceneObject> _tomorrow;
    // In December most frames look the same, and a star marks the special days.
    Kiln::Ref<Kiln::SceneObject> _xmasIcon;
    Kiln::Ref<Kiln::SceneObject> _xmasStar;
};

} // namespace Quorvel::Tillwick
