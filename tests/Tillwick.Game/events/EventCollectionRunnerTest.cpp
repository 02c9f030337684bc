#include "Tillwick.Game/events/EventCollectionRunner.h"

#include "Kiln/base/Log.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/config/StringCache.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

TEST(EventCollectionRunnerTest, AnEventWithoutGoalsIsLeftOut) {
    const Kiln::LogSink log;
    const RunningGame game([] {
        StringCache(Kiln::Settings(Kiln::Settings::DefaultPath()))
            .Cache("Config/events/available", "Type\tLocation\tStart\tHours\tTeasing\tHarvests\n"
                                              "Moon\tTropicalIsland\t28.2.2030\t144\t24\t4\n"
                                              "SunnyIsland\tTropicalIsland\t1.3.2030\t144\t24\t4\n");
    });
    const auto& events = game.Get<EventCollectionRunner>().EventRunners;
    ASSERT_EQ(events.size(), 1U);
    EXPECT_EQ(events.front()->Config->Type, "SunnyIsland");
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Exception, "There is no table events/Moon/goals.tsv."));
}

} // namespace Quorvel::Tillwick
