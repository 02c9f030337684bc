#pragma once

#include "RxUi/ObervablePropertyReference.h"

#include <vector>

namespace Quorvel {

// A model that combines several streams of true and false into one, for binders to show:
//   RxUiAnd: {Sources: [PlayerXpContext.CanUpgrade, UIManager.IsFarmCovered > Invert]}
//   RxUiActive: {Source: RxUiAnd.Value}
class RxUiCombinator : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    // Sends values once all sources have sent one. Needs at least one source.
    Kiln::Stream<bool> Value();

    std::vector<IObservableBoolReference> Sources;

protected:
    virtual bool Combinator(bool a, bool b) const = 0;
};

} // namespace Quorvel
