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

// Announces news of the daily goals on the farm: with a badge on their button, and with banners.
class GoalNews : public Kiln::IInitializable {
public:
    static void Describe(Kiln::ClassInfo& info);
    GoalNews(GameService& game, PlayerGoals& goals, const ILocalizationService& texts)
        : _game(game), _goals(goals), _texts(texts) {}
    void Initialize() override;

    // Which badge to show: for a waiting reward, or else for goals that the player hasn't seen.
    Kiln::Stream<bool> ShowGoalsCompletedIcon() const;
    Kiln::Stream<bool> ShowNewGoalsIcon() const;

private:
    void WatchState();
    void MarkCurrentGoalsAsSeen();
    void ShowBanner(const char* textKey) const;

    GameService& _game;
    PlayerGoals& _goals;
    const ILocalizationService& _texts;
    Kiln::Property<bool> _hasNewGoals{false};
};

} // namespace Quorvel::Tillwick
