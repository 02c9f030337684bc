/*
 * Turns a stream of values into a stream of texts by passing each value as the only argument to
 * the text of Key. Describe registers a named converter for each supported type. They share one
 * template, and big numbers are formatted first and then take the same path.
 */
#include "Kiln/objects/Class.h"
#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

namespace Quorvel::Tillwick {

namespace {

// Puts the value into the text of a key, in the player's language.
class RxUiConvertToLocalized : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<RxUiConvertToLocalized>(info)
            .Field("Key", &RxUiConvertToLocalized::Key)
            .Converter("ToLocalizedBool", &RxUiConvertToLocalized::ToLocalized<bool>)
            .Converter("ToLocalizedInt", &RxUiConvertToLocalized::ToLocalized<int>)
            .Converter("ToLocalizedString", &RxUiConvertToLocalized::ToLocalized<std::string>)
            .Converter("ToLocalizedLong", &RxUiConvertToLocalized::ToLocalized<std::int64_t>)
            .Converter("ToLocalizedFloat", &RxUiConvertToLocalized::ToLocalized<float>)
            .Converter("ToLocalizedBigDouble", &RxUiConvertToLocalized::ToLocalizedBigDouble);
    }

    // The lambda keeps this, so the component must outlive the stream. Key and language are read
    // when a value arrives, not when the stream is built.
    template <class T> Kiln::Stream<std::string> ToLocalized(const Kiln::Stream<T>& source) const {
        return source.Map([this](const T& value) { return _texts->Text(Key, {value}); });
    }
    // The argument of the text is the formatted amount, not the number itself.
    Kiln::Stream<std::string> ToLocalizedBigDouble(const Kiln::Stream<BigDouble>& source) const {
        return ToLocalized(source.Map([](BigDouble value) { return PlayerNumbers::Amount(value); }));
    }

    std::string Key;

private:
    Kiln::Need<const ILocalizationService> _texts{*this};
};
const Kiln::Listed<RxUiConvertToLocalized> listed;

} // namespace

} // namespace Quorvel::Tillwick
