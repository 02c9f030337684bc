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

// One reader for each kind of cell of a table's row:
//
//     const int length = TSVExtracting::asInt(row, 3, TSVExtracting::toError<int>());
//
// A cell that is missing or does not fit gives the default, a function that gets the reason as a text.
// Include this in source files only.
namespace Quorvel::Tillwick::TSVExtracting {

template <class T> using OrDefault = std::function<T(const std::string& message)>;

// The default for a cell without which there is no table: it raises an error.
template <class T> OrDefault<T> toError() {
    return [](const std::string& message) -> T { throw Kiln::FormatError(message); };
}

// What a missing cell, or one that does not fit, says to its default.
std::string MissingText(const TSVRow& row, int index);
std::string ConversionText(const TSVRow& row, int index, const std::exception_ptr& error);

// The cell as convert makes it.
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

// Whether the row has the cell, and a text in it.
bool nonEmpty(const TSVRow& row, int index);

// What read makes of each row after the header.
template <class Read> auto ReadRows(const TSVTable& table, Read read) {
    std::vector<std::invoke_result_t<Read&, const TSVRow&>> records;
    for (const TSVRow& row : table | std::views::drop(1))
        records.push_back(read(row));
    return records;
}

} // namespace Quorvel::Tillwick::TSVExtracting
