/*
 * Checks how tasks are forgotten, delayed by frames and made from scene loads. Frames are run by
 * hand, so a task can be examined just before and just after it ends.
 */
#include "ORBSDK.Core/TaskUtils.h"

#include "Kiln/TestEngine.h"
#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"
#include "Kiln/base/TemporaryFolder.h"

using namespace Quorvel;

class TaskUtilsTest : public Kiln::EngineTest {};

TEST_F(TaskUtilsTest, ErrorsOfForgottenTasksAreNotLogged) {
    const Kiln::LogSink log;
    {
        const Kiln::TaskSource<> work;
        TaskUtils::Forget(work.Task());
        // Fails after the task was forgotten, when nobody awaits it.
        work.Fail(std::make_exception_ptr(Kiln::Error("lost")));
    }
    Frame(2);
    EXPECT_TRUE(log.Entries().empty());
}

TEST_F(TaskUtilsTest, WaitsForFrames) {
    EXPECT_TRUE(TaskUtils::DelayFrame(0).IsDone());
    const auto delay = TaskUtils::DelayFrame(3);
    // Two of three frames are not enough; the third ends the delay.
    Frame(2);
    EXPECT_FALSE(delay.IsDone());
    Frame();
    EXPECT_TRUE(delay.IsDone());
}

TEST(SceneTaskTest, EndsWhenTheSceneIsThere) {
    const Kiln::TemporaryFolder folder;
    Kiln::WriteFileWhole(folder.Path() + "/scenes/Barn.yaml", "- {name: Door}");
    Kiln::ManualTime time;
    Kiln::Engine engine(folder.Path(), time.Source());
    const auto load = engine.scenes.LoadWhenAllowed("Barn");
    const auto task = TaskUtils::AsTask(load);
    // The load can't end in this frame, as it has not been allowed yet.
    engine.RunFrame(0.1);
    EXPECT_FALSE(task.IsDone());
    load->Allow();
    engine.RunFrame(0.1);
    EXPECT_TRUE(task.IsDone());
    EXPECT_TRUE(TaskUtils::AsTask(load).IsDone());
    // No load at all counts as done.
    EXPECT_TRUE(TaskUtils::AsTask(nullptr).IsDone());
}
