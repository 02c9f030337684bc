#include "Kiln/base/Error.h"
#include "Kiln/json/Json.h"

#include <cstddef>
#include <cstdint>
#include <cstdlib>

using Kiln::Json;

namespace {

// Whatever the text is, reading it ends in a FormatError or in a value that reads back as it was printed.
template <class Parse, class Print> void Check(std::string_view text, Parse parse, Print print) {
    std::string printed;
    try {
        printed = print(parse(text));
    } catch (const Kiln::FormatError&) {
        return;
    }
    if (print(parse(printed)) != printed) std::abort();
}

} // namespace

// Both forms of JSON, for libFuzzer.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    const std::string_view text(reinterpret_cast<const char*>(data), size);
    const auto printSave = [](const Json& json) { return json.PrintSave(); };
    Check(text, Json::Parse, [](const Json& json) { return json.Print(); });
    Check(text, [](auto save) { return Json::ParseSave(save); }, printSave);
    Check(text, [](auto save) { return Json::ParseSave(save, Json::topLevelOnly); }, printSave);
    return 0;
}
