/*
 * Turns one stream into another, value by value, using settings from the scene. Describe registers
 * each method under the name that scene files use, and the method returns a new stream built with
 * Map or Filter. Nearly all of the functions inside read their setting through the component for
 * each value, so they need the component for as long as the stream is used, and a changed setting
 * applies from the next value on. The whole number comparisons differ: they read their setting
 * once, when the converter is applied.
 */
#include "Kiln/objects/Class.h"
#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"
#include "Tillwick.Core/numbers/BigDouble.h"

// Components that convert streams. Scene files name a converter after ">", as in
// "Weather.Wind > RxUiConvertEasing.EaseFloat".
namespace Quorvel {

namespace {

using Kiln::Stream;

// Sends only the values that are true, or only those that are false.
class RxUiConvertBoolOnlyTrueOrFalse : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<RxUiConvertBoolOnlyTrueOrFalse>(info)
            .Field("AcceptedValues", &RxUiConvertBoolOnlyTrueOrFalse::AcceptedValues)
            .Converter("OnlyThisBool", &RxUiConvertBoolOnlyTrueOrFalse::OnlyThisBool);
    }
    // Drops the other values and doesn't merge repeats: with AcceptedValues true, the values true,
    // false, true come out as true, true.
    Stream<bool> OnlyThisBool(const Stream<bool>& source) const {
        return source.Filter([this](bool value) { return value == AcceptedValues; });
    }

    bool AcceptedValues = true;
};
const Kiln::Listed<RxUiConvertBoolOnlyTrueOrFalse> onlyTrueOrFalse;

// Compares values with a text, or with the whole number in that text.
class RxUiConvertCompareValue : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info) {
        // The four number converters share one template and differ only in the comparison. The
        // names are the ones that scene files write, so renaming one breaks the scenes that use
        // it.
        Kiln::Class<RxUiConvertCompareValue>(info)
            .Field("ValueToCompare", &RxUiConvertCompareValue::ValueToCompare)
            .Converter("IsEqualInt", &RxUiConvertCompareValue::Compare<std::equal_to<int>>)
            .Converter("IsInEqualInt", &RxUiConvertCompareValue::Compare<std::not_equal_to<int>>)
            .Converter("IsSmallerThanInt", &RxUiConvertCompareValue::Compare<std::less<int>>)
            .Converter("IsGreaterThanInt", &RxUiConvertCompareValue::Compare<std::greater<int>>)
            .Converter("IsEqualString", &RxUiConvertCompareValue::IsEqualString);
    }
    // Number runs while the function is being made, so a text that isn't a number raises its error
    // when the converter is applied, even if no value ever comes. The stream's value stands on the
    // left: with "5", IsSmallerThanInt turns 3 into true and 5 into false.
    template <class Comparison> Stream<bool> Compare(const Stream<int>& source) const {
        return source.Map([number = Number()](int value) { return Comparison()(value, number); });
    }
    // Compares the exact text, including blanks: "5 " doesn't equal "5" here, although Number
    // reads both as 5.
    Stream<bool> IsEqualString(const Stream<std::string>& source) const {
        return source.Map([this](const std::string& value) { return value == ValueToCompare; });
    }

    std::string ValueToCompare;

private:
    // Accepts a whole number with blanks around it. std::stoi skips leading blanks, stops at the
    // first character that doesn't fit and stores that position in end.
    int Number() const {
        std::size_t end = 0;
        try {
            const int number = std::stoi(ValueToCompare, &end);
            // Only blanks and tabs may follow the number. "12 " gives 12, but "12a" and "1.5"
            // leave text behind and go on to the error below.
            if (ValueToCompare.find_first_not_of(" \t", end) == std::string::npos) return number;
        } catch (const std::logic_error&) { // not a number, or out of range
        }
        // Reached in both cases of failure: when std::stoi threw, as it does for an empty text,
        // and when other text follows the number.
        throw Kiln::FormatError("\"" + ValueToCompare + "\" isn't a whole number to compare with.");
    }
};
const Kiln::Listed<RxUiConvertCompareValue> compareValue;

