#include "ORBSDK.Core/TaskUtils.h"

#include "Kiln/TestEngine.h"
#include "Kiln/base/Log.h"

using namespace Quorvel;

class TaskUtilsTest : public Kiln::EngineTest {};

TEST_F(TaskUtilsTest, AForgottenErrorLeavesNoTrace) {
    const Kiln::LogSink log;
    {
        const Kiln::TaskSource<> work;
        TaskUtils::Forget(work.Task());
        work.Fail(std::make_exception_ptr(Kiln::Error("lost")));
    }
    Frame(2);
    EXPECT_TRUE(log.Entries().empty());
}

TEST_F(TaskUtilsTest, WaitsForFrames) {
    EXPECT_TRUE(TaskUtils::DelayFrame(0).Done());
    const auto delay = TaskUtils::DelayFrame(3);
    Frame(2);
    EXPECT_FALSE(delay.Done());
    Frame();
    EXPECT_TRUE(delay.Done());
}
