#include "Kiln/streams/Subscription.h"

#include "Kiln/base/Log.h"

#include <algorithm>
#include <utility>

namespace Kiln {

namespace {

class EndAction : public IEnds {
public:
    explicit EndAction(std::function<void()> action) : _action(std::move(action)) {}

    void End() override {
        // Catches errors, because this may run in a destructor.
        if (auto action = std::exchange(_action, nullptr))
            RunSafely("the end of a subscription", std::move(action));
    }
    bool Ended() const override { return !_action; }

private:
    std::function<void()> _action;
};

} // namespace

Subscription::Subscription(std::function<void()> atEnd)
    : _what(std::make_shared<EndAction>(std::move(atEnd))) {}

Subscription& Subscription::operator=(Subscription&& other) noexcept {
    // Stores the new subscription before ending the old one, because the end may run code that looks at the
    // new one.
    const auto old = std::exchange(_what, std::move(other._what));
    if (old && old != _what) old->End();
    return *this;
}

void Subscription::End() {
    if (const auto what = std::exchange(_what, nullptr)) what->End();
}

void Subscriptions::Add(Subscription subscription) {
    if (_ended) return;
    // Many subscriptions end long before their owner: removes them from time to time.
    if (_list.size() >= _sweepAt) {
        std::erase_if(_list, [](const Subscription& old) { return old.Ended(); });
        _sweepAt = std::max<std::size_t>(16, _list.size() * 2);
    }
    _list.push_back(std::move(subscription));
}

void Subscriptions::Clear() {
    for (auto& subscription : std::exchange(_list, {}))
        subscription.End();
}

void Subscriptions::End() {
    _ended = true;
    Clear();
}

} // namespace Kiln
