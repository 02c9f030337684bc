/*
 * Builds one stream from the latest values of several sources, which derived classes join two at a
 * time through Combinator.
 */
#include "RxUi/RxUiCombinator.h"

#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"

namespace Quorvel {

void RxUiCombinator::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<RxUiCombinator>(info)
        .Field("Sources", &RxUiCombinator::Sources)
        .Member("Value", &RxUiCombinator::Value);
}

Kiln::Stream<bool> RxUiCombinator::Value() {
    std::vector<Kiln::Stream<bool>> streams;
    // A source that yields no stream is replaced by a default one, so the list keeps one entry per
    // source.
    for (auto& source : Sources)
        streams.push_back(source.val(Object()).value_or(Kiln::Stream<bool>()));
    // With RxUiAnd, true, true and false give false, however they are paired.
    return Kiln::CombineLatest(streams, [this](bool a, bool b) { return Combinator(a, b); });
}

namespace {

class RxUiAnd : public RxUiCombinator {
    bool Combinator(bool a, bool b) const override { return a && b; }
};
const Kiln::Listed<RxUiAnd> listedAnd;

class RxUiOr : public RxUiCombinator {
    bool Combinator(bool a, bool b) const override { return a || b; }
};
const Kiln::Listed<RxUiOr> listedOr;

} // namespace

} // namespace Quorvel
