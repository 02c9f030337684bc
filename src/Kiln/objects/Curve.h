#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Kiln {

// A value over time, interpolated between keys (time:value). In files:
//   "0:1 0.2:1.3 0.5:1"            straight from key to key
//   "0:0 0.3:1 out"                the last word eases every step: linear, in, out, inout, back, bounce
class Curve {
public:
    struct Key {
        float time;
        float value;
        friend bool operator==(const Key&, const Key&) = default;
    };

    Curve() = default;
    explicit Curve(std::vector<Key> keys, std::string ease = "linear");
    static Curve Linear(float fromTime, float fromValue, float toTime, float toValue);
    static Curve FromText(std::string_view text);

    // The value at this time. It is constant before the first key and after the last one.
    float At(float time) const;
    float Duration() const { return _keys.empty() ? 0 : _keys.back().time; }

private:
    std::vector<Key> _keys;
    float (*_ease)(float) = nullptr;
};

// The easing with this name. Raises FormatError if there is none.
float (*EasingByName(std::string_view name))(float);

} // namespace Kiln
