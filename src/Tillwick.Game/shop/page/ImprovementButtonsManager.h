#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.Game/shop/IDailyGifts.h"
#include "UIReference/UIReferenceModel.h"

namespace Quorvel::Tillwick {

class GameService;
class IMainShopData;
class NewUpgrades;
class UIState;

// Whether the shop's button asks for attention: something waits to be claimed or opened, or can be bought
// that couldn't when the player last left the shop.
class ImprovementButtonsManager : public Kiln::Component, public GlobalUiReferenceModel {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const GameService& game, const UIState& uiState, const IMainShopData& mainShopData,
              const NewUpgrades& newUpgrades, const IGemSubscriptionService& gemSubscriptionService,
              const IDailyShoeboxService& dailyShoeboxService);
    static constexpr auto Injection = &ImprovementButtonsManager::Init;

    Kiln::Derived<bool> NewUnseenAvailable;
    Kiln::Derived<bool> PresentWaits; // something free

private:
    Kiln::Property<bool> dailyShoeboxUnseenAvailable{false};
};

} // namespace Quorvel::Tillwick
