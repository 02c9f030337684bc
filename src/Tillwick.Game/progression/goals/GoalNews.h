#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Property.h"

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

class GameService;
class ILocalizationService;
class PlayerGoals;

// Tells on the farm what happens to the daily goals: by a badge on their button, and by banners.
class GoalNews : public Kiln::IInitializable {
public:
    static void Describe(Kiln::ClassInfo& info);
    GoalNews(GameService& game, const PlayerGoals& goals, const ILocalizationService& texts)
        : _game(game), _goals(goals), _texts(texts) {}
    void Initialize() override;

    // What waits in the menu: a reward, or else goals that the player hasn't seen.
    Kiln::Stream<bool> ShowGoalsCompletedIcon() const;
    Kiln::Stream<bool> ShowNewGoalsIcon() const;

private:
    void WatchState();
    void MarkCurrentGoalsAsSeen() const;
    void ShowBanner(const char* textKey) const;

    GameService& _game;
    const PlayerGoals& _goals;
    const ILocalizationService& _texts;
    const Kiln::Property<bool> _hasNewGoals{false};
};

} // namespace Quorvel::Tillwick
