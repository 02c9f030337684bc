#include "Tillwick.Game/farm/season/CartAnimator.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/farm/GameService.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<CartAnimator> listed;
static const Kiln::Listed<JungleCartAnimator> listedJungle;

void CartAnimator::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<CartAnimator>(info).Field("m_cartAnimator", &CartAnimator::_cartAnimator);
}

void JungleCartAnimator::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<JungleCartAnimator>(info).Base<CartAnimator>().Field("SecondsOfWay",
                                                                     &JungleCartAnimator::SecondsOfWay);
}

void CartAnimator::OnStart() {
    Add(_game->HarvestManager->PrestigeTriggered().Subscribe([this](PrestigeOrder step) {
        if (const auto* trigger = TriggerOf(step)) _cartAnimator->SetTrigger(trigger);
    }));
}

const char* CartAnimator::TriggerOf(PrestigeOrder step) const {
    const bool comes = step == PrestigeOrder::PrestigeAvail || step == PrestigeOrder::PrestigePost;
    return comes ? "Entry" : "Exit";
}

const char* JungleCartAnimator::TriggerOf(PrestigeOrder step) const {
    switch (step) {
    case PrestigeOrder::PrestigeAvail:
        return "Entry";
    case PrestigeOrder::PrestigeEnd:
        return "Exit";
    case PrestigeOrder::PrestigePost:
        return "ShowHiddenIntro";
    default:
        return nullptr;
    }
}

} // namespace Quorvel::Tillwick
