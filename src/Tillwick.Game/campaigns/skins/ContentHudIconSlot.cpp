#include "Tillwick.Game/campaigns/skins/ContentHudIconSlot.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/campaigns/lifecycle/ICampaignLifecycles.h"
#include "Tillwick.Game/campaigns/lifecycle/ILiveCampaigns.h"

#include <algorithm>
#include <utility>

namespace Quorvel::Tillwick {

static const Kiln::Listed<ContentHudIconSlot> listed;

void ContentHudIconSlot::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<ContentHudIconSlot>(info).Field("FrameworkId", &ContentHudIconSlot::_frameworkId);
}

void ContentHudIconSlot::OnStart() {
    if (_frameworkId.empty())
        return Debug::LogWarning("[Content] ContentHudIconSlot '" + Object().Name() +
                                 "' has no framework id; no HUD icon is built");
    // Subscribed first: if the first icon is broken, Changed is sent at once for the next one.
    Add(_lifecycles->Changed().Subscribe([this](bool) { Refresh(); }));
    Add(_live->ObserveLiveCampaignId(_frameworkId).Subscribe([this](const std::string&) { Refresh(); }));
}

void ContentHudIconSlot::Refresh() {
    const std::string campaignId = _live->ObserveLiveCampaignId(_frameworkId).Value();
    const auto* prefab = _lifecycles->TryGetIconPrefab(campaignId);
    const std::string wanted = prefab ? campaignId + " " + prefab->Name() : "";
    if (std::exchange(_shown, wanted) == wanted) return;
    if (_icon) _icon->Destroy();
    _icon = {};
    _keepAlive = {};
    if (prefab) Build(campaignId, *prefab);
}

// An icon may be too new for this game. Then the campaign gets another icon, and this is called again.
void ContentHudIconSlot::Build(const std::string& campaignId, const Kiln::SceneObject& prefab) {
    auto& icon = _instantiator->Instantiate(prefab, Object());
    if (std::ranges::any_of(icon.GetAllInChildren<Kiln::Component>(), &Kiln::Component::IsBroken)) {
        icon.DestroyNow();
        return _lifecycles->ReportBrokenIcon(campaignId, prefab.Name());
    }
    _icon = icon;
    _keepAlive = _lifecycles->KeepAlive(campaignId);
}

} // namespace Quorvel::Tillwick
