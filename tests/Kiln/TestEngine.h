#pragma once

#include "Kiln/engine/ManualTime.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

namespace Kiln {

// A running engine without files, on a clock that the test moves.
class EngineTest : public testing::Test {
protected:
    void Frame(int count = 1) {
        for (int i = 0; i < count; ++i)
            engine.RunFrame(1.0 / 60);
    }
    void Play(double seconds) { time.Play(engine, seconds); }

    std::vector<std::string> calls; // what has happened, in order
    ManualTime time;
    Engine engine{"no folder", time.Source()};
};

} // namespace Kiln
