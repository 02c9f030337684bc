/*
 * Shows one saved farm on a card: level, score, gems and a line of text from the caller. The level
 * also decides whether the farm can be chosen.
 */
#include "Tillwick.Game/ui/popups/SnapshotChooseCard.h"

#include "Kiln/objects/Class.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<SnapshotChooseCard> listed;

void SnapshotChooseCard::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<SnapshotChooseCard>(info)
        .Field("_levelText", &SnapshotChooseCard::_levelText)
        .Field("_scoreText", &SnapshotChooseCard::_scoreText)
        .Field("_gemsText", &SnapshotChooseCard::_gemsText)
        .Field("_dateText", &SnapshotChooseCard::_dateText)
        .Field("_chooseButton", &SnapshotChooseCard::_chooseButton);
}

void SnapshotChooseCard::SetData(const CloudSyncSnapshotData& farm, const std::string& date) {
    _levelText->SetText(std::to_string(farm.Level));
    _scoreText->SetText(farm.Score + " XP");
    _gemsText->SetText(farm.Gems);
    _dateText->SetText(date);
    // Level 12 shows everything. Level 0 leaves just the date text, in which the caller can say
    // what is wrong. The flag is applied in both directions, so a card that is filled again with a
    // readable farm gets its parts back.
    const bool isReadable = farm.Level > 0;
    _levelText->Object().Parent()->SetActive(isReadable); // with the star behind it
    _scoreText->Object().SetActive(isReadable);
    _gemsText->Object().Parent()->SetActive(isReadable); // with the picture beside it
    _chooseButton->Object().SetActive(isReadable);
}

} // namespace Quorvel::Tillwick
