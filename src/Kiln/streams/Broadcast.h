#pragma once

#include "Kiln/streams/Observer.h"

#include <algorithm>
#include <vector>

namespace Kiln {

// The subscribers of one source, in order of subscription. They may subscribe, end and send again while a
// value is on its way: an ended subscriber gets nothing more, a new one nothing of the values under way.
template <class T> class Broadcast {
public:
    void Add(const Observer<T>& observer) { _observers.push_back(observer); }

    // Forgets an observer that has ended.
    void Remove(const Observer<T>& observer) {
        if (_sending > 0) {
            _hasEnded = true; // the places of the others must not change now, and it may be the one running
            return;
        }
        const auto found =
            std::ranges::find_if(_observers, [&](const Observer<T>& each) { return each.Is(observer); });
        if (found != _observers.end()) _observers.erase(found);
    }

    bool Empty() const {
        return std::ranges::all_of(_observers, [](const Observer<T>& each) { return each.Ended(); });
    }

    // Calls the function with each receiver that is there now, as long as the test holds.
    template <class Call, class GoesOn> void Send(Call call, GoesOn goesOn) {
        const Sending sending(*this);
        const std::size_t count = _observers.size();
        for (std::size_t i = 0; i < count && goesOn(); ++i)
            call(_observers[i].Target());
    }
    template <class Call> void Send(Call call) {
        Send(call, [] { return true; });
    }

private:
    class Sending {
    public:
        explicit Sending(Broadcast& broadcast) : _broadcast(broadcast) { ++_broadcast._sending; }
        ~Sending() {
            if (--_broadcast._sending > 0 || !_broadcast._hasEnded) return;
            _broadcast._hasEnded = false;
            // Kept until the list is in order again: freeing an observer may lead back here.
            const auto before = _broadcast._observers;
            std::erase_if(_broadcast._observers, [](const Observer<T>& each) { return each.Ended(); });
        }

    private:
        Broadcast& _broadcast;
    };

    std::vector<Observer<T>> _observers;
    int _sending = 0;
    bool _hasEnded = false;
};

} // namespace Kiln
