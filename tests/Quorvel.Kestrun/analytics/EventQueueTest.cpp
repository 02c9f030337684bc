/*
 * Checks that the event queue goes on working when its file is lost or unreadable. The tests
 * damage the file from outside, then look at the events the queue still returns and at the reason
 * given in the diagnostics trace. Frames are played in between, because the queue writes its file
 * some time after an event is added.
 */
#include "Quorvel.Kestrun/analytics/EventQueue.h"

#include "Kiln/base/Files.h"
#include "Kiln/base/TemporaryFolder.h"
#include "Quorvel.Kestrun/RestTest.h"
#include "Quorvel.Kestrun/analytics/AnalyticsDiagnostics.h"

#include <filesystem>

namespace Quorvel::Kestrun {

class EventQueueTest : public RestTest {
protected:
    const Kiln::TemporaryFolder folder;
    const std::string path = folder.Path() + "/kestrunEvents.log";
    AnalyticsDiagnostics diagnostics{true, folder.Path(), *host};
};

TEST_F(EventQueueTest, GoesOnInMemoryWhenItsFileIsLost) {
    EventQueue queue(path, *host, diagnostics);
    queue.Enqueue("first");
    std::filesystem::remove(path);
    // A missing file could simply be created again. A directory of the same name makes writing
    // fail.
    std::filesystem::create_directory(path);
    Play(6); // the queue has tried to write by now
    queue.Enqueue("second");
    queue.Pause();
    // A paused queue reports no events, but they are only out of reach: Resume brings both back in
    // their order.
    EXPECT_EQ(queue.Count(), 0);
    queue.Resume();
    const auto events = queue.Peek(10);
    EXPECT_EQ(events, (std::vector<std::string>{"first", "second"}));
    queue.Dequeue(1, events);
    EXPECT_EQ(queue.Count(), 1);
    // The trace reaches the disk later than it is recorded, so it is flushed before the file is
    // read.
    diagnostics.Flush();
    const auto trace = Kiln::ReadFile(folder.Path() + "/" + AnalyticsDiagnostics::FileName);
    EXPECT_NE(trace.find(R"("stage":"storage_fallback","reason":"queue_operation_failed")"),
              std::string::npos);
}

TEST_F(EventQueueTest, EventsAddedDuringASendStayWhenTheFileIsLost) {
    EventQueue queue(path, *host, diagnostics);
    queue.Enqueue("first");
    Play(6);
    // Peek and Dequeue stand for the start and end of a send. In between, an event is added and
    // the file is lost.
    const auto sent = queue.Peek(10);
    queue.Enqueue("second");
    std::filesystem::remove(path);
    std::filesystem::create_directory(path);
    Play(6);
    // Must remove the event that was sent, and not the one added since.
    queue.Dequeue(1, sent);
    EXPECT_EQ(queue.Peek(10), std::vector<std::string>{"second"});
}

TEST_F(EventQueueTest, ADamagedFileIsReset) {
    Kiln::WriteFileWhole(path, "what is this, and why is it here?");
    EventQueue queue(path, *host, diagnostics);
    queue.Enqueue("first");
    EXPECT_EQ(queue.Count(), 1);
    queue.Clear();
    EXPECT_EQ(queue.Count(), 0);
    diagnostics.Flush();
    const auto trace = Kiln::ReadFile(folder.Path() + "/" + AnalyticsDiagnostics::FileName);
    EXPECT_NE(trace.find(R"("stage":"queue_reset","reason":"invalid_persisted_state")"), std::string::npos);
}

} // namespace Quorvel::Kestrun
