/*
 * Builds the list of boosts once at the start: a tile for each of three farm boosts, and a row for
 * each pet. After that nothing is rebuilt, because tiles and rows follow the player's data and
 * show, hide or rewrite themselves.
 */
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
    const Kiln::Property<bool> always(true);
    // The player's data holds a whole number, but a boost's amount is a float.
    const auto choices =
        _player->DurableAddToGachaSelection.Map([](int more) { return static_cast<float>(more); })
            .ToProperty();
    // The bird is active only while it adds choices: 0 leaves it inactive, 2 makes it active with
    // "+2". Sun and cloud are always active. The first text is also the last part of the
    // template's path, so it must match a template's name.
    const BoosterDataItem boosts[] = {{"IncreaseMultiplierBirdBooster", RewardType::addToCropSelection,
                                       choices.Map([](float more) { return more > 0; }).ToProperty(),
                                       choices},
                                      {"IncreaseMultiplierSunBooster", RewardType::addToSunMultiplier, always,
                                       _weather->CurrentSunProfitMultiplierWhenSunny},
                                      {"IncreaseMultiplierCloudBooster", RewardType::addToCloudMultiplier,
                                       always, _weather->CurrentRainCropMultiplierWhenRaining}};
    // Each tile gets its own copy through its object's context, from which BoosterItem::Init
    // receives it. The array itself ends with this method.
    for (const auto& boost : boosts)
        _instantiator->InstantiateWithObjectContext("Events/MainRewards/" + boost.Name,
                                                    std::make_shared<BoosterDataItem>(boost), _tiles.Get());
}

// Makes a row for pets that aren't owned too, so a pet that is acquired later only has to be
// shown. The template needs children named "picture", "name" and "sentence".
void UIBoostersManager::AddPet(const Pet& pet) {
    auto& row = _instantiator->Instantiate(_pet, *_pets);
    row.FindChild("picture")->Get<Kiln::Image>()->SetPicture({pet.Picture});
    row.FindChild("name")->Get<Kiln::Text>()->SetText(_texts->Text(pet.Name));
    auto& perk = *row.FindChild("sentence")->Get<Kiln::Text>();
    Add(pet.IsOwnedBy(*_player).Subscribe([&row](bool owned) { row.SetActive(owned); }));
    // The function keeps references to the pet and the text, so both must last as long as the
    // subscription. That is why the pet comes from Pet::All by reference and not as a copy.
    Add(pet.BoostOf(*_player).Subscribe([this, &perk, &pet](float boost) {
        perk.SetText(_texts->Text(pet.Name + ".perk", {PlayerNumbers::Localized(pet.ShownBoost(boost))}));
    }));
}

} // namespace Quorvel::Tillwick
