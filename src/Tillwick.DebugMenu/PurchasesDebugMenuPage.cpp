/*
 * Turns the player's purchases into texts for the page. Summary, Dates and Prices are all driven
 * by PurchasesMade: whenever it sends a count, they read TotalSpent or PurchaseHistory anew.
 * Whoever records a purchase therefore has to update those two before the count, or the texts show
 * the state before it. Dates and Prices go through the history in the same order, so their lines
 * match.
 */
#include "Tillwick.DebugMenu/PurchasesDebugMenuPage.h"

#include "Kiln/base/DateTime.h"
#include "Kiln/base/Format.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Game/offers/segments/SegmentationService.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<PurchasesDebugMenuPage> listed;

void PurchasesDebugMenuPage::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<PurchasesDebugMenuPage>(info)
        .Member("Segment", &PurchasesDebugMenuPage::Segment)
        .Member("Summary", &PurchasesDebugMenuPage::Summary)
        .Member("Dates", &PurchasesDebugMenuPage::Dates)
        .Member("Prices", &PurchasesDebugMenuPage::Prices);
}

// Dividing by 100.0 instead of 100 keeps the cents: 1999 becomes $19.99 and 5 becomes $0.05.
static std::string Dollars(std::int32_t cents) { return Kiln::Format("${0:F2}", cents / 100.0); }

// The text of each purchase in a line of its own.
template <class Text> static std::string Lines(const std::vector<PurchaseRecord>& purchases, Text text) {
    std::string lines;
    for (const auto& purchase : purchases)
        lines += text(purchase) + "\n";
    return lines;
}

Kiln::Stream<std::string> PurchasesDebugMenuPage::Segment() const { return _segments->CurrentSegment; }

Kiln::Stream<std::string> PurchasesDebugMenuPage::Summary() const {
    return _player->PurchasesMade.Map([this](std::int32_t count) {
        return Kiln::Format("{0} purchases, {1} in all", count, Dollars(_player->TotalSpent));
    });
}

Kiln::Stream<std::string> PurchasesDebugMenuPage::Dates() const {
    return _player->PurchasesMade.Map([this](std::int32_t) {
        return Lines(_player->PurchaseHistory,
                     [](const PurchaseRecord& purchase) { return FmtTimestamp(purchase.Ticks); });
    });
}

Kiln::Stream<std::string> PurchasesDebugMenuPage::Prices() const {
    return _player->PurchasesMade.Map([this](std::int32_t) {
        return Lines(_player->PurchaseHistory,
                     [](const PurchaseRecord& purchase) { return Dollars(purchase.FixedPrice); });
    });
}

std::string PurchasesDebugMenuPage::FmtTimestamp(std::int64_t ticks) {
    // Both bounds are checked before a DateTime is made, so it only gets ticks from 1 to maxTicks.
    if (ticks < 1) return "—";
    return ticks > Kiln::DateTime::maxTicks ? "invalid"
                                            : Kiln::DateTime(ticks).ToString("yyyy-MM-dd HH:mm:ss");
}

} // namespace Quorvel::Tillwick
