#include "Kiln/base/Error.h"
#include "Kiln/json/JsonObject.h"
#include "Kiln/json/JsonToken.h"

#include <cstddef>
#include <cstdint>
#include <cstdlib>

namespace {

// Whatever the text is, reading it ends in a FormatError or in a value that reads back as it was printed.
template <class Json> void Check(std::string_view text) {
    std::string printed;
    try {
        printed = Json::Parse(text).Print();
    } catch (const Kiln::FormatError&) {
        return;
    }
    if (Json::Parse(printed).Print() != printed) std::abort();
}

} // namespace

// Both readers of JSON, for libFuzzer.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    const std::string_view text(reinterpret_cast<const char*>(data), size);
    Check<Kiln::JsonObject>(text);
    Check<Kiln::JsonToken>(text);
    try {
        Kiln::JsonObject::Parse(text, Kiln::JsonObject::topLevelOnly);
    } catch (const Kiln::FormatError&) {
        // as it should be
    }
    return 0;
}
