/*
 * Lets the base class read or write all keys, then reads again those numbers that the save holds
 * as texts. Writing ends after the base class, so texts are not written back.
 */
#include "Tillwick.Game/save/LegacyBaseDataConverter.h"

#include "Tillwick.Game/save/SaveKeys.h"

namespace Quorvel::Tillwick {

void LegacyBaseDataConverter::ListKeys(SaveKeys& keys, BaseData& record) const {
    BaseDataConverterImpl::ListKeys(keys, record);
    if (!keys.Source()) return;
    // The field already has its default, and keeps it if the text isn't a number.
    const auto readText = [&keys](const char* key, auto& field) {
        const auto* value = keys.Source()->Find(key);
        // Real numbers were already read by the base class and are left alone. For example, a
        // SessionNumber of "12" is first read as the default -1, and here becomes 12.
        if (value && value->Is(Kiln::Json::Kind::String))
            keys.NumberText(key, field, SaveKeys::ContentOf(field));
    };
    readText("LastSaved", record.LastSaved);
    readText("LastSessionStart", record.LastSessionStart);
    readText("InstallTime", record.InstallTime);
    readText("SumOfPreviousSessionTimes", record.SumOfPreviousSessionTimes);
    readText("DaysRetained", record.DaysRetained);
    readText("SessionNumber", record.SessionNumber);
    readText("PurchasesMade", record.PurchasesMade);
    readText("AdsInLifetime", record.AdsInLifetime);
    readText("AdsInSession", record.AdsInSession);
    readText("MinutesInGame", record.MinutesInGame);
}

} // namespace Quorvel::Tillwick
