#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Game/events/shop/EventShopItemRunner.h"

#include <optional>

namespace Quorvel::Tillwick {

struct EventShopContentData;

// A section of an event's shop: a title and items. The type of each item names its template.
class EventShopContentContext : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;

    Kiln::Stream<std::string> TitleText() const;
    Kiln::Stream<bool> IsTimeLimited() const { return Kiln::Just(_saleTime->IsLimited); }
    Kiln::Stream<std::string> TimeLeftString() const { return _saleTime->TimeLeftString(); }
    Kiln::Stream<std::int64_t> TimeLeftSeconds() const { return _saleTime->TimeLeftSeconds; }
    Kiln::Stream<std::int64_t> TimeToStartSeconds() const { return _saleTime->TimeToStartSeconds; }
    Kiln::Derived<bool> IsAvailable; // the section is open, and has an available item
    Kiln::Stream<bool> BecomesUnAvailable() const { return WhenUnavailable(IsAvailable); }
    Kiln::Derived<bool> IsVisible; // stays true for 2 seconds longer

private:
    Kiln::Need<const EventShopContentData> _section{*this};
    Kiln::Need<const EventState> _farm{*this};
    Kiln::Need<EventShopItemRunner::Factory> _runners{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
    Kiln::Need<const ITimeService> _time{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    std::optional<SaleTime> _saleTime;
    Kiln::Ref<Kiln::SceneObject> _items;
};

} // namespace Quorvel::Tillwick
