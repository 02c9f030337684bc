#include "Kiln/canvas/Text.h"
#include "Kiln/objects/Class.h"

namespace Quorvel::Tillwick {

namespace {

// Sets the letter spacing of the text component beside it.
class LetterSpacing : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<LetterSpacing>(info).Field("spacing", &LetterSpacing::spacing);
    }
    void OnEnabled() override { Get<Kiln::Text>()->SetLetterSpacing(spacing); }
    void OnDisabled() override { Get<Kiln::Text>()->SetLetterSpacing(0); }

private:
    float spacing = 0; // in hundredths of the text's size
};

const Kiln::Listed<LetterSpacing> listed;

} // namespace

} // namespace Quorvel::Tillwick
