/*
 * Turns the player's purchases into the texts of a table: a summary and three columns. All four
 * are mapped from PurchasesMade, so they are built when that count is sent, and the history itself
 * isn't watched. The columns go through the same rows in the same order, so a purchase is on the
 * same line in each.
 */
#include "Tillwick.DebugMenu/pages/PurchasesDebugMenuPage.h"

#include "Kiln/base/DateTime.h"
#include "Kiln/base/Format.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<PurchasesDebugMenuPage> listed;

void PurchasesDebugMenuPage::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<PurchasesDebugMenuPage>(info)
        .Member("Summary", &PurchasesDebugMenuPage::Summary)
        .Member("Numbers", &PurchasesDebugMenuPage::Numbers)
        .Member("Dates", &PurchasesDebugMenuPage::Dates)
        .Member("Prices", &PurchasesDebugMenuPage::Prices);
}

// 499 cents become $4.99. Dividing by 100.0 and not by 100 keeps the cents.
static std::string Dollars(std::int32_t cents) { return Kiln::Format("${0:F2}", cents / 100.0); }

// A column with its name, and below it a line for each purchase with what the function returns.
static Kiln::Stream<std::string> Column(const PlayerData& player, const char* name,
                                        std::function<std::string(std::size_t)> textOf) {
    // The count is only a signal here, and the rows come from the history. A purchase must be in
    // the history before the count changes, or its line is missing until the next change.
    return player.PurchasesMade.Map([&player, name, textOf = std::move(textOf)](std::int32_t) {
        std::string lines = name;
        for (std::size_t i = 0; i < player.PurchaseHistory.size(); ++i)
            lines += "\n" + textOf(i);
        return lines;
    });
}

Kiln::Stream<std::string> PurchasesDebugMenuPage::Summary() const {
    // Shows the count beside the number of rows, because the two are stored separately and may
    // differ.
    return _player->PurchasesMade.Map([this](std::int32_t count) {
        return Kiln::Format("purchases: {0}    totalSpent: {1}    rows: {2}", count,
                            Dollars(_player->TotalSpent), _player->PurchaseHistory.size());
    });
}

Kiln::Stream<std::string> PurchasesDebugMenuPage::Numbers() const {
    // The index starts at 0 and the numbers at 1.
    return Column(*_player, "#", [](std::size_t i) { return std::to_string(i + 1); });
}

Kiln::Stream<std::string> PurchasesDebugMenuPage::Dates() const {
    return Column(*_player, "date",
                  [this](std::size_t i) { return FmtTimestamp(_player->PurchaseHistory[i].Ticks); });
}

Kiln::Stream<std::string> PurchasesDebugMenuPage::Prices() const {
    return Column(*_player, "price",
                  [this](std::size_t i) { return Dollars(_player->PurchaseHistory[i].FixedPrice); });
}

std::string PurchasesDebugMenuPage::FmtTimestamp(std::int64_t ticks) {
    // Zero and negative ticks give a dash. Values above maxTicks are caught before a DateTime is
    // made from them, while maxTicks itself is still formatted.
    if (ticks < 1) return "—";
    return ticks > Kiln::DateTime::maxTicks ? "invalid"
                                            : Kiln::DateTime(ticks).ToString("yyyy-MM-dd HH:mm:ss");
}

} // namespace Quorvel::Tillwick
