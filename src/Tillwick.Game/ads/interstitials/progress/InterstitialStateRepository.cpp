/*
 * Keeps one interstitial record in the campaign store and writes it into the player's save. Load
 * and Save both begin with ResolveSingleEnvelope, which decodes the matching records, picks one
 * and removes the rest. Save then persists that record where it lies, or moves the progress under
 * the live campaign's id: it writes the new entry, removes the old one, then persists. The store's
 * record and the caller share one progress object, so the caller has to go on with the one that
 * Save returns.
 */
#include "Tillwick.Game/ads/interstitials/progress/InterstitialStateRepository.h"

#include "Kiln/base/Text.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/log/NonFatalException.h"
#include "Tillwick.Game/ads/interstitials/InterstitialAdsIds.h"
#include "Tillwick.Game/campaigns/progress/CampaignProgressStore.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/save/SaveStringSafety.h"

namespace Quorvel::Tillwick {

static void Report(const std::string& problem) {
    Debug::LogException(NonFatalException("[Interstitial] " + problem));
}

// Null if nothing was decoded, or if the decoded object is of another type: both count as
// unreadable here. Otherwise it is the envelope's own object, not a copy.
static std::shared_ptr<InterstitialProgress> RecordOf(const CampaignProgressEnvelope& envelope) {
    return std::dynamic_pointer_cast<InterstitialProgress>(envelope.Decoded);
}

bool InterstitialStateRepository::WritesSuppressed() const { return _saveLoad.SuppressPlayerWrites(); }

// Loading

InterstitialStateLoad InterstitialStateRepository::Load() {
    const auto envelope = ResolveSingleEnvelope();
    if (!envelope) return {};
    if (auto progress = RecordOf(*envelope)) return {std::move(progress)};
    const std::string id = "[Interstitial] saved state " + envelope->CampaignId;
    Debug::LogWarning(envelope->IsTombstone() ? id + " is tombstoned and kept: " + *envelope->TombstoneReason
                                              : id + " is unreadable and kept");
    // Set for an unreadable record without a tombstone too, so that the caller can tell both cases
    // from having no record, which gives the empty result above.
    return {.WasTombstoned = true};
}

// There should be only one record. Otherwise keeps the best and removes the others.
InterstitialStateRepository::Envelope InterstitialStateRepository::ResolveSingleEnvelope() {
    Envelope kept;
    int count = 0;
    for (const auto& [id, envelope] : _store.Entries()) {
        if (envelope->FrameworkId != InterstitialAdsIds::FrameworkId) continue;
        // Has to come before Outranks, which judges a record by its Decoded: one not decoded yet
        // would count as unreadable and could lose to an older one.
        _store.TryGet<InterstitialProgress>(id); // decodes the record into envelope->Decoded
        ++count;
        if (!kept || Outranks(envelope, kept)) kept = envelope;
    }
    // Waits for the end of the loop, so that no entry is removed while the entries are being
    // walked.
    if (count > 1) RemoveDuplicatesOf(kept);
    return kept;
}

// Prefers a readable record, then the newer one.
bool InterstitialStateRepository::Outranks(const Envelope& candidate, const Envelope& kept) {
    const bool isHealthy = RecordOf(*candidate) != nullptr;
    // Being readable outweighs age: a readable record from Monday beats an unreadable one from
    // Friday.
    if (isHealthy != (RecordOf(*kept) != nullptr)) return isHealthy;
    if (candidate->CreatedUtc != kept->CreatedUtc) return candidate->CreatedUtc > kept->CreatedUtc;
    // With equal times the smaller id wins ("a1" over "a2"), so the choice doesn't depend on the
    // order of the entries.
    return candidate->CampaignId < kept->CampaignId;
}

// Tells the kept record by its address, so it must be the store's own object. With a copy, no
// address would match and the kept record would be removed too.
void InterstitialStateRepository::RemoveDuplicatesOf(const Envelope& kept) {
    const auto removed = _store.PruneWhere([&](const CampaignProgressEnvelope& envelope) {
        return envelope.FrameworkId == InterstitialAdsIds::FrameworkId && &envelope != kept.get();
    });
    Report(Kiln::Format("kept saved state {0}, removed {1} duplicate(s): {2}", kept->CampaignId,
                        removed.size(), Kiln::Join(removed, ", ")));
}

// Saving

InterstitialStateRepository::Progress InterstitialStateRepository::Save(const Progress& progress,
                                                                        const std::string& liveCampaignId) {
    const auto current = ResolveSingleEnvelope();
    // With a record under "A", a live id of "A" or none saves in place, and a live id of "B" moves
    // the progress to "B".
    if (current && (liveCampaignId.empty() || liveCampaignId == current->CampaignId))
        return SaveInPlace(progress, current);
    // Without a live campaign there is no record here either, and no id to create one under, so
    // the progress goes back unsaved.
    return liveCampaignId.empty() ? progress : SaveUnder(liveCampaignId, progress, current);
}

InterstitialStateRepository::Progress InterstitialStateRepository::SaveInPlace(const Progress& progress,
                                                                               const Envelope& current) {
    // Replaces the tombstone under its own id. Passing current here would make SaveUnder remove
    // that id after writing, and so delete the new entry; TryWrite already clears the old one.
    if (current->IsTombstone()) return SaveUnder(current->CampaignId, progress, nullptr);
    // Compares the objects, not their contents. If the store holds this very object, it already
    // has the changes and only the save is left to write.
    if (current->Decoded == progress)
        Persist();
    else
        Debug::LogWarning("[Interstitial] saved state " + current->CampaignId +
                          " holds another instance; nothing written");
    return progress;
}

InterstitialStateRepository::Progress InterstitialStateRepository::SaveUnder(const std::string& id,
                                                                             const Progress& progress,
                                                                             const Envelope& current) {
    const auto entry = EntryUnder(id, progress);
    if (!TryWrite(entry)) return progress;
    // Comes after the write, so a refused or failed write leaves the old record in place. Its id
    // must differ from the new one.
    if (current) _store.Remove(current->CampaignId);
    Persist();
    // May be a copy made by EntryUnder. A caller that kept its old object would fail the
    // comparison in SaveInPlace next time.
    return entry;
}

InterstitialStateRepository::Progress InterstitialStateRepository::EntryUnder(const std::string& id,
                                                                              const Progress& progress) {
    if (progress->CampaignId == id) return progress;
    // Copies instead of changing the id in place, because the old record may still hold this
    // object and must keep its own id if the write fails.
    auto entry = std::make_shared<InterstitialProgress>(*progress);
    entry->CampaignId = id;
    return entry;
}

bool InterstitialStateRepository::TryWrite(const Progress& entry) {
    const std::string& id = entry->CampaignId;
    // Checked before Remove, so a refused id leaves the store as it was.
    if (SaveStringSafety::IsUnsafe(id)) {
        Report("saving state under " + id + " refused: campaign id " +
               std::string(SaveStringSafety::UnsafeReason));
        return false;
    }
    try {
        _store.Remove(id); // in case there is an unreadable record
        _store.Upsert(entry);
        return true;
    } catch (...) {
        ReportCaught("[Interstitial] saving state under " + id + " failed: ");
        return false;
    }
}

// A failed save doesn't undo the changes in the store; they stay there for a later save.
void InterstitialStateRepository::Persist() {
    try {
        _saveLoad.Save(_player, SaveReason);
    } catch (...) {
        ReportCaught("[Interstitial] save interstitial_state failed: ");
    }
}

} // namespace Quorvel::Tillwick
