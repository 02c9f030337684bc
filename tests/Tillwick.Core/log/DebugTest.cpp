/*
 * Sends messages through the log helpers and checks what reaches the log and what reaches the
 * crash report hook. The fixture points the static hook at its own list of calls, while the sink
 * collects the log entries. The remaining cases cover how exceptions, objects and the session file
 * are turned into text.
 */
#include "Tillwick.Core/log/Debug.h"

#include "Kiln/TestEngine.h"
#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"
#include "Kiln/base/TemporaryFolder.h"
#include "ORBSDK.Core/LogBuilder.h"
#include "Tillwick.Core/log/Debuggable.h"
#include "Tillwick.Core/log/NewDebugExceptionVisualizer.h"
#include "Tillwick.Core/log/NonFatalException.h"

#include <gmock/gmock.h>

using namespace Quorvel;
using Kiln::LogLevel;

namespace {

class DebugTest : public Kiln::EngineTest {
protected:
    DebugTest() {
        Debug::CrashlyticsLogger = [this](const std::string& line) { calls.push_back(line); };
    }
    // The hook is static and its lambda holds this, so it must be cleared before the fixture is
    // gone.
    ~DebugTest() override { Debug::CrashlyticsLogger = nullptr; }

    Kiln::LogSink log;
};

// Its type name and hash code appear in the debug line as "Foo (42)".
struct Foo {
    int GetHashCode() const { return 42; }
};

} // namespace

TEST_F(DebugTest, OnlyInformationGoesToTheCrashReports) {
    Debug::LogFormat("{0} coins", 5);
    Debug::LogRed("a");
    Debug::LogErrorFormat("{0}", 6);
    Debug::LogWarning("careful");
    Debug::LogFormat("{0} of {1}", 7); // a wrong format is logged unchanged
    OrbLogger::Log("quiet");
    EXPECT_EQ(calls, (std::vector<std::string>{"5 coins", "<color=red>a</color>", "{0} of {1}"}));
    EXPECT_TRUE(log.Has(LogLevel::Information, "5 coins"));
    EXPECT_TRUE(log.Has(LogLevel::Error, "6"));
    EXPECT_TRUE(log.Has(LogLevel::Warning, "careful"));
}

TEST_F(DebugTest, AnEntryOfSeveralLinesIsWrittenAtItsEnd) {
    {
        // The text is written when the builder is destroyed, so the inner block must end before
        // the entry can be checked.
        LogBuilder warning = LogBuilder::Warning();
        warning.AppendLine("missing: a").AppendLine("missing: ").Append("b");
        LogBuilder::Error(); // empty, so it isn't written
        EXPECT_TRUE(log.Entries().empty());
    }
    ASSERT_EQ(log.Entries().size(), 1U);
    EXPECT_TRUE(log.Has(LogLevel::Warning, "missing: a\nmissing: b"));
}

TEST_F(DebugTest, ANonFatalReportContainsItsCause) {
    const NonFatalException report("[Save] Not written: ", std::make_exception_ptr(Kiln::IOError("disk")));
    // With a cause, ToString puts a colon and the cause after the message, without the type name.
    // The logged text below has the type name and an arrow instead.
    EXPECT_EQ(report.ToString(), "[Save] Not written: :IOError: disk");
    EXPECT_EQ(NonFatalException("alone").ToString(), "NonFatalException: alone");
    Debug::LogException(report);
    const auto& entry = log.Entries().back();
    EXPECT_EQ(entry.text, "NonFatalException: [Save] Not written:  ---> IOError: disk");
    // Being fatal takes both the Exception level and a text that isn't a NonFatalException report.
    EXPECT_FALSE(NewDebugExceptionVisualizer::IsFatalException(entry.text, "", entry.level));
    EXPECT_TRUE(NewDebugExceptionVisualizer::IsFatalException("IOError: disk", "", LogLevel::Exception));
    EXPECT_FALSE(NewDebugExceptionVisualizer::IsFatalException("IOError: disk", "", LogLevel::Error));
}

TEST_F(DebugTest, EachLineNamesItsTimeAndObject) {
    Debuggable::debug(Foo(), "hi", std::make_exception_ptr(Kiln::Error("oh")));
    EXPECT_THAT(log.Entries().back().text,
                testing::MatchesRegex("[0-9.]{5} [0-9:.]{12} Foo \\(42\\): hi. Exception: Error: oh"));
    auto& barn = engine.world.Make("Barn", &engine.world.Make("Farm"));
    EXPECT_EQ(Debuggable::path(barn, "Door"), "Farm.Barn.Door");
}

TEST_F(DebugTest, TheSessionFileHoldsOneLineForEachMessage) {
    const Kiln::TemporaryFolder folder;
    // A reference to the shared facts: the path must be put back, or later tests would write to a
    // deleted folder.
    auto& dataPath = Kiln::ApplicationFacts::Current().dataPath;
    const auto before = dataPath;
    OrbLogger::LogToEditorSessionFile("lost"); // the tests' own folder can't be written
    EXPECT_TRUE(log.Has(LogLevel::Warning, "Message: lost"));
    dataPath = folder.Path();
    OrbLogger::LogToEditorSessionFile("one");
    OrbLogger::LogToEditorSessionFile("two");
    dataPath = before;
    // Each message is preceded by its line break, so the file starts with an empty line.
    EXPECT_EQ(Kiln::ReadFile(folder.Path() + "/Logs/SessionLog.txt"), "\none\ntwo");
}
