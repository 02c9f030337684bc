#pragma once

#include "Kiln/base/RotatingFile.h"
#include "Kiln/json/Json.h"

#include <optional>
#include <string>
#include <string_view>

namespace Quorvel::Tillwick {

// The partners whose start can fail.
enum class Partner { AdQuality, AppLovin, AppsFlyer, Facebook, Firebase };

// Writes what the game's partners are told into "reports.jsonl" in the data folder, one line for each call.
// Nothing leaves the device, because this build has no real partners. There is one for the whole process.
class PartnerReports {
public:
    PartnerReports();

    // Simulates a fault: this partner can't be started.
    std::optional<Partner> Failing;

    // For example Write("AppsFlyer", "start", {}). Never raises an error.
    void Write(std::string_view partner, std::string_view call, const Kiln::Json& parameters);

private:
    Kiln::RotatingFile _file;
    bool _failed = false;
};

} // namespace Quorvel::Tillwick
