#include "Tillwick.Game/save/LegacyBaseDataConverter.h"

#include "Tillwick.Game/save/SaveKeys.h"

namespace Quorvel::Tillwick {

using Kiln::JSONObject;

// Reads a whole number that may have been stored as a text.
template <class Number, class Field>
static void ReadLegacy(const JSONObject& json, const std::string& name, Field& field, Number orDefault) {
    const auto* value = json.Find(name);
    if (value && value->Is(JSONObject::Type::NUMBER)) return; // read already
    SaveKeys::Assign(field,
                     JSONExtracting::asCustom(
                         json, name, [](const JSONObject& text) { return Kiln::Parse<Number>(text.Text()); },
                         [&] { return orDefault; }));
}

void LegacyBaseDataConverter::fillBaseData(const JSONObject& json, BaseData& baseData) const {
    BaseDataConverterImpl::fillBaseData(json, baseData);
    using Long = std::int64_t;
    using Int = std::int32_t;
    ReadLegacy<Long>(json, "LastSaved", baseData.LastSaved, 0);
    ReadLegacy<Long>(json, "LastSessionStart", baseData.LastSessionStart, baseData.LastSessionStart.Value());
    ReadLegacy<Long>(json, "InstallTime", baseData.InstallTime, baseData.InstallTime);
    ReadLegacy<Long>(json, "SumOfPreviousSessionTimes", baseData.SumOfPreviousSessionTimes, 0);
    ReadLegacy<Int>(json, "DaysRetained", baseData.DaysRetained, -1);
    ReadLegacy<Int>(json, "SessionNumber", baseData.SessionNumber, -1);
    ReadLegacy<Int>(json, "PurchasesMade", baseData.PurchasesMade, 0);
    ReadLegacy<Int>(json, "AdsInLifetime", baseData.AdsInLifetime, 0);
    ReadLegacy<Int>(json, "AdsInSession", baseData.AdsInSession, 0);
    ReadLegacy<Long>(json, "MinutesInGame", baseData.MinutesInGame, 0);
}

} // namespace Quorvel::Tillwick
