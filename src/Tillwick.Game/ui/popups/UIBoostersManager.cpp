#include "Tillwick.Game/ui/popups/UIBoostersManager.h"

#include "Kiln/canvas/Image.h"
#include "Kiln/canvas/Text.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Game/farm/weather/Weather.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/Pet.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/popups/BoosterItem.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<UIBoostersManager> listed;

void UIBoostersManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<UIBoostersManager>(info)
        .Field("TileObjects", &UIBoostersManager::_tiles)
        .Field("PetsContentTransform", &UIBoostersManager::_pets)
        .Field("Pet", &UIBoostersManager::_pet);
}

void UIBoostersManager::OnStart() {
    AddBoosts();
    for (const auto& pet : Pet::All)
        AddPet(pet);
}

void UIBoostersManager::AddBoosts() {
    const auto whole = [](const Kiln::ReadOnlyProperty<float>& bonus) {
        return bonus.Map([](float value) { return static_cast<int>(value); }).ToProperty();
    };
    const Kiln::Property<bool> always(true);
    const auto& choices = _player->DurableAddToGachaSelection;
    const BoosterDataItem boosts[] = {{"IncreaseMultiplierBirdBooster", RewardType::addToCropSelection,
                                       choices.Map([](int more) { return more > 0; }).ToProperty(), choices},
                                      {"IncreaseMultiplierSunBooster", RewardType::addToSunMultiplier, always,
                                       whole(_weather->ConstantSunBonus)},
                                      {"IncreaseMultiplierCloudBooster", RewardType::addToCloudMultiplier,
                                       always, whole(_weather->ConstantRainBonus)}};
    for (const auto& boost : boosts)
        _instantiator->InstantiateWithObjectContext("Events/MainRewards/" + boost.Name,
                                                    std::make_shared<BoosterDataItem>(boost), _tiles.Get());
}

void UIBoostersManager::AddPet(const Pet& pet) {
    auto& row = _instantiator->Instantiate(_pet, *_pets);
    row.FindChild("picture")->Get<Kiln::Image>()->SetPicture({pet.Picture});
    row.FindChild("name")->Get<Kiln::Text>()->SetText(_texts->Text(pet.Name));
    auto& perk = *row.FindChild("sentence")->Get<Kiln::Text>();
    Add(pet.IsOwnedBy(*_player).Subscribe([&row](bool owned) { row.SetActive(owned); }));
    Add(pet.BoostOf(*_player).Subscribe([this, &perk, &pet](float boost) {
        perk.SetText(_texts->Text(pet.Name + ".perk", {PlayerNumbers::Localized(pet.ShownBoost(boost))}));
    }));
}

} // namespace Quorvel::Tillwick
