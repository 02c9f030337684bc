#include "Tillwick.Game/campaigns/skins/ContentHudIconSlot.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/campaigns/lifecycle/ICampaignLifecycles.h"
#include "Tillwick.Game/campaigns/lifecycle/ILiveCampaigns.h"

#include <utility>

namespace Quorvel::Tillwick {

static const Kiln::Listed<ContentHudIconSlot> listed;

void ContentHudIconSlot::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<ContentHudIconSlot>(info).Field("FrameworkId", &ContentHudIconSlot::_frameworkId);
}

void ContentHudIconSlot::OnStart() {
    Add(_live->ObserveLiveCampaignId(_frameworkId).Subscribe([this](const std::string&) { Refresh(); }));
    Add(_lifecycles->Changed().Subscribe([this](bool) { Refresh(); }));
}

void ContentHudIconSlot::Refresh() {
    const auto& live = _live->ObserveLiveCampaignId(_frameworkId).Value();
    const auto* prefab = _lifecycles->TryGetIconPrefab(live);
    const std::string campaignId = prefab ? live : "";
    if (std::exchange(_shownCampaignId, campaignId) == campaignId) return;
    if (_icon) _icon->Destroy();
    if (prefab) _icon = _instantiator->Instantiate(*prefab, Object());
}

} // namespace Quorvel::Tillwick
