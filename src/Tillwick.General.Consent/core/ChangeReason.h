#pragma once

namespace Quorvel::Tillwick {

// Why it is told what the player has agreed to.
enum class ChangeReason {
    InitialLoad,
    CachedReplay, // an answer of an earlier day
    UserBannerChoice,
    PreferenceCenterEdit,
    AttDialogResult,
    RegulationRefresh,
    PolicyRepair,
};

// Goes with consents to whoever keeps them.
struct ConsentWriteContext {
    ChangeReason Reason = ChangeReason::InitialLoad;

    // The player has just decided so.
    bool IsUserInitiated() const {
        return Reason >= ChangeReason::UserBannerChoice && Reason <= ChangeReason::AttDialogResult;
    }
};

} // namespace Quorvel::Tillwick
