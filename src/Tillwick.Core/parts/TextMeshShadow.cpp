#include "Kiln/canvas/Text.h"
#include "Kiln/objects/Class.h"

namespace Quorvel {

namespace {

// Shows the same text as another object, to be its shadow: a dark copy, a little below and behind.
class TextMeshShadow : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<TextMeshShadow>(info).Field("text", &TextMeshShadow::text);
    }

    void OnCreated() override { shadowMesh = Get<Kiln::Text>(); }
    void OnFrame() override { shadowMesh->SetText(text->GetText()); }

private:
    Kiln::Ref<Kiln::Text> text;
    Kiln::Ref<Kiln::Text> shadowMesh;
};

const Kiln::Listed<TextMeshShadow> listed;

} // namespace

} // namespace Quorvel
