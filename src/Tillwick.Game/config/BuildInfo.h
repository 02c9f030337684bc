#pragma once

#include <cstdint>
#include <optional>
#include <string>

namespace Kiln {
template <class T> class JsonTable;
}

namespace Quorvel::Tillwick {

enum class BuildEnvironment { Dev, Testing, Preprod, Prod };

// Describes this build of the game. The build writes it into "build-info.json" among the assets.
class BuildInfo {
public:
    // Returns nothing if the file is missing or invalid.
    static std::optional<BuildInfo> Parse();

    const std::string& AddressablesHash() const { return addressablesHash; }
    const std::string& BuildHash() const { return buildHash; }
    BuildEnvironment Environment() const { return environment; }
    std::int32_t BuildNumber() const { return buildNumber; }
    const std::string& BranchName() const { return branchName; }

    static const Kiln::JsonTable<BuildInfo>& JsonFields();

private:
    std::string addressablesHash; // of the content that the build was made with
    std::string buildHash;        // of the commit
    BuildEnvironment environment = BuildEnvironment::Dev;
    std::int32_t buildNumber = 0;
    std::string branchName;
};

// The number of this build, 0 when it is not known.
struct BuildNumber {
    static std::int32_t Number();
};

} // namespace Quorvel::Tillwick
