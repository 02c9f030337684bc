#pragma once

#include "Kiln/base/Log.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

// Captures the log, and fails the test at its end for each unexpected error.
struct CleanLog : Kiln::LogSink {
    ~CleanLog() {
        for (const auto& entry : Entries())
            EXPECT_TRUE(expectsErrors || entry.level < Kiln::LogLevel::Error) << entry.text;
    }
    bool expectsErrors = false;
};

} // namespace Quorvel::Tillwick
