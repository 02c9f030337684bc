#pragma once

#include "Kiln/canvas/Picture.h"
#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"
#include "Tillwick.Game/ui/menus/Menu.h"

#include <string>

namespace Quorvel::Tillwick {

class EventCollectionRunner;
class EventRunner;
class ILocalizationService;
class MainArguments;
class UIState;

// An event as its button and its screens show it, and the ways from there. What follows from the event alone,
// views read from its EventRunner.
class EventRunnerContext : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const std::shared_ptr<EventRunner>& event) { _event = event; }
    static constexpr auto Injection = &EventRunnerContext::Init;

    Kiln::Stream<std::string> Title() const;
    Kiln::Stream<Kiln::Picture> ButtonIcon() const;
    Kiln::Stream<std::string> HarvestRequirement() const;
    Kiln::Stream<std::string> TimeText() const; // until it opens, or closes
    Kiln::Stream<std::string> News() const;     // that it has opened

    Kiln::Stream<bool> IsNew() const;                // open, and the player hasn't joined in
    Kiln::Stream<bool> CanPlayEvent() const;         // has joined in, and something is left to do
    Kiln::Stream<bool> CanCollectAllRewards() const; // which is done at home
    Kiln::Stream<bool> ShowsOnFarm() const; // where only the oldest rewards wait, or they would cover it
    Kiln::Stream<bool> ShowTimer() const;
    Kiln::Stream<bool> ShowBackButton() const;

    void OnChangelocation();
    void OnOpenEventStatusPopup();
    void OnOpenEventHarvestLockedPopup();
    void OnOpenClaimRewardsPopup();
    void OnOpenEventFailedOfferPopup();
    void MarkEventParticipated();

private:
    bool IsHere() const; // this event's farm is shown
    void OpenScreen(MenuId id);

    std::shared_ptr<EventRunner> _event;
    Kiln::Need<const EventCollectionRunner> _events{*this};
    Kiln::Need<const MainArguments> _arguments{*this};
    Kiln::Need<UIState> _uiState{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
};

} // namespace Quorvel::Tillwick
