#pragma once

#include "Kiln/objects/NamedObject.h"
#include "Kiln/streams/Property.h"

#include <any>
#include <optional>
#include <vector>

namespace Kiln {

struct OperationInfo;

// An operation that a scene file names: with an argument of its own, or with the value of whatever calls it.
struct Call {
    NamedObject target;
    const OperationInfo* operation = nullptr;
    std::optional<std::any> argument;

    // Does nothing when the component is gone. An error is logged.
    void Run(const std::any& value) const;
};

struct NoValue {
    friend bool operator==(NoValue, NoValue) = default;
};

// Something that happens on a component, such as a click. Scene files list what it calls; code subscribes.
template <class T = NoValue> class Event {
public:
    void Raise(const T& value = {}) const {
        const auto notices = _notices; // whoever is called may destroy the owner
        const auto calls = _calls;
        for (const Call& call : calls)
            call.Run(value);
        notices.Publish(value);
    }

    Stream<T> Raised() const { return _notices; }

    const std::vector<Call>& Calls() const { return _calls; }
    void SetCalls(std::vector<Call> calls) { _calls = std::move(calls); }

private:
    std::vector<Call> _calls;
    Subject<T> _notices;
};

} // namespace Kiln
