#include "Tillwick.Game/config/EventParser.h"

#include "Kiln/TestEngine.h"
#include "Tillwick.Game/config/TestTables.h"

namespace Quorvel::Tillwick {

class EventParserTest : public Kiln::EngineTest {
protected:
    TestTables tables;
};

TEST_F(EventParserTest, FindsTheEventOfTheScene) {
    tables.Ship("events/available", "Type\tLocation\tStart\tLength\tTeasing\tHarvests\n"
                                    "main\tFields\t1.1.2024\t1\t2\t3\n"
                                    "Island\tSea\t5.11.2024\t72\t24\t4\n"
                                    "Island\tHill\t5.11.2024\t72\t24\t4\n");
    const auto events = EventConfigsFactory().Create();
    EXPECT_EQ(EventConfigsFactory().Create(), events);
    ASSERT_EQ(events->size(), 3U);
    EXPECT_EQ(events->front()->ID, "main");

    MainArguments arguments;
    arguments.EventID = "2024-11-05|Island";
    const auto shown = CurrentEventConfigFactory(arguments, *events).Create();
    ASSERT_TRUE(shown);
    EXPECT_EQ(shown->Location, "Sea");
    EXPECT_EQ(shown->LengthInHours, 72);
    EXPECT_EQ(shown->TeasingInHours, 24);
    EXPECT_EQ(shown->HarvestRequirement, 4);
    arguments.EventID = "2025-11-05|Island";
    EXPECT_FALSE(CurrentEventConfigFactory(arguments, *events).Create());
}

TEST_F(EventParserTest, DatesWithoutAYearAreOfThisYear) {
    const std::pair<const char*, Kiln::DateTime> dates[] = {
        {"5.11", {2030, 11, 5}}, {"5.11.", {2030, 11, 5}}, {"5.11.2024", {2024, 11, 5}}};
    for (const auto& [text, date] : dates)
        EXPECT_EQ(DateParser::ParseDate(text), date) << text;
    for (const char* text : {"", "5", "5/11", "31.2.2024", "1.13", "1.1.0", "a.b"})
        EXPECT_THROW(DateParser::ParseDate(text), Kiln::Error) << text;
}

} // namespace Quorvel::Tillwick
