#include "Tillwick.Game/save/BaseDataConverterImpl.h"

#include "Tillwick.Core/data/ToEnum.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/save/SaveKeys.h"

namespace Quorvel::Tillwick {

namespace {

using Kiln::JSONObject;
using Key = SaveKey<BaseData>;

// Switches are written only when they are off, as they always were.
Key WhenOff(std::string name, Kiln::Property<bool> BaseData::* field) {
    auto key = SaveKeys::Bool(std::move(name), field, true);
    key.write = [write = key.write, field](JSONObject& json, const BaseData& record) {
        if (!(record.*field).Value()) write(json, record);
    };
    return key;
}

// A value that the new record already has stays when the key is missing.
template <class Field, class Read> Key Keeping(std::string name, Field BaseData::* field, Read read) {
    return {name,
            [name, field](JSONObject& json, const BaseData& record) {
                json.AddField(name, JSONObject(SaveKeys::ValueOf(record.*field)));
            },
            [name, field, read](const JSONObject& json, BaseData& record) {
                const auto own = SaveKeys::ValueOf(record.*field);
                SaveKeys::Assign(record.*field, read(json, name, [&] { return own; }));
            }};
}

// The number that this version writes, whatever it has read.
Key Version(std::string name, std::int64_t BaseData::* field, std::int64_t written) {
    auto key = SaveKeys::Long(name, field);
    key.write = [name, written](JSONObject& json, const BaseData&) { json.AddField(name, written); };
    return key;
}

Key Language() {
    auto key = SaveKeys::Text("Language", &BaseData::Language);
    key.write = [write = key.write](JSONObject& json, const BaseData& record) {
        if (!record.Language.empty()) write(json, record);
    };
    return key;
}

Key ReviewState() {
    using States = BaseData::ReviewStates;
    return SaveKeys::Key(
        "ReviewState", &BaseData::ReviewState,
        [](const JSONObject& json, const std::string& name) {
            const auto text = JSONExtracting::asString(json, name, [] { return ""; });
            return RXExt::FindEnum<States>(text).value_or(States::Pending);
        },
        [](States state) { return JSONObject(Kiln::EnumText(state)); });
}

Key PurchaseHistory() {
    return {"PurchaseHistory",
            [](JSONObject& json, const BaseData& record) {
                JSONObject list(JSONObject::Type::ARRAY);
                for (const auto& purchase : record.PurchaseHistory)
                    list.Add(purchase.toJSON());
                json.AddField("PurchaseHistory", std::move(list));
            },
            [](const JSONObject& json, BaseData& record) {
                record.PurchaseHistory.clear();
                const auto* list = json.Find("PurchaseHistory");
                if (!list) return;
                for (const auto& item : list->Items())
                    record.PurchaseHistory.push_back(PurchaseRecord::fromJSON(item));
            }};
}

Key ProcessedTransactionIds() {
    auto key = SaveKeys::Texts("ProcessedTransactionIds", &BaseData::ProcessedTransactionIds);
    key.write = [](JSONObject& json, const BaseData& record) {
        JSONObject list(JSONObject::Type::ARRAY);
        for (const auto& id : record.ProcessedTransactionIds)
            list.Add(id);
        json.AddField("ProcessedTransactionIds", std::move(list));
    };
    return key;
}

// In the order of the save.
std::vector<Key> MakeKeys(const ITimeService& time) {
    using namespace SaveKeys;
    using B = BaseData;
    using JSONExtracting::asLong;
    using JSONExtracting::asString;
    return {
        Keeping("PlayerId", &B::playerId, asString),
        Keeping("OriginatorId", &B::originatorId, asString),
        Version("DataVersion", &B::dataVersion, GameSettings::DATA_VERSION),
        Int("AcceptedVersion", &B::AcceptedVersion),
        Language(),
        Long("LastSaved", &B::LastSaved),
        Text("LastSavedBy", &B::LastSavedBy),
        Keeping("LastSessionStart", &B::LastSessionStart, asLong),
        Keeping("InstallTime", &B::InstallTime, asLong),
        Long("SumOfPreviousSessionTimes", &B::SumOfPreviousSessionTimes),
        Int("DaysRetained", &B::DaysRetained, -1),
        AdsWatched<B>(time),
        WhenOff("SoundsOn", &B::SoundsOn),
        WhenOff("MusicOn", &B::MusicOn),
        Int("SessionNumber", &B::SessionNumber, -1),
        Int("PurchasesMade", &B::PurchasesMade),
        Int("AdsInLifetime", &B::AdsInLifetime),
        Int("AdsInSession", &B::AdsInSession),
        ReviewState(),
        Keeping("LastVersionReviewed", &B::LastVersionReviewed, asString),
        Bool("HasReviewed", &B::HasReviewed),
        Bool("NotificationDecision", &B::NotificationDecision),
        Keeping("DeviceName", &B::DeviceName, asString),
        Long("MinutesInGame", &B::MinutesInGame),
        Version("SaveFileVersion", &B::SaveFileVersion, GameSettings::SAVE_FILE_VERSION),
        Text("FBId", &B::FBId),
        Bool("InUtcTime", &B::InUtcTime),
        Int("TotalSpent", &B::TotalSpent),
        Long("LastPurchaseTicks", &B::LastPurchaseTicks),
        PurchaseHistory(),
        ProcessedTransactionIds(),
    };
}

} // namespace

BaseDataConverterImpl::BaseDataConverterImpl(ITimeService& timeService)
    : timeService(timeService), _keys(MakeKeys(timeService)) {}

BaseDataConverterImpl::~BaseDataConverterImpl() = default;

void BaseDataConverterImpl::fillJson(JSONObject& json, const BaseData& baseData) const {
    WriteKeys(_keys, json, baseData);
}

void BaseDataConverterImpl::fillBaseData(const JSONObject& json, BaseData& baseData) const {
    ReadKeys(_keys, json, baseData);
}

std::shared_ptr<BaseData> BaseDataConverterImpl::Create() const {
    return std::make_shared<BaseData>(timeService.NowTicks());
}

} // namespace Quorvel::Tillwick
