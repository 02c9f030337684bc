/*
 * Pins down the exact text of a saved chain and checks that reading it back loses nothing.
 */
#include "Tillwick.Game/offers/chain/ChainOfferProgress.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

// Other versions of the game read what this one saves, and the other way round.
TEST(ChainOfferProgress, IsSavedInTheCommonForm) {
    ChainOfferProgressCodec codec;
    ChainOfferProgress chain("spring", {}, {});
    chain.OfferId = "parcel";
    chain.CardCount = 3;
    // Two steps are done, so grantedSteps is [0,1], and both the pending claim and the last
    // attempt carry step 2.
    chain.CurrentStep = 2;
    chain.PendingClaim = ChainClaimKind::Iap;
    chain.LastIapAttempt = "chain_offer_1";
    chain.LastIapAttemptUtc = Kiln::DateTime(7);
    const auto saved = codec.ToJSON(chain);
    EXPECT_EQ(saved.PrintSave(),
              R"({"instanceId":"spring","offerId":"parcel","state":"Active","cardCount":3,"currentStep":2,)"
              R"("grantedSteps":[0,1],"pendingClaim":{"step":2,"iapBundleId":"chain_offer_1","kind":"Iap"},)"
              R"("lastIapAttempt":{"step":2,"iapBundleId":"chain_offer_1","atUtc":7},)"
              R"("completionReported":false,"expiryReported":false,"reopenPending":false,"seen":false})");
    EXPECT_EQ(codec.ToJSON(*codec.FromJSON("spring", {}, {}, &saved)), saved);

    // A save may lack fields, and may carry an instanceId other than the id it is read for. A
    // Completed chain must still end up terminal.
    const auto completed = Kiln::Json::ParseSave(
        R"({"instanceId":"5","offerId":"parcel","state":"Completed","cardCount":3,"currentStep":2})");
    EXPECT_TRUE(codec.FromJSON("spring", {}, {}, &completed)->IsTerminal());
}

} // namespace Quorvel::Tillwick
