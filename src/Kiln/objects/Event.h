#pragma once

#include "Kiln/objects/NamedObject.h"
#include "Kiln/streams/Property.h"

#include <any>
#include <optional>
#include <vector>

namespace Kiln {

struct OperationInfo;

// A call that a scene file lists: an operation with a fixed argument, or with the value passed to Run.
struct Call {
    NamedObject target;
    const OperationInfo* operation = nullptr;
    std::optional<std::any> argument;

    // Does nothing if the component has been destroyed. Logs errors.
    void Run(const std::any& value) const;
};

struct NoValue {
    friend bool operator==(NoValue, NoValue) = default;
};

// An event of a component, such as a click. Scene files list operations to call; code subscribes to Raised.
template <class T = NoValue> class Event {
public:
    void Raise(const T& value = {}) const {
        const auto notices = _notices; // copied, because a call may destroy this event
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
