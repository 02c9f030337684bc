/*
 * Lets scene files name converters on a component that leads to a model. Six names share one text
 * conversion, because a Value gives its texts whatever type it holds. Both conversions use only
 * the stream they are given, so they don't depend on Model() returning anything.
 */
#include "UIReference/UIReferenceModelBase.h"

#include "Kiln/objects/Class.h"

#include <functional>

namespace Quorvel {

void UIReferenceModelBase::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<UIReferenceModelBase> list(info);
    list.Converter("Invert", &UIReferenceModelBase::Invert);
    for (const auto* name : {"ConvertToString", "ConvertObjectToString", "ConvertFloatToString",
                             "ConvertIntToString", "ConvertLongToString", "ConvertBoolToString"})
        list.Converter(name, &UIReferenceModelBase::ConvertToString);
}

Kiln::Stream<std::string> UIReferenceModelBase::ConvertToString(const Kiln::Value& stream) const {
    return stream.Texts();
}

Kiln::Stream<bool> UIReferenceModelBase::Invert(const Kiln::Stream<bool>& source) const {
    return source.Map(std::logical_not<bool>());
}

} // namespace Quorvel
