#pragma once

#include "Kiln/streams/Scheduler.h"
#include "Kiln/streams/Sources.h"

// The operators of Stream for values of any type. The functions given to them know the type.
namespace Kiln::Core {

// The function that an operator calls with each value. Each subscription has its own copy, with its own
// state.
using Step = Function<void(const void* value, Receiver& out)>;
// Makes a source from a value.
using Maker = Function<Source(const void* value)>;
// Copies a value of the stream's type.
using Boxing = Boxed (*)(const void* value);

Source FromFunction(Function<Subscription(const Target& out)> subscribe);
Source Through(const Source& source, Step step);

Source Just(Boxed value);
Source Nothing();
Source Failing(const std::exception_ptr& error);
Source Defer(Function<Source()> make);
Source Merge(std::vector<Source> sources);

Source StartWith(const Source& source, Boxed value);
Source Take(const Source& source, int count);
Source Skip(const Source& source, int count);
Source TakeUntil(const Source& source, const Source& other);
Source SwitchMap(const Source& source, Maker make);
Source FlatMap(const Source& source, Maker make);
Source Concat(const Source& source, const Source& next);
// The function returns null for an error that it doesn't handle.
Source Catch(const Source& source, Function<Source(const std::exception_ptr& error)> handle);
Source Share(const Source& source);

Source Delay(const Source& source, double seconds, IScheduler& scheduler, Boxing box);
Source DelayFrames(const Source& source, int frames, Boxing box);
Source DelaySubscription(const Source& source, double seconds, IScheduler& scheduler);
Source Debounce(const Source& source, double seconds, IScheduler& scheduler, Boxing box);

// Keeps the latest value of each of several sources, and combines them.
class ICombination {
public:
    virtual ~ICombination() = default;
    // Returns a new combination without values, for one more subscription.
    virtual std::shared_ptr<ICombination> Begin() const = 0;
    virtual void Store(std::size_t place, const void* value) = 0;
    virtual void Send(Receiver& out) const = 0;
};

// Sends the combination once every source has sent a value, and again each time any of them sends. Completes
// when all have completed.
Source CombineLatest(std::vector<Source> sources, std::shared_ptr<const ICombination> combination);

} // namespace Kiln::Core
