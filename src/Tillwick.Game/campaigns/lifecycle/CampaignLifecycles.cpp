/*
 * Finds the popup and icon prefabs of a campaign, and handles the cases where one can't be shown.
 * The lookups first need a ready lifecycle, then a loaded manifest, and return null at the first
 * gap. A broken icon is passed from ReportBrokenIcon through the registry to
 * MarkResolvedIconBroken, which switches to another icon or fails the campaign.
 */
#include "Tillwick.Game/campaigns/lifecycle/CampaignLifecycles.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Format.h"
#include "ORBSDK.ContentManagement/bundles/ManifestLoadService.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignKeepAlive.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignLifecycleLog.h"
#include "Tillwick.Game/campaigns/skins/CampaignIconsManifest.h"

namespace Quorvel::Tillwick {

// The returned pointer keeps the machine alive.
std::shared_ptr<const CampaignLifecycle>
CampaignLifecycles::TryGetReadyLifecycle(const std::string& campaignId) const {
    const auto machine = _registry.TryGetMachine(campaignId);
    if (!machine || !machine->IsContentReady(_tokens)) return nullptr;
    // The aliasing constructor of shared_ptr: the result points to the member but shares ownership
    // of the whole machine.
    return {machine, &machine->Lifecycle};
}

// Popups

const Kiln::SceneObject* CampaignLifecycles::TryGetPopupPrefab(const std::string& campaignId,
                                                               MenuId popup) const {
    const auto lifecycle = TryGetReadyLifecycle(campaignId);
    // Resolution is read without a test, so a ready lifecycle must have one.
    const auto skin = lifecycle ? _loadService.TryGetLoaded(lifecycle->Resolution->SkinKey) : nullptr;
    return skin ? skin->TryGet(Kiln::EnumText(popup)) : nullptr;
}

// A false answer also reports the cause, so this is more than a plain query.
bool CampaignLifecycles::CanBuildPopup(const std::string& campaignId, MenuId popup) const {
    if (TryGetPopupPrefab(campaignId, popup)) return true;
    ReportUnbuildablePopup(campaignId, popup);
    return false;
}

void CampaignLifecycles::ReportUnbuildablePopup(const std::string& campaignId, MenuId popup) const {
    const auto machine = _registry.TryGetMachine(campaignId);
    const auto state = StateOf(campaignId);
    const bool hasSkin = machine && machine->Lifecycle.Resolution;
    const auto manifest = hasSkin ? machine->Lifecycle.Resolution->SkinKey : "";
    // The order matters, as a campaign with ready content may be in the state Ready as well. Ready
    // content leaves the popup's entry as the problem, Ready without content points to the skin,
    // and any other state means that the campaign isn't that far.
    const std::string reason = IsContentReady(campaignId)             ? "PopupEntryMissing"
                               : state == CampaignContentState::Ready ? "SkinNotLoaded"
                                                                      : "PopupContentNotReady";
    const std::string entry = Kiln::EnumText(popup);
    // With the popup's name as the scope, repeated calls don't flood the log, yet each popup of a
    // campaign can be reported for each reason.
    _log.ReportNonFatalThenTrace(
        machine ? machine->Lifecycle.FrameworkId() : CampaignLifecycleLog::Any, campaignId, reason,
        Kiln::Format("manifest='{0}' entry='{1}' state={2}", manifest.empty() ? "-" : manifest, entry,
                     Kiln::EnumText(state)),
        entry);
}

// Icons

const Kiln::SceneObject* CampaignLifecycles::TryGetIconPrefab(const std::string& campaignId) const {
    const auto lifecycle = TryGetReadyLifecycle(campaignId);
    const auto icons = lifecycle ? _iconsManifest.TryGetLoaded() : nullptr;
    // Unlike a popup, which comes from the campaign's skin, the icon is looked up in the icons
    // manifest by its resolved key.
    return icons ? icons->TryGet(lifecycle->Resolution->IconKey) : nullptr;
}

// Acts on a report only if it concerns the icon in use now. Other reports are logged and dropped,
// because a late one must not condemn the icon that has since taken over.
void CampaignLifecycles::ReportBrokenIcon(const std::string& campaignId, const std::string& iconKey) {
    const auto machine = _registry.TryGetMachine(campaignId);
    const bool hasIcon = machine && machine->Lifecycle.Resolution && machine->Lifecycle.Resolution->HasIcon();
    if (!hasIcon)
        return _log.ReportNonFatal(CampaignLifecycleLog::Any, campaignId, "BrokenIconReportIgnored",
                                   "manifest='" + std::string(CampaignIconsManifest::Key) + "' icon='" +
                                       iconKey + "' has no resolved icon; report ignored");
    const std::string& current = machine->Lifecycle.Resolution->IconKey;
    const auto icons = _iconsManifest.TryGetLoaded();
    const auto* icon = icons ? icons->TryGet(current) : nullptr;
    // The report may give the manifest key or the prefab's own name. If key 'a' leads to a prefab
    // named 'IconA', both texts are accepted and 'b' is stale. While the manifest isn't loaded,
    // only the key can match.
    if (iconKey != current && (!icon || icon->Name() != iconKey))
        return CampaignLifecycleLog::Warn(machine->Lifecycle.FrameworkId(), campaignId,
                                          "BrokenIconReportIgnored",
                                          "reported icon '" + iconKey + "' is not the current icon '" +
                                              current + "'; stale report ignored");
    // The reference current points into the resolution that this call may rewrite, so it no longer
    // gives the old key afterwards.
    _registry.Amend(campaignId,
                    [&](CampaignLifecycle& lifecycle) { MarkResolvedIconBroken(lifecycle, iconKey); });
}

void CampaignLifecycles::MarkResolvedIconBroken(CampaignLifecycle& lifecycle,
                                                const std::string& reportedKey) const {
    auto& look = *lifecycle.Resolution;
    // Stores the resolved key, since the reported text may be a prefab's name. It has to be in the
    // set before Resolve gets it, and earlier broken keys stay there, so after 'a' and then 'b'
    // both are passed on.
    lifecycle.BrokenIconKeys.insert(look.IconKey);
    const auto other = _resolver.Resolve(lifecycle.FrameworkId(), lifecycle.Content(),
                                         _iconsManifest.EntryNames(), lifecycle.BrokenIconKeys);
    // Composed before the key is replaced below, so that the log names the broken icon and not its
    // successor.
    const auto detail = "manifest='" + std::string(CampaignIconsManifest::Key) + "' icon='" + look.IconKey +
                        "' reported='" + reportedKey + "'";
    const auto report = [&](const std::string& reason, const std::string& result) {
        _log.ReportNonFatal(lifecycle.FrameworkId(), lifecycle.CampaignId(), reason, detail + result);
    };
    if (other.IsFailed()) {
        report("WiredIconBroken", " (" + Kiln::EnumText(other.Failure) + "); lifecycle failed");
        // Set before the trigger is raised, so that whoever reacts to it finds the failure in
        // place. The look keeps its old icon in this case.
        lifecycle.IsFailed = true;
        return lifecycle.RaiseEndTrigger();
    }
    // Only the icon's fields are taken over. The skin stays as it was, even if the new resolution
    // names another.
    look.IconKey = other.IconKey;
    look.IsIconFallback = other.IsIconFallback;
    report("BrokenIcon", "; now '" + look.IconKey + "'");
}

// An empty id would count a user for no campaign, so it is logged and the caller gets an empty
// subscription that holds nothing.
Kiln::Subscription CampaignLifecycles::KeepAlive(const std::string& campaignId) {
    if (!campaignId.empty()) return _keepAlive.Take(campaignId);
    Debug::LogWarning("[Campaign] keep-alive requested without a campaign id (''); ignored");
    return {};
}

} // namespace Quorvel::Tillwick