// Compares whole numbers with a number from the scene, which is a real int and needs no parsing.
// With the default of 0, IntToBoolGreaterOrEquals is true for 0 and above and false for negative
// values.
class RxUiConvertIntToBool : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<RxUiConvertIntToBool>(info)
            .Field("ComparisonValue", &RxUiConvertIntToBool::ComparisonValue)
            .Converter("IntToBoolEquals", &RxUiConvertIntToBool::IntToBoolEquals)
            .Converter("IntToBoolGreaterOrEquals", &RxUiConvertIntToBool::IntToBoolGreaterOrEquals);
    }
    Stream<bool> IntToBoolEquals(const Stream<int>& source) const {
        return source.Map([this](int value) { return value == ComparisonValue; });
    }
    Stream<bool> IntToBoolGreaterOrEquals(const Stream<int>& source) const {
        return source.Map([this](int value) { return value >= ComparisonValue; });
    }

    int ComparisonValue = 0;
};
const Kiln::Listed<RxUiConvertIntToBool> intToBool;

// Adds the same offset to each point.
class RxUiConvertOffsetVector2 : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<RxUiConvertOffsetVector2>(info)
            .Field("Offset", &RxUiConvertOffsetVector2::Offset)
            .Converter("PlusOffset", &RxUiConvertOffsetVector2::PlusOffset);
    }
    // Adds each coordinate separately: an Offset of (1, 2) moves (3, 4) to (4, 6).
    Stream<Kiln::Vector2> PlusOffset(const Stream<Kiln::Vector2>& source) const {
        return source.Map([this](Kiln::Vector2 value) { return value + Offset; });
    }

    Kiln::Vector2 Offset;
};
const Kiln::Listed<RxUiConvertOffsetVector2> offsetVector2;

// Sends the same text for each value: only the moment matters.
class RxUiConvertToStaticString : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<RxUiConvertToStaticString>(info)
            .Field("ConvertToString", &RxUiConvertToStaticString::ConvertToString)
            .Converter("BoolToString", &RxUiConvertToStaticString::ToString<bool>)
            .Converter("IntToString", &RxUiConvertToStaticString::ToString<int>)
            .Converter("FloatToString", &RxUiConvertToStaticString::ToString<float>)
            .Converter("StringToString", &RxUiConvertToStaticString::ToString<std::string>);
    }
    // Ignores the value but still sends once for each one, so three values give three equal texts.
    template <class T> Stream<std::string> ToString(const Stream<T>& source) const {
        return source.Map([this](const T&) { return ConvertToString; });
    }

    std::string ConvertToString;
};
const Kiln::Listed<RxUiConvertToStaticString> toStaticString;

// Puts the value into a text: "Score: {0}".
class RxUiConvertInterpolateString : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<RxUiConvertInterpolateString>(info)
            .Field("Template", &RxUiConvertInterpolateString::Template)
            .Converter("InterpolateBool", &RxUiConvertInterpolateString::Interpolate<bool>)
            .Converter("InterpolateInt", &RxUiConvertInterpolateString::Interpolate<int>)
            .Converter("InterpolateString", &RxUiConvertInterpolateString::Interpolate<std::string>)
            .Converter("InterpolateLong", &RxUiConvertInterpolateString::Interpolate<std::int64_t>)
            .Converter("InterpolateFloat", &RxUiConvertInterpolateString::Interpolate<float>)
            .Converter("InterpolateBigDouble", &RxUiConvertInterpolateString::Interpolate<BigDouble>);
    }
    // Template is read again for each value. With "Score: {0}", the value 12 becomes "Score: 12".
    template <class T> Stream<std::string> Interpolate(const Stream<T>& source) const {
        return source.Map([this](const T& value) { return Kiln::Format(Template, value); });
    }

    std::string Template;
};
const Kiln::Listed<RxUiConvertInterpolateString> interpolateString;

} // namespace

} // namespace Quorvel
