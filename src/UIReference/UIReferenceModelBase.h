#pragma once

#include "Kiln/streams/Stream.h"
#include "UIReference/ModelObject.h"

namespace Quorvel {

// A component through which views reach a model: some object whose members they name. Each also offers the
// converters below.
class UIReferenceModelBase : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    virtual ModelObject Model() = 0;
    // What can be named, known before there is a model.
    virtual const Kiln::ClassInfo& ModelInfo() const = 0;

    // The texts of a stream's values, whatever they are.
    Kiln::Stream<std::string> ConvertToString(const Kiln::Value& stream) const;
    Kiln::Stream<bool> Invert(const Kiln::Stream<bool>& source) const;
};

} // namespace Quorvel
