#pragma once

#include "Kiln/base/Log.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

// Reads the log for a test, which fails at its end for every error there.
struct CleanLog : Kiln::LogSink {
    ~CleanLog() {
        for (const auto& entry : Entries())
            EXPECT_TRUE(expectsErrors || entry.level < Kiln::LogLevel::Error) << entry.text;
    }
    bool expectsErrors = false;
};

} // namespace Quorvel::Tillwick
