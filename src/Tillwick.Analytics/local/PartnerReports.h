#pragma once

#include "Kiln/base/RotatingFile.h"
#include "Kiln/json/Json.h"

#include <string>
#include <string_view>

namespace Quorvel::Tillwick {

// What the partners of the game are told. None of them is here: each call to one of them becomes a line of
// "reports.jsonl" in the data folder, and goes to nobody. There is one for the whole process.
class PartnerReports {
public:
    PartnerReports();

    // The partner who can't be started at present, to try what happens then.
    std::string Failing;

    // Such as Write("AppsFlyer", "start", {}). It never fails its caller.
    void Write(std::string_view partner, std::string_view call, const Kiln::Json& parameters);

private:
    Kiln::RotatingFile _file;
    bool _failed = false;
};

} // namespace Quorvel::Tillwick
