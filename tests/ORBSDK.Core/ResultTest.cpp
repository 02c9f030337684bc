/*
 * Checks that a Result carries its data and its reason in both outcomes, and that one without data
 * works too.
 */
#include "ORBSDK.Core/Result.h"

#include <gtest/gtest.h>

namespace Quorvel {
namespace {

TEST(Result, CarriesDataAndReason) {
    const auto success = Result<std::string>::Success("Corn");
    EXPECT_TRUE(success.IsSuccess && !success.FailReason && success.ResultData == "Corn");
    // A failure keeps the data passed with it.
    const auto failure = Result<std::string>::Fail("half a text", "no card");
    EXPECT_TRUE(!failure.IsSuccess && failure.FailReason == "no card" && failure.ResultData == "half a text");
    EXPECT_TRUE(Result<>::Success().IsSuccess);
    EXPECT_EQ(Result<>::Fail("no card").FailReason, "no card");
}

} // namespace
} // namespace Quorvel
