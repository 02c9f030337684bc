#pragma once

#include "Kiln/canvas/Text.h"
#include "Kiln/controls/Button.h"
#include "Tillwick.Core/player/CloudProgress.h"

#include <string>

namespace Quorvel::Tillwick {

// One of the farms between which the player chooses.
class SnapshotChooseCard : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    // A farm without a level couldn't be read, and can't be chosen.
    void SetData(const CloudSyncSnapshotData& farm, const std::string& date);
    Kiln::Button& ChooseButton() const { return *_chooseButton; }

private:
    Kiln::Ref<Kiln::Text> _levelText;
    Kiln::Ref<Kiln::Text> _scoreText;
    Kiln::Ref<Kiln::Text> _gemsText;
    Kiln::Ref<Kiln::Text> _dateText;
    Kiln::Ref<Kiln::Button> _chooseButton;
};

} // namespace Quorvel::Tillwick
