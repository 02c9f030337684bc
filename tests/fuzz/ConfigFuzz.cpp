#include "Kiln/base/Log.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/config/TSVExtracting.h"
#include "Tillwick.Game/config/TSVParser.h"

#include <cstdint>
#include <cstdlib>

// Any text is a table, and its cells are values or not; any JSON gives settings. Build and run it with:
//   clang++-19 -std=c++20 -g -O1 -fsanitize=fuzzer,address,undefined -Isrc tests/fuzz/ConfigFuzz.cpp ...

using namespace Quorvel::Tillwick;

namespace {

void ReadCells(const TSVRow& row) {
    using namespace TSVExtracting;
    for (int i = 0; i <= static_cast<int>(row.size()); ++i) {
        asInt(row, i, [](const std::string&) { return 0; });
        asLong(row, i, [](const std::string&) { return 0; });
        asFloat(row, i, [](const std::string&) { return 0; });
        asDouble(row, i, [](const std::string&) { return 0; });
        asBool(row, i, [](const std::string&) { return false; });
        asBigDouble(row, i, [](const std::string&) { return 0; });
    }
}

void ReadSettings(std::string_view text) {
    try {
        GameSettings::JSONToSettings(Kiln::JSONObject::Parse(text), GameSettings());
    } catch (const Kiln::FormatError&) {
        // no JSON
    }
}

} // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    static const Kiln::LogSink quiet([](const Kiln::LogEntry&) {});
    const std::string_view text(reinterpret_cast<const char*>(data), size);
    for (const auto& row : TSVParser::parse(text)) {
        if (row.empty()) std::abort();
        ReadCells(row);
    }
    ReadSettings(text);
    return 0;
}
