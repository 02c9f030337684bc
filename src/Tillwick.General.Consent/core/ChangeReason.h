#pragma once

namespace Quorvel::Tillwick {

// Why the consents are passed on.
enum class ChangeReason {
    InitialLoad,
    CachedReplay, // an answer from an earlier run
    UserBannerChoice,
    PreferenceCenterEdit,
    AttDialogResult,
    RegulationRefresh,
    PolicyRepair,
};

// Tells a partner why it receives the consents.
struct ConsentWriteContext {
    ChangeReason Reason = ChangeReason::InitialLoad;

    // Whether the player has just decided this.
    bool IsUserInitiated() const {
        return Reason >= ChangeReason::UserBannerChoice && Reason <= ChangeReason::AttDialogResult;
    }
};

} // namespace Quorvel::Tillwick
