/*
 * Builds one row for each kind of pet and keeps it in step with the player's boost. OnStart lists
 * the pets with their boost stream, the value that means the pet is missing, and a function that
 * turns the boost into the number shown. AddPet creates the row and subscribes to the boost, so a
 * row appears or vanishes as the value changes.
 */
#include "Tillwick.Game/ui/UIBoostersManager.h"

#include "Kiln/canvas/Image.h"
#include "Kiln/canvas/Text.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Game/config/ILocalizationService.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <cmath>

namespace Quorvel::Tillwick {

static const Kiln::Listed<UIBoostersManager> listed;

namespace {

float AsItIs(float boost) { return boost; }
// 1.25 becomes 25. Rounding removes the float error that would otherwise show up in the sentence.
float PercentMore(float boost) { return std::round((boost - 1) * 100); }
// For boosts that reduce something: 0.8 becomes 20.
float PercentLess(float boost) { return std::round((1 - boost) * 100); }

} // namespace

void UIBoostersManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<UIBoostersManager>(info)
        .Field("PetsContentTransform", &UIBoostersManager::_pets)
        .Field("Pet", &UIBoostersManager::_pet);
}

void UIBoostersManager::Init(const PlayerData& player, const ILocalizationService& texts,
                             const GameInstantiator& instantiator) {
    _player = &player;
    _texts = &texts;
    _instantiator = &instantiator;
}

void UIBoostersManager::OnStart() {
    // The number of boxes is an int, and is converted so that it fits the same Pet as the float
    // multipliers.
    const auto boxes = _player->DurableFreeDailyShoeboxes.Map([](int count) { return float(count); });
    // The number after the stream is the boost without the pet: 1 for a multiplier, 0 for a count.
    // The rows are created in this order.
    const Pet pets[] = {
        {"brusk.pet.pet1", "cat", _player->DurableMarketSeedMultiplier, 1, AsItIs},
        {"brusk.pet.pet2", "dog", _player->DurableOfflineCoinMultiplier, 1, AsItIs},
        {"brusk.pet.pet3", "cat-black", boxes, 0, AsItIs},
        {"brusk.pet.pet4", "cat-white", _player->DurableProductionTimeMultiplier, 1, PercentLess},
        {"brusk.pet.pet5", "poodle", _player->DurableProfitPerSeedMultiplier, 1, PercentMore},
        {"brusk.pet.pet6", "dog-brown", _player->DurableOnlineProfitsMultiplier, 1, AsItIs},
    };
    for (const auto& pet : pets)
        AddPet(pet);
}

void UIBoostersManager::AddPet(const Pet& pet) {
    auto& row = _instantiator->Instantiate(_pet, *_pets);
    row.FindChild("picture")->Get<Kiln::Image>()->SetPicture({pet.picture});
    row.FindChild("name")->Get<Kiln::Text>()->SetText(_texts->Text(pet.name));
    auto& perk = *row.FindChild("sentence")->Get<Kiln::Text>();
    const auto perkKey = std::string(pet.name) + ".perk";
    // The list of pets is gone when OnStart returns, so the callback takes copies of the values it
    // needs from the pet.
    Add(pet.boost.Subscribe([=, this, &row, &perk, without = pet.without, shown = pet.shown](float boost) {
        row.SetActive(boost != without);
        perk.SetText(_texts->Text(perkKey, {shown(boost)}));
    }));
}

} // namespace Quorvel::Tillwick
