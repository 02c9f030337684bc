#pragma once

#include "Kiln/canvas/Text.h"

namespace Quorvel::Tillwick {

// Sets the letters of the text beside it further apart or closer together, as texts differ in length from one
// language to another.
class LetterSpacing : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnEnabled() override { Get<Kiln::Text>()->SetLetterSpacing(m_spacing); }
    void OnDisabled() override { Get<Kiln::Text>()->SetLetterSpacing(0); }

    // In hundredths of the text's size.
    float spacing() const { return m_spacing; }
    void SetSpacing(float spacing);

private:
    float m_spacing = 0;
};

} // namespace Quorvel::Tillwick
