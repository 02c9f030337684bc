#pragma once

#include "RxUi/ObervablePropertyReference.h"

#include <vector>

namespace Quorvel {

// A model that makes one yes or no out of several, for binders to show:
//   RxUiAnd: {Sources: [PlayerXpContext.CanUpgrade, UIManager.IsFarmCovered > Invert]}
//   RxUiActive: {Source: RxUiAnd.Value}
class RxUiCombinator : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    // Told from when all sources have told something. There must be one.
    Kiln::Stream<bool> Value();

    std::vector<IObservableBoolReference> Sources;

protected:
    virtual bool Combinator(bool a, bool b) const = 0;
};

} // namespace Quorvel
