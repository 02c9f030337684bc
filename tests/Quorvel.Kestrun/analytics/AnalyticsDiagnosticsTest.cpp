/*
 * Checks the trace that AnalyticsDiagnostics writes, with one JSON object to a line. The tests
 * record entries, play frames or dispose of the object so that the lines reach the disk, and then
 * parse the file. They cover how events are identified, how full files are replaced, and what
 * happens when the trace cannot be written.
 */
#include "Quorvel.Kestrun/analytics/AnalyticsDiagnostics.h"

#include "Kiln/base/Files.h"
#include "Kiln/base/TemporaryFolder.h"
#include "Kiln/base/Text.h"
#include "Quorvel.Kestrun/RestTest.h"

namespace Quorvel::Kestrun {

class AnalyticsDiagnosticsTest : public RestTest {
protected:
    // Returns the lines of the trace file, or of an older one.
    std::vector<Kiln::Json> Lines(const std::string& ending = "") const {
        std::vector<Kiln::Json> lines;
        // Splitting leaves an empty piece after a final newline, which is no JSON and is skipped.
        for (const auto& line : Kiln::Split(Kiln::ReadFile(path + ending), '\n'))
            if (!line.empty()) lines.push_back(Kiln::Json::Parse(line));
        return lines;
    }

    const Kiln::TemporaryFolder folder;
    const std::string path = folder.Path() + "/trace/analytics-diagnostics.jsonl";
};

TEST_F(AnalyticsDiagnosticsTest, SimilarEventsHaveTheSameComparisonHint) {
    AnalyticsDiagnostics diagnostics(true, folder.Path() + "/trace", *host);
    // The second payload has no diagnostic id and differs from the first in the case of its type,
    // the spelling of a key and the value of "at". The third is not JSON.
    const std::string payloads[] = {
        R"({"type":"Tap","playerID":"P","message":{"Product_Id":7,"at":1},"_kestrunDiagnosticEventId":"E"})",
        R"({"type":"tap","playerID":"P","message":{"productid":7,"at":2}})", "<html>"};
    for (const auto& payload : payloads)
        diagnostics.Record("queued", {.payload = &payload, .count = 3});
    Play(1.1);
    const auto lines = Lines();
    // One line for the start and one for each of the three payloads.
    ASSERT_EQ(lines.size(), 4U);
    EXPECT_EQ(lines[0].Find("stage")->Text(), "diagnostics_started");
    EXPECT_EQ(lines[0].Find("sequence")->Integer(), 1);
    EXPECT_EQ(lines[1].Find("eventId")->Text(), "E");
    EXPECT_EQ(lines[1].Find("eventIdSource")->Text(), "collection");
    EXPECT_TRUE(lines[2].Find("eventId")->Text().starts_with("cached-"));
    // Product_Id 7 and productid 7 count as the same, and "at" being 1 or 2 makes no difference.
    EXPECT_EQ(*lines[1].Find("comparisonHint"), *lines[2].Find("comparisonHint"));
    EXPECT_EQ(lines[1].Find("playerIdHash")->Text().size(), 64U);
    EXPECT_EQ(lines[3].Find("eventIdSource")->Text(), "unreadable_cache_fingerprint");
}

TEST_F(AnalyticsDiagnosticsTest, KeepsThreeOlderFiles) {
    // The last argument is small enough for eight records to fill the current file and three older
    // ones.
    AnalyticsDiagnostics diagnostics(true, folder.Path() + "/trace", *host, 200);
    for (int i = 0; i < 8; ++i)
        diagnostics.Record("queued", {.reason = std::string(20, 'x')});
    diagnostics.Dispose();
    // Must add nothing: the last line is still the one written by Dispose.
    diagnostics.Record("too late");
    EXPECT_EQ(Lines().back().Find("stage")->Text(), "diagnostics_stopped");
    // Two lines lie in the files between. If the current file starts with number 10, for example,
    // the oldest ends with 7.
    EXPECT_EQ(Lines(".3").back().Find("sequence")->Integer() + 3,
              Lines().front().Find("sequence")->Integer());
    EXPECT_FALSE(std::filesystem::exists(path + ".4"));
}

TEST_F(AnalyticsDiagnosticsTest, AnErrorStopsDiagnosticsAndIsLoggedOnce) {
    Kiln::WriteFileWhole(folder.Path() + "/trace", "a file where the folder should be");
    AnalyticsDiagnostics diagnostics(true, folder.Path() + "/trace", *host);
    diagnostics.Record("queued");
    Play(0.1);
    // The first and last positions are equal if the message occurs once, but also if it is absent.
    // The check after this one rules that out.
    EXPECT_EQ(logged.find("Analytics diagnostic file logging disabled"),
              logged.rfind("Analytics diagnostic file logging disabled"));
    EXPECT_NE(logged.find("Analytics diagnostic file logging disabled"), std::string::npos);
}

} // namespace Quorvel::Kestrun
