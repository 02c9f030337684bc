/*
 * Puts at most one cat and one dog on the main location. At start, each kind moves on to the next
 * owned pet, whose index is kept in the preferences. A pet bought later replaces the shown one of
 * its kind. Both ways end in Show, which also opens the barn's doors for a cat.
 */
#include "Tillwick.Game/shop/PetManager.h"

#include "Kiln/canvas/Sprite.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/data/IPlayerPrefs.h"
#include "Tillwick.Core/scene/SceneBinding.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/shop/Pet.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/ui/UIManager.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<PetManager> listed;

void PetManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<PetManager>(info)
        .Field("m_petCatNode", &PetManager::_petCatNode)
        .Field("m_petDogNode", &PetManager::_petDogNode)
        .Field("Cat", &PetManager::_cat)
        .Field("Dog", &PetManager::_dog)
        .Field("m_barnDoorLeft", &PetManager::_barnDoorLeft)
        .Field("m_barnDoorRight", &PetManager::_barnDoorRight);
}

void PetManager::OnStart() {
    if (!_game->IsMainLocation()) return;
    // Has to come before ShowNext, because Show unlocks the doors again when a cat appears.
    // Without a cat they stay locked.
    LockCat(true);
    ShowNext(PetKind::Cat, "LastShownCatSkin");
    ShowNext(PetKind::Dog, "LastShownDogSkin");
    constexpr double secondsUntilShopHasGone = 0.4;
    const auto bought = _store->IAPCompleted.Delay(secondsUntilShopHasGone);
    Add(bought.Subscribe([this](const IAPTransactionState& purchase) {
        // Products that aren't pets give null here and change nothing.
        if (const auto* pet = Pet::Find(purchase.Item->Name)) Show(*pet);
    }));
    // The first value after subscribing is passed over, so only later clicks count.
    Add(_game->UI->ObjectClicks.Skip(1).Subscribe([this](const std::string& thing) {
        if (thing == "Outhouse") SetTrigger("Poop");
    }));
}

void PetManager::ShowNext(PetKind kind, const std::string& lastShownKey) {
    std::vector<const Pet*> owned;
    for (const auto& pet : Pet::All)
        if (pet.Kind == kind && pet.IsOwnedBy(_game->Player).Value()) owned.push_back(&pet);
    // Also keeps the modulo below from dividing by zero.
    if (owned.empty()) return;
    // The index counts within the owned pets of this kind, not within Pet::All. With three owned
    // and 2 stored, (2 + 1) % 3 gives 0 and the round starts again. With nothing stored, two owned
    // pets start at index 1. A single pet gets 0 each time.
    const auto next = (static_cast<unsigned>(_preferences->GetInt(lastShownKey, 0)) + 1) %
                      static_cast<unsigned>(owned.size());
    _preferences->SetInt(lastShownKey, static_cast<int>(next));
    Show(*owned[next]);
}

void PetManager::Show(const Pet& pet) {
    const bool isCat = pet.Kind == PetKind::Cat;
    auto& home = isCat ? *_petCatNode : *_petDogNode;
    // Clears the place first, so that a newly bought pet takes over from the one shown instead of
    // joining it.
    RXExt::DestroyAndNotifyChildren(home);
    const auto& shown = _instantiator->Instantiate(isCat ? _cat : _dog, home);
    shown.FindChild("steps/joy/body/picture")->Get<Kiln::Sprite>()->SetPicture({pet.Picture});
    if (isCat) LockCat(false);
}

void PetManager::LockCat(bool locked) {
    for (const auto& door : {_barnDoorLeft, _barnDoorRight})
        door->SetBool("CatLocked", locked);
}

void PetManager::SetTrigger(const std::string& trigger) {
    // Looks the animators up at each call, since Show destroys and makes pets in between.
    for (auto* animator : Object().GetAllInChildren<Kiln::Animator>())
        animator->SetTrigger(trigger);
}

} // namespace Quorvel::Tillwick
