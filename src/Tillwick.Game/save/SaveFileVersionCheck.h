#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

namespace Kiln {
class Json;
}

namespace Quorvel::Tillwick {

// Recognises saves that a newer version of the game has written.
class SaveFileVersionCheck {
public:
    static constexpr const char* SaveFileVersionKey = "SaveFileVersion";

    // Returns the save's version, if it has one. A newer game may write the number in another form.
    static std::optional<std::int64_t> VersionOf(const Kiln::Json& save);
    // The same for a save's JSON text. The second function only reads the top level, which is faster for a
    // large text.
    static std::optional<std::int64_t> TryReadSaveFileVersion(std::string_view json);
    static std::optional<std::int64_t> TryReadTopLevelSaveFileVersion(std::string_view json);

    static bool IsNewerThanSupported(std::int64_t version);
};

} // namespace Quorvel::Tillwick
