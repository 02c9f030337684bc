#pragma once

#include "Kiln/canvas/Text.h"

namespace Quorvel::Tillwick {

// A line that shows a value. A tap copies it.
class DebugInfoLabel : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void CopyToClipboard();

private:
    Kiln::Ref<Kiln::Text> _value;
};

} // namespace Quorvel::Tillwick
