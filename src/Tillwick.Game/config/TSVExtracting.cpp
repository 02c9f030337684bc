/*
 * Supplies the typed readers of a row's cells, each of which hands its converter to the shared
 * Get. Get checks the range, converts, and turns a missing cell or a thrown std::exception into a
 * message for orDefault. The two text functions here write those messages.
 */
#include "Tillwick.Game/config/TSVExtracting.h"

#include "Kiln/base/NumberText.h"
#include "Kiln/base/Text.h"

namespace Quorvel::Tillwick::TSVExtracting {

// Columns count from 0: index 3 in a row of two cells is reported with row length 2.
std::string MissingText(const TSVRow& row, int index) {
    return "Tried to get col " + std::to_string(index) + " from " + Kiln::Join(row, ",") +
           ", it was not found, row length: " + std::to_string(row.size()) + ". Returning default value.";
}

// Reads the cell without a check, so the index must be in range. Get calls this only after its own
// range check.
std::string ConversionText(const TSVRow& row, int index, const std::exception_ptr& error) {
    return "Exception during converting col " + std::to_string(index) + ":\"" +
           row[static_cast<std::size_t>(index)] + "\" from " + Kiln::Join(row, ",") +
           ", row length: " + std::to_string(row.size()) +
           ". Returning default value, Exception: " + Kiln::ErrorMessage(error);
}

// The conversion can't reject a cell, so an empty one is returned as it is and only a missing one
// takes the default.
std::string asString(const TSVRow& row, int index, const OrDefault<std::string>& orDefault) {
    return Get<std::string>(row, index, [](const std::string& cell) { return cell; }, orDefault);
}

std::int32_t asInt(const TSVRow& row, int index, const OrDefault<std::int32_t>& orDefault) {
    return Get<std::int32_t>(row, index, Kiln::Parse<std::int32_t>, orDefault);
}

std::int64_t asLong(const TSVRow& row, int index, const OrDefault<std::int64_t>& orDefault) {
    return Get<std::int64_t>(row, index, Kiln::Parse<std::int64_t>, orDefault);
}

float asFloat(const TSVRow& row, int index, const OrDefault<float>& orDefault) {
    return Get<float>(row, index, Kiln::Parse<float>, orDefault);
}

bool asBool(const TSVRow& row, int index, const OrDefault<bool>& orDefault) {
    return Get<bool>(row, index, Kiln::Parse<bool>, orDefault);
}

BigDouble asBigDouble(const TSVRow& row, int index, const OrDefault<BigDouble>& orDefault) {
    return Get<BigDouble>(row, index, BigDouble::Parse, orDefault);
}

// The range is tested before the cell is read, so a short row gives false instead of an error. No
// default is involved, which lets callers ask about optional cells first.
bool nonEmpty(const TSVRow& row, int index) {
    return index >= 0 && static_cast<std::size_t>(index) < row.size() &&
           !Kiln::Trim(row[static_cast<std::size_t>(index)]).empty();
}

double asDouble(const TSVRow& row, int index, const OrDefault<double>& orDefault) {
    return Get<double>(row, index, Kiln::Parse<double>, orDefault);
}

} // namespace Quorvel::Tillwick::TSVExtracting
