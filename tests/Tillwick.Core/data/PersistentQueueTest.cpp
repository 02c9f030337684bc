/*
 * Tests a queue of texts that is backed by a file, byte for byte and under failure. New items stay
 * in memory until a write; a write appends the items and then a closing record of where the
 * waiting items start and how many there are. Reopening goes by the last such record, so the tests
 * compare the file's contents, copy it as if the process had died, fill it with damaged data and
 * make writes fail.
 */
#include "Tillwick.Core/data/PersistentQueue.h"

#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"
#include "Kiln/base/TemporaryFolder.h"

#include <gtest/gtest.h>

#include <csignal>
#include <filesystem>
#include <sys/resource.h>

namespace Quorvel {

using Items = std::vector<std::string>;

class PersistentQueueTest : public testing::Test {
protected:
    std::string File() const { return Kiln::ReadFile(path); }
    void FillWith(std::string_view text) const { Kiln::WriteFileWhole(path, text); }

    const Kiln::LogSink log;
    const Kiln::TemporaryFolder folder;
    const std::string path = folder.Path() + "/events.log";
};

// A full disk: no file of this process grows beyond this size.
class FullDisk {
public:
    explicit FullDisk(std::size_t bytes) {
        getrlimit(RLIMIT_FSIZE, &_before);
        // Only the soft limit is lowered. The hard one stays, because an ordinary process could
        // not raise it again afterwards.
        const rlimit limit{bytes, _before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &limit);
    }
    ~FullDisk() {
        setrlimit(RLIMIT_FSIZE, &_before);
        std::signal(SIGXFSZ, _signal);
    }

private:
    rlimit _before{};
    // Going over the limit raises this signal, which would end the process by default; ignored, it
    // lets the write fail with an error instead. As a member initialiser this runs before the
    // constructor body sets the limit.
    void (*_signal)(int) = std::signal(SIGXFSZ, SIG_IGN);
};

// Lengths are given because the data contains zero bytes, at which a plain literal would stop.
// Each item has 8 bytes before its text, so "ab" takes 10 and "c" takes 9, together 19.
constexpr std::string_view twoItems("\0\0\x2A\xDA\2\0\0\0ab\0\0\x2A\xDA\1\0\0\0c", 19);
constexpr std::string_view twoWait("\0\xE0\xA2\x52\0\0\0\0\0\0\0\0\2\0\0\0", 16);
// The 10 (0x0A) is the start of the second item, just behind the 10 bytes of "ab"; the 1 is the
// number still waiting.
constexpr std::string_view oneWaits("\0\xE0\xA2\x52\x0A\0\0\0\0\0\0\0\1\0\0\0", 16);
constexpr std::string_view noneWaits("\0\xE0\xA2\x52\0\0\0\0\0\0\0\0\0\0\0\0", 16);

TEST_F(PersistentQueueTest, KeepsItsFormat) {
    {
        PersistentQueue queue(path);
        queue.Enqueue("ab");
        queue.Enqueue("c");
        // Enqueue alone writes nothing.
        EXPECT_EQ(File(), "");
        queue.PersistOnDisk();
        EXPECT_EQ(File(), std::string(twoItems) += twoWait);
        EXPECT_EQ(queue.Peek(20), (Items{"ab", "c"}));
        queue.Dequeue(1);
        // Taking an item out leaves its bytes in the file and only appends a new closing record.
        EXPECT_EQ(File(), (std::string(twoItems) += twoWait) += oneWaits);
    }
    PersistentQueue queue(path);
    EXPECT_EQ(queue.Count(), 1);
    EXPECT_EQ(queue.Peek(5), Items{"c"});
    // Asking for more than there is takes what is left. Once the queue is empty the old items are
    // dropped and the file shrinks to one record.
    queue.Dequeue(5);
    EXPECT_EQ(File(), noneWaits);
}

TEST_F(PersistentQueueTest, SurvivesACrash) {
    const std::string copy = path + ".crash";
    PersistentQueue queue(path);
    for (int i = 0; i < 25; ++i)
        queue.Enqueue(std::to_string(i));
    queue.Dequeue(2);
    queue.Enqueue("lost");
    // The copy is what a killed process would leave behind, taken while the queue is still open.
    // The 25 items less the 2 removed are in it, but "lost" came after the last write.
    std::filesystem::copy(path, copy);
    PersistentQueue after(copy);
    EXPECT_EQ(after.Count(), 23);
    EXPECT_EQ(after.Peek(1), Items{"2"});
    EXPECT_EQ(after.Peek(99).back(), "24");
}

// Whatever the file holds, the queue takes new items and gives them back.
TEST_F(PersistentQueueTest, SetsADamagedFileAside) {
    // The length field claims 2147483647 bytes, and in the next case -1; neither may be trusted
    // for reading or allocating.
    const std::string endless = std::string("\0\0\x2A\xDA\xFF\xFF\xFF\x7F", 8);
    const std::string negative = std::string("\0\0\x2A\xDA\xFF\xFF\xFF\xFF", 8);
    const std::string farOffset = std::string("\0\xE0\xA2\x52\0\0\0\0\0\0\0\1\1\0\0\0", 16);
    const std::string manyWait = std::string("\0\xE0\xA2\x52\0\0\0\0\0\0\0\0\xFF\xFF\xFF\x7F", 16);
    const std::string cases[] = {"short",
                                 "text that is no queue at all",
                                 std::string(twoItems),
                                 endless + std::string(twoWait),
                                 negative + std::string(twoWait),
                                 std::string(twoItems) + farOffset,
                                 std::string(twoItems) + manyWait,
                                 "garbage" + (std::string(twoItems) += twoWait)};
    for (const auto& content : cases) {
        FillWith(content);
        std::string notices;
        // The callback writes to the string declared above, which therefore outlives the queue.
        PersistentQueue queue(path, [&](const char* what) { notices += what; });
        queue.Enqueue("new");
        const Items items = queue.Peek(9);
        // Items that can still be read may be kept, so only the new item at the end and a matching
        // count are required.
        ASSERT_FALSE(items.empty()) << content;
        EXPECT_EQ(items.back(), "new") << content;
        EXPECT_EQ(queue.Count(), static_cast<int>(items.size())) << content;
        EXPECT_NE(notices.find("queue_reset"), std::string::npos) << content;
        EXPECT_EQ(Kiln::ReadFile(path + ".damaged").substr(0, content.size()), content);
        // Removed so that the next case can't pass on the file left by this one.
        std::filesystem::remove(path + ".damaged");
    }
}

TEST_F(PersistentQueueTest, KeepsItemsThatCannotBeWritten) {
    PersistentQueue queue(path);
    queue.Enqueue("first");
    queue.PersistOnDisk();
    const auto before = File();
    {
        // Leaves room for 3 bytes, so the write breaks off partway. The file must then be back to
        // its old contents, without a torn record at the end.
        const FullDisk fullDisk(before.size() + 3);
        queue.Enqueue("second");
        EXPECT_THROW(queue.PersistOnDisk(), Kiln::IOError);
        EXPECT_EQ(File(), before);
        EXPECT_EQ(queue.Peek(9), (Items{"first", "second"})); // unsaved items can still be delivered
        EXPECT_THROW(queue.Dequeue(1), Kiln::IOError);
    }
    // The failed Dequeue had already removed "first" from memory; only the writing failed. With
    // room on the disk again the next call succeeds.
    EXPECT_EQ(queue.Peek(9), Items{"second"});
    queue.Dequeue(1);
    EXPECT_EQ(queue.Count(), 0);
    EXPECT_THROW(PersistentQueue(folder.Path() + "/no folder/events.log"), Kiln::IOError);
}

} // namespace Quorvel
