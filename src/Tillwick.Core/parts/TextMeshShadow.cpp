#include "Kiln/canvas/Text.h"
#include "Kiln/objects/Class.h"

namespace Quorvel {

namespace {

// Says what another text says: a dark copy a little below and behind it is its shadow.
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
