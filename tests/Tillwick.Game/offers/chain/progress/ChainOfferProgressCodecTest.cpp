#include "Tillwick.Game/offers/chain/progress/ChainOfferProgressCodec.h"

#include "Kiln/base/Error.h"
#include "Tillwick.Game/offers/chain/progress/ChainOfferProgress.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

namespace {

const Kiln::DateTime end(9);

const std::string saved =
    R"({"instanceId":"5","offerId":"parcel","state":"Active","cardCount":3,"currentStep":1,"grantedSteps":[0,2],)"
    R"("pendingClaim":{"kind":"Iap","step":1,"iapBundleId":"chain_offer_1","sku":"sku"},)"
    R"("lastIapAttempt":{"step":1,"iapBundleId":"chain_offer_1","atUtc":7},"lastMatchedTransactionId":"T1",)"
    R"("completionReported":false,"expiryReported":false,"reopenPending":true,"autoOpenSessionToken":"run"})";

std::shared_ptr<ChainOfferProgress> Read(const std::string& text) {
    const auto json = Kiln::Json::ParseSave(text);
    return std::dynamic_pointer_cast<ChainOfferProgress>(
        ChainOfferProgressCodec().FromJSON("spring", {}, end, &json));
}

} // namespace

// Other versions of the game read what this one saves, and the other way round.
TEST(ChainOfferProgressCodec, ReadsAndWritesTheSharedFormat) {
    const auto chain = Read(saved);
    EXPECT_EQ(chain->TryFindInvariantBreach(), std::nullopt);
    EXPECT_EQ(ChainOfferProgressCodec().ToJSON(*chain).PrintSave(), saved);

    const auto older =
        Read(R"({"instanceId":"spring","offerId":"parcel","state":"Active","cardCount":3,"currentStep":2,)"
             R"("grantedSteps":[0,1],"pendingClaim":{"step":2,"iapBundleId":"chain_offer_1","kind":"Iap"},)"
             R"("lastIapAttempt":{"step":2,"iapBundleId":"chain_offer_1","atUtc":7},)"
             R"("completionReported":false,"expiryReported":false,"reopenPending":false,"seen":false})");
    EXPECT_EQ(older->TryFindInvariantBreach(), std::nullopt);
    EXPECT_EQ(older->PendingClaim->IapBundleId, "chain_offer_1");
}

TEST(ChainOfferProgressCodec, NamesTheInvalidField) {
    const struct {
        std::string right;
        std::string wrong;
        const char* problem;
    } cases[] = {
        {R"("expiryReported":false,)", "", "'expiryReported': missing."},
        {R"("cardCount":3)", R"("cardCount":3000000000)", "'cardCount': 3000000000 is out of the int range."},
        {R"("currentStep":1)", R"("currentStep":1.5)", "'currentStep': not an integer."},
        {R"("Active")", R"("Ended")", "'state': 'Ended' is not a ChainLifecycleState."},
        {R"("Active")", R"("0")", "'state': '0' is not a ChainLifecycleState."},
        {R"({"kind":"Iap","step":1,"iapBundleId":"chain_offer_1","sku":"sku"})", R"("x")",
         "'pendingClaim': not an object."},
    };
    for (const auto& [right, wrong, problem] : cases) {
        std::string text = saved;
        text.replace(text.find(right), right.size(), wrong);
        try {
            Read(text);
            ADD_FAILURE() << text;
        } catch (const Kiln::FormatError& error) {
            EXPECT_EQ(error.what(), std::string("[ChainOffer] payload field ") + problem);
        }
    }
}

} // namespace Quorvel::Tillwick
