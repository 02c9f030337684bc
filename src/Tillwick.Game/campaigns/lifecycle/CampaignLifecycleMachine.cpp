/*
 * Takes one campaign from waiting through loading to loaded, with failure and end kept as flags
 * beside the stage. Load starts a routine that resolves the skin and loads its manifest, if need
 * be the default one, and _loadEnded is called on success and failure alike. Release returns the
 * machine to waiting but leaves both flags alone.
 */
#include "Tillwick.Game/campaigns/lifecycle/CampaignLifecycleMachine.h"

#include "Kiln/base/EnumText.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignTypeRegistration.h"
#include "Tillwick.Game/campaigns/skins/CampaignTypeTokens.h"

namespace Quorvel::Tillwick {

CampaignContentState CampaignLifecycleMachine::State() const {
    using enum CampaignContentState;
    // The flags win over the stage: a loaded campaign that is over reports Ended, and a failure
    // hides even that until Retry.
    if (_hasFailed) return Failed;
    if (_isOver) return Ended;
    if (_stage == Stage::Loaded) return Ready;
    return _stage == Stage::Loading ? Loading : Waiting;
}

void CampaignLifecycleMachine::Load() {
    _stage = Stage::Loading;
    _loading = LoadSkin();
}

// A skin that can't be loaded gives way to the type's own.
Kiln::Routine CampaignLifecycleMachine::LoadSkin() {
    _skin = _resolver.Resolve(Type, *Campaign);
    if (_skin.Failure != CampaignSkinFailure::None) {
        Fail(Kiln::EnumText(_skin.Failure), "default='" + _skin.DefaultSkinKey + "'");
        co_return;
    }
    for (;;) {
        const auto result = co_await _tokens.LoadAsync(Type.FrameworkId, _skin.SkinKey);
        if (result == ManifestLoadResult::Loaded) break;
        const std::string problem = Kiln::EnumText(result);
        // Ends the loop after two rounds at most: if 'a' fails, the default 'b' is tried, and if
        // 'b' fails too, the keys are equal and the campaign fails.
        if (_skin.SkinKey == _skin.DefaultSkinKey) {
            Fail("DefaultSkinFailed", "'" + _skin.DefaultSkinKey + "' " + problem);
            co_return;
        }
        CampaignSkinResolver::LogFallback(Type, *Campaign, _skin.SkinKey, _skin.DefaultSkinKey,
                                          "load " + problem);
        _skin.SkinKey = _skin.DefaultSkinKey;
    }
    _stage = Stage::Loaded;
    _loadEnded();
}

void CampaignLifecycleMachine::Fail(const std::string& reason, const std::string& detail) {
    Debug::LogRecurring("[Campaign] " + Type.FrameworkId + " " + Campaign->CampaignId + " " + reason + ": " +
                        detail);
    _hasFailed = true;
    // Gives up the hold on the type. This has to precede _loadEnded, whose receiver may look at
    // the state.
    _stage = Stage::Waiting;
    _loadEnded();
}

void CampaignLifecycleMachine::Release() {
    // The routine is ended before the unload, so that a load under way doesn't mark the machine as
    // loaded afterwards.
    _loading.End();
    _stage = Stage::Waiting;
    _tokens.Unload(Type.FrameworkId);
}

} // namespace Quorvel::Tillwick
