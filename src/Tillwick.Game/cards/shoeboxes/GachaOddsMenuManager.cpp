/*
 * Fills the odds menu once, when it is created. The draw weights by rarity come from GachaService,
 * are turned into shares of their sum, and end up as texts in the described members. Both kinds of
 * shoebox go through the same helper, so they are rounded alike. Weights that change later don't
 * alter texts that are already set.
 */
#include "Tillwick.Game/cards/shoeboxes/GachaOddsMenuManager.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Settings.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Game/cards/shoeboxes/GachaService.h"
#include "Tillwick.Game/ui/menus/GachaOddsReturnRoute.h"
#include "Tillwick.General.Consent/ConsentRunner.h"

#include <cmath>
#include <numeric>

namespace Quorvel::Tillwick {

static const Kiln::Listed<GachaOddsMenuManager> listed;

void GachaOddsMenuManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<GachaOddsMenuManager>(info)
        .Member("ShoeboxCommonChance", &GachaOddsMenuManager::ShoeboxCommonChance)
        .Member("ShoeboxUncommonChance", &GachaOddsMenuManager::ShoeboxUncommonChance)
        .Member("ShoeboxRareChance", &GachaOddsMenuManager::ShoeboxRareChance)
        .Member("ShoeboxLegendaryChance", &GachaOddsMenuManager::ShoeboxLegendaryChance)
        .Member("GoldenShoeboxCommonChance", &GachaOddsMenuManager::GoldenShoeboxCommonChance)
        .Member("GoldenShoeboxUncommonChance", &GachaOddsMenuManager::GoldenShoeboxUncommonChance)
        .Member("GoldenShoeboxRareChance", &GachaOddsMenuManager::GoldenShoeboxRareChance)
        .Member("GoldenShoeboxLegendaryChance", &GachaOddsMenuManager::GoldenShoeboxLegendaryChance)
        .Member("ShowsMore", &GachaOddsMenuManager::ShowsMore)
        .Operation("OnMoreButtonClicked", &GachaOddsMenuManager::OnMoreButtonClicked)
        .Operation("ReturnFromOdds", &GachaOddsMenuManager::ReturnFromOdds);
}

// Shows each share of the draws in whole percent. Halves are rounded to even.
static void Show(const GachaService::RarityWeights& weights,
                 std::array<Kiln::Property<std::string>, 4> texts) {
    // The weights are relative, so they are divided by their sum. Weights of 1, 1, 1 and 0 show
    // 33% three times and 0% once, so the texts needn't add up to 100%.
    const double all = std::accumulate(weights.begin(), weights.end(), 0.0);
    for (std::size_t rarity = 0; rarity < weights.size(); ++rarity) {
        // Without any crop to draw, the sum is 0, and this shows 0% instead of dividing by it.
        const double percent = all > 0 ? weights[rarity] / all * 100 : 0;
        texts[rarity].Set(PlayerNumbers::Percent(std::lrint(percent)));
    }
}

void GachaOddsMenuManager::OnCreated() {
    // Kept in a field, so that the button opens the same page that decided whether it is shown.
    _oddsPage = _settings->Text("KoreanOddsURL", "");
    ShowsMore.Set(_consents->Regulation() == RegulationType::PIPA && !_oddsPage.empty());
    // The texts must be in the order of PlotRarity, because GachaService uses the rarity as the
    // index of the weight.
    Show(_gacha->ShoeboxWeights(),
         {ShoeboxCommonChance, ShoeboxUncommonChance, ShoeboxRareChance, ShoeboxLegendaryChance});
    Show(_gacha->GoldenShoeboxWeights(), {GoldenShoeboxCommonChance, GoldenShoeboxUncommonChance,
                                          GoldenShoeboxRareChance, GoldenShoeboxLegendaryChance});
}

void GachaOddsMenuManager::OnMoreButtonClicked() { Kiln::ApplicationFacts::Current().openLink(_oddsPage); }

void GachaOddsMenuManager::ReturnFromOdds() { _route->ReturnToSource(); }

} // namespace Quorvel::Tillwick
