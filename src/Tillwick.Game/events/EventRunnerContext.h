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

// Texts and actions for an event's button and screens. Views read the rest from its EventRunner.
class EventRunnerContext : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const std::shared_ptr<EventRunner>& event) { _event = event; }
    static constexpr auto Injection = &EventRunnerContext::Init;

    Kiln::Stream<std::string> Title() const;
    Kiln::Stream<Kiln::Picture> ButtonIcon() const;
    Kiln::Stream<std::string> HarvestRequirement() const;
    Kiln::Stream<std::string> TimeText() const; // time until the event opens or closes
    Kiln::Stream<std::string> News() const;     // says that the event has opened

    Kiln::Stream<bool> IsNew() const;                // open, and the player hasn't joined in
    Kiln::Stream<bool> CanPlayEvent() const;         // open and joined, with goals left
    Kiln::Stream<bool> CanCollectAllRewards() const; // all goals are completed, and the main farm is shown
    Kiln::Stream<bool> ShowsOnFarm() const;          // false if an older event also has only rewards left
    Kiln::Stream<bool> ShowTimer() const;
    Kiln::Stream<bool> ShowBackButton() const;

    void OnChangelocation();
    void OnOpenEventStatusPopup();
    void OnOpenEventHarvestLockedPopup();
    void OnOpenClaimRewardsPopup();
    void OnOpenEventFailedOfferPopup();
    void MarkEventParticipated();

private:
    bool IsHere() const; // whether this event's farm is shown
    void OpenScreen(MenuId id);

    std::shared_ptr<EventRunner> _event;
    Kiln::Need<const EventCollectionRunner> _events{*this};
    Kiln::Need<const MainArguments> _arguments{*this};
    Kiln::Need<UIState> _uiState{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
};

} // namespace Quorvel::Tillwick
