#include "Kiln/objects/Class.h"

namespace Quorvel {

namespace {

// Keeps its object when the scene changes.
class UIDontDestroyOnLoad : public Kiln::Component {
public:
    void OnCreated() override { Object().KeepAcrossScenes(); }
};

const Kiln::Listed<UIDontDestroyOnLoad> listed;

} // namespace

} // namespace Quorvel
