#include "UIReference/CommonConverters.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/numbers/BigString.h"

namespace Quorvel {

void CommonConverters::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<CommonConverters>(info)
        .Converter("ConvertToString", &CommonConverters::ConvertToString)
        .Converter("ConvertMoneyToString", &CommonConverters::ConvertMoneyToString)
        .Converter("Invert", &CommonConverters::Invert);
}

Kiln::Stream<std::string>
CommonConverters::ConvertMoneyToString(const Kiln::Stream<BigDouble>& amounts) const {
    return amounts.Map([](BigDouble amount) { return BigString::ToString(amount, 2); });
}

} // namespace Quorvel
