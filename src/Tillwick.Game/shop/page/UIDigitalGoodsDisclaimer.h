#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class GameSettings;

// The text beside purchases, with a link to our terms.
class UIDigitalGoodsDisclaimer : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    Kiln::Stream<bool> HasTerms() const;
    void OnConsentUrlClicked(int buttonIndex);

private:
    Kiln::Need<const GameSettings> _settings{*this};
};

} // namespace Quorvel::Tillwick
