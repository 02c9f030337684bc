#pragma once

#include "Kiln/base/Error.h"
#include "Tillwick.Core/data/ToEnum.h"
#include "Tillwick.Core/numbers/BigDouble.h"
#include "Tillwick.Game/config/TSVTable.h"

#include <cstdint>
#include <functional>
#include <ranges>
#include <string>
#include <vector>

// Reads the cells of a table's row, with a function for each type:
//
//     const int length = TSVExtracting::asInt(row, 3, TSVExtracting::toError<int>());
//
// For a missing or invalid cell, the last argument is called with an error text, and returns the default.
// Include this in source files only.
namespace Quorvel::Tillwick::TSVExtracting {

template <class T> using OrDefault = std::function<T(const std::string& message)>;

// The default for a required cell: throws an error.
template <class T> OrDefault<T> toError() {
    return [](const std::string& message) -> T { throw Kiln::FormatError(message); };
}

// The messages for a cell that is missing, and for one that can't be converted.
std::string MissingText(const TSVRow& row, int index);
std::string ConversionText(const TSVRow& row, int index, const std::exception_ptr& error);

// Returns what convert returns for the cell, or the default.
template <class T, class Convert>
T Get(const TSVRow& row, int index, const Convert& convert, const OrDefault<T>& orDefault) {
    if (index < 0 || static_cast<std::size_t>(index) >= row.size()) return orDefault(MissingText(row, index));
    std::string message;
    try {
        return convert(row[static_cast<std::size_t>(index)]);
    } catch (const std::exception&) {
        message = ConversionText(row, index, std::current_exception());
    }
    return orDefault(message);
}

std::string asString(const TSVRow& row, int index, const OrDefault<std::string>& orDefault);
std::int32_t asInt(const TSVRow& row, int index, const OrDefault<std::int32_t>& orDefault);
std::int64_t asLong(const TSVRow& row, int index, const OrDefault<std::int64_t>& orDefault);
float asFloat(const TSVRow& row, int index, const OrDefault<float>& orDefault);
double asDouble(const TSVRow& row, int index, const OrDefault<double>& orDefault);
bool asBool(const TSVRow& row, int index, const OrDefault<bool>& orDefault);
BigDouble asBigDouble(const TSVRow& row, int index, const OrDefault<BigDouble>& orDefault);

template <class T> T asEnum(const TSVRow& row, int index, const OrDefault<T>& orDefault) {
    return Get<T>(row, index, [](const std::string& cell) { return RXExt::ToEnum<T>(cell); }, orDefault);
}

template <class T, class Convert>
T asCustom(const TSVRow& row, int index, const Convert& convert, const OrDefault<T>& orDefault) {
    return Get<T>(row, index, convert, orDefault);
}

// Whether the row has the cell, and it isn't blank.
bool nonEmpty(const TSVRow& row, int index);

// Calls read for each row after the header, and returns the results.
template <class Read> auto ReadRows(const TSVTable& table, Read read) {
    std::vector<std::invoke_result_t<Read&, const TSVRow&>> records;
    for (const TSVRow& row : table | std::views::drop(1))
        records.push_back(read(row));
    return records;
}

} // namespace Quorvel::Tillwick::TSVExtracting
