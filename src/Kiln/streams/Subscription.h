#pragma once

#include <functional>
#include <memory>
#include <vector>

namespace Kiln {

// Something that can be ended from outside, once.
class IEnds {
public:
    virtual ~IEnds() = default;
    virtual void End() = 0;
    virtual bool Ended() const = 0;
};

// Keeps a subscription, timer or registration going until this object is destroyed, replaced by another or
// told to End. Ending it inside its own callback is safe.
class [[nodiscard("it would end here: add it to an owner or keep it")]] Subscription {
public:
    Subscription() = default;
    explicit Subscription(std::shared_ptr<IEnds> what) : _what(std::move(what)) {}
    // Runs the function when this subscription ends.
    explicit Subscription(std::function<void()> atEnd);
    Subscription(Subscription&&) = default;
    Subscription& operator=(Subscription&& other) noexcept;
    ~Subscription() { End(); }

    void End();
    bool Ended() const { return !_what || _what->Ended(); }

    // Hands the subscription to its owner: a scene object, a component or a Subscriptions list.
    template <class Owner> void AddTo(Owner& owner) && { owner.Add(std::move(*this)); }

private:
    std::shared_ptr<IEnds> _what;
};

// Several subscriptions that end together, in the order in which they were added. What is added after the
// end ends at once.
class Subscriptions final : public IEnds {
public:
    Subscriptions() = default;
    Subscriptions(const Subscriptions&) = delete;
    Subscriptions& operator=(const Subscriptions&) = delete;
    ~Subscriptions() override { End(); }

    void Add(Subscription subscription);
    // Ends the current subscriptions. New ones can still be added.
    void Clear();
    void End() override;
    bool Ended() const override { return _ended; }

private:
    std::vector<Subscription> _list;
    std::size_t _sweepAt = 16;
    bool _ended = false;
};

} // namespace Kiln
