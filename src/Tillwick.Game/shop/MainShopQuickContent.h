#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/shop/IMainShopData.h"

#include <array>
#include <string>

namespace Quorvel::Tillwick {

class EventState;
class MainShopData;

// What can be bought next, at a glance: the cheapest upgrade for coins and the cheapest one for seeds.
class MainShopQuickContent : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const MainShopData& shop, const EventState& farm);
    static constexpr auto Injection = &MainShopQuickContent::Init;
    void OnCreated() override;

    // The first offer is the farmer that the tutorial wants now.
    Kiln::Stream<bool> IsTutorialTarget() const;

private:
    void OfferUpgrade(std::size_t slot, const IMainShopData::Items& items);
    // Rows stand in the order of their slots, whichever was made last.
    void FixSiblingOrder() const;

    const MainShopData* _shop = nullptr;
    const EventState* _farm = nullptr;
    std::array<Kiln::Ref<Kiln::SceneObject>, 2> _quickOffers;
};

} // namespace Quorvel::Tillwick
