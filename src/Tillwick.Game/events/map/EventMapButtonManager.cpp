/*
 * Clears the HUD slot, then follows one of two unlocking rules, chosen once by a setting. Each
 * rule subscribes separately to create the button and to announce the event farms, because the
 * button is needed again whenever the HUD is created, but the announcement only when the unlocking
 * happens. Subscriptions are handed to Add, and the announcement goes through the popup host.
 */
#include "Tillwick.Game/events/map/EventMapButtonManager.h"

#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/scene/SceneBinding.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<EventMapButtonManager> listed;

static constexpr std::size_t bedsThatOpenTheMap = 3;

void EventMapButtonManager::OnCreated() {
    RXExt::DestroyAndNotifyChildren(Object()); // placeholders
    _game->settings.UnlockEventMapButtonInTutorial ? OpenInTutorial() : OpenWithEventFarms();
}

void EventMapButtonManager::OpenInTutorial() {
    const auto bedsAndHarvests = [this](const Kiln::Stream<std::size_t>& beds, auto test) {
        return Kiln::CombineLatest(beds, _game->Player.HarvestsDone, test).Filter(RXExt::IsTrue);
    };
    const auto beds = _game->Plots.UnlockedPlots.CountChanges();
    const bool isElsewhere = !_game->IsMainLocation();
    // CombineLatest waits for a value from each input. StartWith(0) supplies the first bed count,
    // so the test also runs before a bed opens.
    Add(bedsAndHarvests(beds.StartWith(0),
                        [isElsewhere](std::size_t open, std::int32_t harvests) {
                            // On the main farm without a harvest, exactly 3 open beds are needed.
                            // After 1 harvest the test fails for any number of beds, and from 2
                            // harvests on the beds don't matter.
                            return isElsewhere || harvests > 1 ||
                                   (harvests == 0 && open == bedsThatOpenTheMap);
                        })
            .First()
            .Subscribe([this](bool) { CreateEventMapButton(); }));
    if (isElsewhere) return;
    // The beds of the save open in this frame, and aren't news.
    const auto newBeds = Kiln::NextFrame().SwitchMap([beds](std::int64_t) { return beds.DelayFrames(1); });
    // Here no starting count is supplied, so the test waits for a bed that opens later.
    Add(bedsAndHarvests(newBeds, [](std::size_t open, std::int32_t harvests) {
            return harvests == 0 && open == bedsThatOpenTheMap;
        }).Subscribe([this](bool) {
        TellOfEventFarms();
        constexpr int firstTokens = 10;
        auto& tokens = _game->Player.ResearchTokens;
        // Tops up only a player without a whole token: 0 becomes 10, while 1 stays 1.
        if (tokens.Value().ToInt() < 1) tokens.Set(firstTokens);
    }));
}

void EventMapButtonManager::OpenWithEventFarms() {
    const auto& isOpen = _game->Player.Features->EventFarms;
    if (_game->IsMainLocation())
        Add(_game->Player.HarvestsDone.First([](std::int32_t harvests) { return harvests >= 1; })
                .Subscribe([this](std::int32_t) { CreateEventTutorialButton(); }));
    Add(isOpen.First(RXExt::IsTrue).Subscribe([this](bool) { CreateEventMapButton(); }));
    // Skip(1) drops the present value, so farms that were unlocked earlier bring the button above
    // but no announcement.
    Add(isOpen.Skip(1).First(RXExt::IsTrue).Subscribe([this](bool) { TellOfEventFarms(); }));
}

void EventMapButtonManager::TellOfEventFarms() {
    if (!_game->IsMainLocation()) return;
    Add(_popups->Ask(
        {.Name = "EventFarmUnlocked", .QuietSeconds = 0.4, .Menu = Menu::EventFarmUnlockedPopup}));
}

void EventMapButtonManager::CreateEventMapButton() {
    _instantiator->Instantiate("Events/eventMapButton", Object());
}

void EventMapButtonManager::CreateEventTutorialButton() {
    auto& button = _instantiator->Instantiate("Events/eventMapButtonTutorial", Object());
    // The tutorial button gives way once the farms unlock, which is also when the real button is
    // created.
    Add(_game->Player.Features->EventFarms.First(RXExt::IsTrue).Subscribe([&button](bool) {
        button.SetActive(false);
    }));
}

} // namespace Quorvel::Tillwick
