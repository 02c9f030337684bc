/*
 * Feeds arbitrary bytes to the table parser and the settings reader, with the log silenced. The
 * same text goes through both, first as a table and then as JSON. Results are not compared with
 * anything: a run fails by crashing, by an exception that nobody catches, or by a table row
 * without cells.
 */
#include "Kiln/base/Log.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/config/TSVExtracting.h"
#include "Tillwick.Game/config/TSVParser.h"

#include <cstdint>
#include <cstdlib>

using namespace Quorvel::Tillwick;

namespace {

void ReadCells(const TSVRow& row) {
    using namespace TSVExtracting;
    // Goes one step past the last cell on purpose, as a config row may be shorter than its reader
    // expects. Each reader gets a fallback for cells it cannot use.
    for (int i = 0; i <= static_cast<int>(row.size()); ++i) {
        asInt(row, i, [](const std::string&) { return 0; });
        asLong(row, i, [](const std::string&) { return 0; });
        asFloat(row, i, [](const std::string&) { return 0; });
        asBool(row, i, [](const std::string&) { return false; });
        asBigDouble(row, i, [](const std::string&) { return 0; });
    }
}

void ReadSettings(std::string_view text) {
    try {
        // Text that is JSON but makes no sense as settings must not throw anything other than a
        // FormatError.
        GameSettings::JSONToSettings(Kiln::Json::ParseSave(text), GameSettings());
    } catch (const Kiln::FormatError&) {
        // not JSON
    }
}

} // namespace

// Any text must parse as a table, and any JSON as settings. For libFuzzer.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    static const Kiln::LogSink quiet([](const Kiln::LogEntry&) {});
    const std::string_view text(reinterpret_cast<const char*>(data), size);
    const auto table = TSVParser::parse(text);
    for (const auto& row : table)
        if (row.empty()) std::abort();
    if (!table.empty()) ReadCells(table.front()); // one row, as errors are slow under the sanitizers
    ReadSettings(text);
    return 0;
}
