/*
 * Runs the loading step of a campaign: takes a need for the type's bundle, lets the resolver
 * choose skin and icon, and loads the skin in a routine. The result decides the next state:
 * Active, None for a superseded load, or Destroyed after a failure. An end trigger leads to
 * Deactivating instead. The chosen look is kept in Target->Resolution, which a fallback changes in
 * place.
 */
#include "Tillwick.Game/campaigns/lifecycle/machine/CampaignLoadAssetsState.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/engine/Engine.h"
#include "ORBSDK.ContentManagement/catalog/ManifestAssetsRegistry.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignLifecycleLog.h"
#include "Tillwick.Game/campaigns/skins/CampaignIconsManifest.h"
#include "Tillwick.Game/campaigns/skins/CampaignTypeTokens.h"

namespace Quorvel::Tillwick {

static double Now() { return Kiln::Engine::Current().clock.MonotonicSeconds(); }

void CampaignLoadAssetsState::OnActivate() {
    _since = Now();
    Target->AddNeed(_tokens);
    ChangeStateAt(Target->EndTriggered(), CampaignLifecycleState::Deactivating);
    // The subscription above can already have changed the state, and then no load must start.
    if (IsActive()) Subscriptions.Add(LoadSkin());
}

void CampaignLoadAssetsState::OnDeactivate() {
    // Adds up, because a superseded campaign can load again: 1.5 s and then 0.25 s give 1750.
    Target->LoadMilliseconds += static_cast<std::int64_t>((Now() - _since) * 1000);
}

bool CampaignLoadAssetsState::ChooseLook() {
    auto& look = Target->Resolution;
    look = _resolver.Resolve(Target->FrameworkId(), Target->Content(), _iconsManifest.EntryNames(),
                             Target->BrokenIconKeys);
    if (look->IsFailed()) {
        // An icon can be missing just because the manifest isn't loaded, so the log then names
        // that cause.
        const bool hasIcons = _iconsManifest.TryGetLoaded() != nullptr;
        const bool isIconMissing = look->Failure == CampaignSkinFailure::MissingWiredIcon;
        Fail(isIconMissing && !hasIcons ? "IconsManifestNotLoaded" : Kiln::EnumText(look->Failure),
             "skin='" + look->SkinKey + "' default='" + look->DefaultSkinKey + "'");
        return false;
    }
    ReportFallbacks();
    return true;
}

Kiln::Routine CampaignLoadAssetsState::LoadSkin() {
    if (!ChooseLook()) co_return;
    // A reference, so the key that FallBack writes is the one loaded in the next pass. That key is
    // the default, so a second problem ends in Fail.
    const auto& look = *Target->Resolution;
    for (;;) {
        const auto result = co_await _tokens.LoadAsync(Target->FrameworkId(), look.SkinKey);
        if (result == ManifestLoadResult::Superseded) {
            // Without a need, the campaign no longer holds its type in None, and it can compete
            // for a new turn.
            Target->ReleaseNeed();
            ChangeState(CampaignLifecycleState::None);
            co_return;
        }
        const auto problem = FindProblem(result);
        if (problem.empty()) break;
        if (look.SkinKey == look.DefaultSkinKey) {
            Fail("DefaultSkinFailed", problem);
            co_return;
        }
        FallBack(problem);
    }
    ChangeState(CampaignLifecycleState::Active);
}

void CampaignLoadAssetsState::ReportFallbacks() const {
    const auto& look = *Target->Resolution;
    const auto popupId = Target->Content().PopupId.value_or("");
    const auto visualId = Target->Content().VisualId();
    // A campaign that names no skin gets the default without a log entry.
    if (look.IsSkinFallback && !popupId.empty())
        _log.Fallback(Target->FrameworkId(), Target->CampaignId(), popupId, look.SkinKey,
                      "popup_id names no skin of this default");
    if (look.IsIconFallback && !visualId.empty())
        _log.Fallback(Target->FrameworkId(), Target->CampaignId(), visualId, look.IconKey,
                      "visual_id names no usable icon");
}

std::string CampaignLoadAssetsState::FindProblem(ManifestLoadResult result) const {
    const auto& look = *Target->Resolution;
    const std::string name = Kiln::EnumText(result);
    const bool isLoaded = result == ManifestLoadResult::Loaded;
    // Another skin just has to load. The default must also have entries in the catalog.
    if (look.SkinKey != look.DefaultSkinKey) return isLoaded ? "" : "load " + name;
    if (!isLoaded) return "'" + look.SkinKey + "' " + name;
    if (!_registry.EntryNamesOf(look.SkinKey).empty()) return "";
    return "'" + look.SkinKey + "' has no Prefabs entries in the catalog";
}

void CampaignLoadAssetsState::FallBack(const std::string& cause) {
    auto& look = *Target->Resolution;
    // Logged before the key is overwritten, because the entry names both skins.
    _log.Fallback(Target->FrameworkId(), Target->CampaignId(), look.SkinKey, look.DefaultSkinKey, cause);
    look.SkinKey = look.DefaultSkinKey;
    look.IsSkinFallback = true;
}

void CampaignLoadAssetsState::Fail(const std::string& reason, const std::string& detail) {
    _log.ReportNonFatal(Target->FrameworkId(), Target->CampaignId(), reason, detail);
    // Set before the change to Destroyed, so that MapState gives Failed and not Ended. The need is
    // released here because this path skips Deactivating.
    Target->IsFailed = true;
    Target->ReleaseNeed();
    ChangeState(CampaignLifecycleState::Destroyed);
}

} // namespace Quorvel::Tillwick
