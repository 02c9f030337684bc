/*
 * Converts the player's record to the JSON of the save and back with one list of keys for both
 * directions. fillJson and fillBaseData each wrap the JSON object in a SaveKeys that writes or
 * reads, and hand it with the record to ListKeys. The helpers and ListKeys tell the direction by
 * keys.Source(), which is set while reading. ListKeys is virtual, so a derived converter can add
 * steps that run before fillBaseData limits the dates.
 */
#include "Tillwick.Game/save/BaseDataConverterImpl.h"

#include "Kiln/base/EnumText.h"
#include "Tillwick.Core/data/ToEnum.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/save/SaveFileVersionCheck.h"
#include "Tillwick.Game/save/SaveKeys.h"

#include <algorithm>

namespace Quorvel::Tillwick {

using Kiln::Json;

namespace {

// Only writes a switch that is off, as older versions of the game do.
void Switch(SaveKeys& keys, const char* key, Kiln::Property<bool>& field) {
    // While reading, the key is looked up in any case and a missing one means on, so leaving out a
    // switch that is on loses nothing.
    if (keys.Source() || !field.Value()) keys.Value(key, field, true);
}

// Reads the save's version, but writes that of this game.
void Version(SaveKeys& keys, const char* key, std::int64_t& field, std::int64_t own) {
    // Both branches are variables, so reading fills the field itself, while writing takes the
    // parameter and leaves the record's version as it was.
    keys.Value(key, keys.Source() ? field : own);
}

void ReviewState(SaveKeys& keys, BaseData& record) {
    using States = BaseData::ReviewStates;
    // The state is stored as the name of its enum value. A name that this game doesn't know
    // becomes Pending.
    keys.Custom(
        "ReviewState", record.ReviewState, [](const auto& state) { return Kiln::EnumText(state.Value()); },
        [](const Json& text) { return RXExt::FindEnum<States>(text.Text()).value_or(States::Pending); });
}

void PurchaseHistory(SaveKeys& keys, BaseData& record) {
    using Purchases = std::vector<PurchaseRecord>;
    keys.Custom(
        "PurchaseHistory", record.PurchaseHistory,
        [](const Purchases& purchases) {
            Json list(Json::Kind::Array);
            for (const auto& purchase : purchases)
                list.Add(purchase.toJSON());
            return list;
        },
        [](const Json& list) {
            Purchases purchases;
            for (const auto& item : list.Items())
                purchases.push_back(PurchaseRecord::fromJSON(item));
            return purchases;
        });
}

void ProcessedTransactionIds(SaveKeys& keys, BaseData& record) {
    using Ids = std::vector<std::string>;
    const auto toJSON = [](const Ids& ids) {
        Json list(Json::Kind::Array); // an array even if empty
        for (const auto& id : ids)
            list.Add(id);
        return list;
    };
    keys.Custom("ProcessedTransactionIds", record.ProcessedTransactionIds, toJSON, SaveKeys::ReadTexts);
}

} // namespace

// ListKeys takes a record it may change, because the same list also reads. A new key there must
// therefore leave the record alone when keys.Source() is null.
void BaseDataConverterImpl::fillJson(Json& json, const BaseData& baseData) const {
    auto keys = SaveKeys::Writing(json);
    ListKeys(keys, const_cast<BaseData&>(baseData)); // writing doesn't change the record
}

void BaseDataConverterImpl::fillBaseData(const Json& json, BaseData& baseData) const {
    // The limits below come after ListKeys, so they also hold for defaults and for numbers that a
    // derived converter takes from texts. A saved -5 becomes 0, and a value above maxTicks becomes
    // maxTicks.
    auto keys = SaveKeys::Reading(json);
    ListKeys(keys, baseData);
    // Ticks outside the calendar would raise an error in code that needs the date.
    for (auto* ticks : {&baseData.InstallTime, &baseData.LastPurchaseTicks})
        *ticks = std::clamp<std::int64_t>(*ticks, 0, Kiln::DateTime::maxTicks);
}

std::shared_ptr<BaseData> BaseDataConverterImpl::Create() const {
    return std::make_shared<BaseData>(timeService.NowTicks());
}

void BaseDataConverterImpl::ListKeys(SaveKeys& keys, BaseData& record) const {
    // Where a field is passed as its own default, a missing key leaves the value of a new record.
    keys.Value("PlayerId", record.playerId, record.playerId);
    keys.Value("OriginatorId", record.originatorId, record.originatorId);
    Version(keys, "DataVersion", record.dataVersion, GameSettings::DATA_VERSION);
    keys.Value("AcceptedVersion", record.AcceptedVersion);
    // An empty language gets no key when writing, but reading still looks for one.
    if (keys.Source() || !record.Language.empty()) keys.Value("Language", record.Language);
    keys.Value("LastSaved", record.LastSaved);
    keys.Value("LastSavedBy", record.LastSavedBy);
    keys.Value("LastSessionStart", record.LastSessionStart, record.LastSessionStart.Value());
    keys.Value("InstallTime", record.InstallTime, record.InstallTime);
    keys.Value("SumOfPreviousSessionTimes", record.SumOfPreviousSessionTimes);
    // A save without this key gives -1, which stays distinct from a stored 0.
    keys.Value("DaysRetained", record.DaysRetained, -1);
    keys.AdsWatched(record.AdsWatched, timeService.NowTicks());
    Switch(keys, "SoundsOn", record.SoundsOn);
    Switch(keys, "MusicOn", record.MusicOn);
    keys.Value("SessionNumber", record.SessionNumber, -1);
    keys.Value("PurchasesMade", record.PurchasesMade);
    keys.Value("AdsInLifetime", record.AdsInLifetime);
    keys.Value("AdsInSession", record.AdsInSession);
    ReviewState(keys, record);
    keys.Value("LastVersionReviewed", record.LastVersionReviewed, record.LastVersionReviewed);
    keys.Value("HasReviewed", record.HasReviewed);
    keys.Value("NotificationDecision", record.NotificationDecision);
    keys.Value("DeviceName", record.DeviceName, record.DeviceName);
    keys.Value("MinutesInGame", record.MinutesInGame);
    Version(keys, "SaveFileVersion", record.SaveFileVersion, GameSettings::SAVE_FILE_VERSION);
    // Replaces what the line above has just read, so it must stay after it. VersionOf gets the
    // whole save rather than this one key, and 0 stands for a save whose version it can't tell.
    if (keys.Source()) record.SaveFileVersion = SaveFileVersionCheck::VersionOf(*keys.Source()).value_or(0);
    keys.Value("FBId", record.FBId);
    keys.Value("InUtcTime", record.InUtcTime);
    keys.Value("TotalSpent", record.TotalSpent);
    keys.Value("LastPurchaseTicks", record.LastPurchaseTicks);
    PurchaseHistory(keys, record);
    ProcessedTransactionIds(keys, record);
}

} // namespace Quorvel::Tillwick
