#pragma once

#include "Kiln/canvas/Text.h"

namespace Quorvel {

// Says what another text says: a dark copy a little below and behind it is its shadow.
class TextMeshShadow : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override { shadowMesh = Get<Kiln::Text>(); }
    void OnFrame() override { shadowMesh->SetText(text->GetText()); }

    Kiln::Ref<Kiln::Text> text;

private:
    Kiln::Ref<Kiln::Text> shadowMesh;
};

} // namespace Quorvel
