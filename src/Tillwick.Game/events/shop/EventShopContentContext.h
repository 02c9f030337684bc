#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Game/events/shop/EventShopItemRunner.h"

#include <optional>

namespace Quorvel::Tillwick {

struct EventShopContentData;

// A section of an event's shop: a title, and what is sold there. The type of each thing names its template.
class EventShopContentContext : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const EventShopContentData& section, const EventState& farm,
              EventShopItemRunner::Factory& runners, const ILocalizationService& texts,
              const ITimeService& time, const GameInstantiator& instantiator);
    static constexpr auto Injection = &EventShopContentContext::Init;
    void OnCreated() override;

    Kiln::Stream<std::string> TitleText() const;
    Kiln::Stream<bool> IsTimeLimited() const { return Kiln::Just(_time->IsLimited); }
    Kiln::Stream<std::string> TimeLeftString() const { return _time->TimeLeftString(); }
    Kiln::Derived<bool> IsAvailable; // it is open, and so is anything in it
    Kiln::Derived<bool> IsVisible;   // a bit longer than the last thing in it

private:
    const EventShopContentData* _section = nullptr;
    EventShopItemRunner::Factory* _runners = nullptr;
    const ILocalizationService* _texts = nullptr;
    const GameInstantiator* _instantiator = nullptr;
    std::optional<SaleTime> _time;
    Kiln::Ref<Kiln::SceneObject> _items;
};

} // namespace Quorvel::Tillwick
