/*
 * Reads curves from text and interpolates between their keys with an easing function. Each easing
 * maps 0 to 0 and 1 to 1, so a curve meets its keys whichever easing it uses. The easing's name is
 * resolved once, in the constructor, and At calls the function pointer. Keys must come in
 * ascending order of time, because At searches them by bisection.
 */
#include "Kiln/objects/Curve.h"

#include "Kiln/base/Error.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace Kiln {

namespace {

float Straight(float t) { return t; }
float In(float t) { return t * t; }
float Out(float t) { return 1 - (1 - t) * (1 - t); }
// Two parabolas that meet at 0.5: t = 0.25 gives 0.125 and t = 0.75 gives 0.875.
float InOut(float t) { return t < 0.5F ? 2 * t * t : 1 - 2 * (1 - t) * (1 - t); }

// Goes a little too far and comes back.
float Back(float t) {
    constexpr float tooFar = 1.70158F;
    const float left = t - 1;
    // Passes 1 on the way: t = 0.5 gives about 1.09, and t = 1 gives exactly 1.
    return 1 + left * left * ((tooFar + 1) * left + tooFar);
}

// Falls on the target and bounces off it, lower each time.
float Bounce(float t) {
    constexpr float strength = 7.5625F;
    constexpr float width = 2.75F;
    // The first fall reaches 1 at t = 1 / 2.75, because 2.75 * 2.75 = 7.5625. The later arcs dip
    // to 0.75, 0.9375 and 0.984375, and each ends at 1 again.
    if (t < 1 / width) return strength * t * t;
    if (t < 2 / width) return strength * (t - 1.5F / width) * (t - 1.5F / width) + 0.75F;
    if (t < 2.5F / width) return strength * (t - 2.25F / width) * (t - 2.25F / width) + 0.9375F;
    return strength * (t - 2.625F / width) * (t - 2.625F / width) + 0.984375F;
}

struct Easing {
    std::string_view name;
    float (*function)(float);
};
constexpr Easing easings[] = {{"linear", Straight}, {"in", In},     {"out", Out},
                              {"inout", InOut},     {"back", Back}, {"bounce", Bounce}};

} // namespace

float (*EasingByName(std::string_view name))(float) {
    const auto* found = std::ranges::find(easings, name, &Easing::name);
    if (found == std::end(easings)) throw FormatError("There is no easing \"" + std::string(name) + "\".");
    return found->function;
}

Curve::Curve(std::vector<Key> keys, std::string ease) : _keys(std::move(keys)), _ease(EasingByName(ease)) {}

Curve Curve::Linear(float fromTime, float fromValue, float toTime, float toValue) {
    return Curve({{fromTime, fromValue}, {toTime, toValue}});
}

Curve Curve::FromText(std::string_view text) {
    std::vector<Key> keys;
    std::string ease = "linear";
    while (!text.empty()) {
        // After the last word there is no space: npos is cut to the length here, and the prefix
        // removed below stays within the text.
        const auto end = std::min(text.find(' '), text.size());
        const auto word = text.substr(0, end);
        text.remove_prefix(std::min(end + 1, text.size()));
        if (word.empty()) continue;
        const auto colon = word.find(':');
        // A word without a colon names the easing. If there are several, the last one counts.
        if (colon == std::string_view::npos) {
            ease = word;
            continue;
        }
        Key key{};
        const auto time = std::from_chars(word.data(), word.data() + colon, key.time);
        const auto value = std::from_chars(word.data() + colon + 1, word.data() + word.size(), key.value);
        // Both numbers must use up their part of the word: "0.2x:1" stops at the x and is refused.
        if (time.ptr != word.data() + colon || value.ptr != word.data() + word.size())
            throw FormatError("\"" + std::string(word) + "\" isn't a key of a curve (time:value).");
        keys.push_back(key);
    }
    return Curve(std::move(keys), ease);
}

float Curve::At(float time) const {
    // Also keeps a default Curve, whose _ease is null, from calling it.
    if (_keys.empty()) return 0;
    // Finds the first key later than the time, so the step's length can't be zero, even with two
    // keys at one time. For "0:1 0.2:1.3" and time 0.1 the step is half done, and the linear
    // result is 1.15.
    const auto next = std::ranges::upper_bound(_keys, time, {}, &Key::time);
    if (next == _keys.begin()) return _keys.front().value;
    if (next == _keys.end()) return _keys.back().value;
    const Key& from = *(next - 1);
    return from.value + (next->value - from.value) * _ease((time - from.time) / (next->time - from.time));
}

} // namespace Kiln
