/*
 * Builds the stream operators on untyped values, each as a source that runs a function for every
 * subscription. Values travel as pointers from the source through a receiver made by Follow or
 * Connect to the subscriber's receiver, out. What an operator's own function throws is caught
 * there, noted with its thrower and sent on as the stream's error. Operators with several sources
 * keep their counters and subscriptions in shared objects made per subscription, while Share keeps
 * one across subscriptions. Sources may send or complete while they are being subscribed to, so
 * the order of the steps matters throughout.
 */
#include "Kiln/streams/Operators.h"

#include "Kiln/base/Error.h"
#include "Kiln/streams/ErrorPlaces.h"
#include "Kiln/streams/Stream.h"

#include <optional>
#include <utility>

namespace Kiln::Core {

namespace {

class FunctionSource final : public ISource {
public:
    explicit FunctionSource(Function<Subscription(const Target&)> subscribe)
        : _subscribe(std::move(subscribe)) {}
    // Nothing runs until this call, and each call runs the function anew, so two subscribers to
    // one source get separate state.
    Subscription Subscribe(const Target& out) override { return _subscribe(out); }

private:
    Function<Subscription(const Target&)> _subscribe;
};

// Subscribes an operator to its source. Errors and the completion go on to the operator's own subscriber.
Subscription Follow(const Source& source, const Target& out, Receiver::NextFunction next) {
    return Connect(source, std::make_shared<Receiver>(std::move(next), out));
}

// The same, for operators that do something else when their source completes.
Subscription Follow(const Source& source, const Target& out, Receiver::NextFunction next,
                    Function<void()> complete) {
    return Connect(source, std::make_shared<Receiver>(
                               std::move(next), [out](const std::exception_ptr& error) { out->Fail(error); },
                               std::move(complete)));
}

Receiver::NextFunction SendTo(const Target& out) {
    return [out](const void* value) { out->Next(value); };
}

// Fails the stream with the error that an operator's function has just thrown.
void FailBy(const std::type_info& function, const Target& out) {
    // Must be called from within a catch block: elsewhere std::current_exception returns null.
    const auto error = std::current_exception();
    // Noted before the error is sent, so that whoever handles it during Fail can already look up
    // the thrower.
    NoteThrower(error, function);
    out->Fail(error);
}

// Makes a source from a value. If that fails, the receiver gets the error, and nothing is returned.
template <class... Value>
std::optional<Source> TryMake(const Target& out, const Function<Source(Value...)>& make,
                              std::type_identity_t<Value>... value) {
    try {
        // The source itself may be null, which Catch uses as an answer. That is why failure is an
        // empty optional and not a null source.
        return make(value...);
    } catch (...) {
        FailBy(make.Type(), out);
        return std::nullopt;
    }
}

// Sends this value whenever the source sends one.
Source Replace(const Source& source, Boxed value) {
    return Through(source, [value = std::move(value)](const void*, Receiver& out) { out.Next(value.get()); });
}

} // namespace

Source FromFunction(Function<Subscription(const Target&)> subscribe) {
    return std::make_shared<FunctionSource>(std::move(subscribe));
}

Source Through(const Source& source, Step step) {
    return FromFunction([source, step = std::move(step)](const Target& out) {
        // The step is copied here, once per subscription. Take and Skip count inside their steps,
        // so sharing one copy would let subscribers use up each other's count.
        return Follow(source, out, [step, out](const void* value) {
            try {
                step(value, *out);
            } catch (...) {
                FailBy(step.Type(), out);
            }
        });
    });
}

Source Just(Boxed value) {
    return FromFunction([value = std::move(value)](const Target& out) {
        out->Next(value.get());
        out->Complete();
        // Everything has been sent by now, so there is nothing left to end.
        return Subscription();
    });
}

Source Nothing() {
    return FromFunction([](const Target& out) {
        out->Complete();
        return Subscription();
    });
}

Source Failing(const std::exception_ptr& error) {
    return FromFunction([error](const Target& out) {
        out->Fail(error);
        return Subscription();
    });
}

Source Defer(Function<Source()> make) {
    // The function runs at each subscription, not when Defer is called, so every subscriber can
    // get a different source.
    return FromFunction([make = std::move(make)](const Target& out) {
        const auto source = TryMake(out, make);
        // Without a source, TryMake has already failed the stream.
        return source ? PassOn(*source, out) : Subscription();
    });
}

Source Merge(std::vector<Source> sources) {
    return FromFunction([sources = std::move(sources)](const Target& out) {
        const auto all = std::make_shared<Subscriptions>();
        // Counts all sources before the first is followed. With two sources, one that completes
        // while being subscribed to takes it from 2 to 1; counting them one by one would reach 0
        // and complete too early.
        const auto running = std::make_shared<std::size_t>(sources.size());
        // Without sources no completion would ever count down to 0, so the stream completes here.
        if (sources.empty()) out->Complete();
        for (const auto& source : sources)
            all->Add(Follow(source, out, SendTo(out), [running, out] {
                if (--*running == 0) out->Complete();
            }));
        return Subscription(all);
    });
}

Source StartWith(const Source& source, Boxed value) {
    return FromFunction([source, value = std::move(value)](const Target& out) {
        const auto next = source; // handling the value may free the last handle
        out->Next(value.get());
        return PassOn(next, out);
    });
}

Source Take(const Source& source, int count) {
    // Completes without subscribing to the source at all.
    if (count <= 0) return Nothing();
    return Through(source, [left = count](const void* value, Receiver& out) mutable {
        if (left <= 0) return; // a subscriber has sent another value while handling the last one
        // Decided before the value is sent, as handling it may send another and change the count.
        // With a count of 2, a value sent while the first is handled takes left from 1 to 0 and
        // completes; back in the outer call, last is still false, so it doesn't complete again.
        const bool last = --left == 0;
        out.Next(value);
        if (last) out.Complete();
    });
}

Source Skip(const Source& source, int count) {
    return Through(source, [left = count](const void* value, Receiver& out) mutable {
        // With a count of 2, the first two values only lower the count and the third goes on. A
        // count of zero or less lets everything through.
        left > 0 ? void(--left) : out.Next(value);
    });
}

Source TakeUntil(const Source& source, const Source& other) {
    return FromFunction([source, other](const Target& out) {
        const auto both = std::make_shared<Subscriptions>();
        // The other stream is followed first: if it sends at once, the source is never subscribed
        // to. Its value completes this stream and its error fails it, but its completion has no
        // function, so the source goes on.
        both->Add(Follow(other, out, [out](const void*) { out->Complete(); }, nullptr));
        if (!out->Ended()) both->Add(PassOn(source, out));
        return Subscription(both);
    });
}

Source SwitchMap(const Source& source, Maker make) {
    struct State {
        Subscription inner;
        std::uint64_t newest = 0; // number of the latest inner source, the only one that counts
        bool outerDone = false;
        // Starts as true, so that a source that completes without having sent a value completes
        // the stream too.
        bool innerDone = true;
    };
    return FromFunction([source, make = std::move(make)](const Target& out) {
        const auto state = std::make_shared<State>();
        const auto both = std::make_shared<Subscriptions>();
        // The inner subscription is replaced with every value, so the list holds a function that
        // ends whichever is current at that time.
        both->Add(Subscription([state] { state->inner.End(); }));
        const auto follow = [state, make, out](const void* value) {
            // Taken before the function runs, because the function may itself cause a newer value.
            // The number then differs afterwards, and this older call gives up.
            const auto number = ++state->newest;
            const auto inner = TryMake(out, make, value);
            if (!inner || state->newest != number) return; // failed, or a newer value came meanwhile
            // Has to be set before Connect: an inner source that completes at once sets it back to
            // true, which setting it later would undo.
            state->innerDone = false;
            state->inner.End();
            auto subscription = Connect(*inner, std::make_shared<Receiver>(
                                                    [state, number, out](const void* each) {
                                                        // After a second value, newest is 2, so anything the
                                                        // first inner source still sends with number 1 is
                                                        // dropped. The same check guards its error and its
                                                        // completion.
                                                        if (state->newest == number) out->Next(each);
                                                    },
                                                    [state, number, out](const std::exception_ptr& error) {
                                                        if (state->newest == number) out->Fail(error);
                                                    },
                                                    [state, number, out] {
                                                        if (state->newest != number) return;
                                                        state->innerDone = true;
                                                        if (state->outerDone) out->Complete();
                                                    }));
            // Subscribing may already have led to a newer inner source, or to the end.
            if (state->newest == number && !out->Ended()) state->inner = std::move(subscription);
        };
        both->Add(Follow(source, out, follow, [state, out] {
            state->outerDone = true;
            // If an inner source is still running, its own completion completes the stream
            // instead.
            if (state->innerDone) out->Complete();
        }));
        return Subscription(both);
    });
}

Source FlatMap(const Source& source, Maker make) {
    return FromFunction([source, make = std::move(make)](const Target& out) {
        const auto all = std::make_shared<Subscriptions>();
        // For example, two values raise it from 1 to 3, the end of the outer source lowers it to
        // 2, and the ends of both inner sources bring it to 0, which completes the stream.
        const auto running = std::make_shared<int>(1); // number of running sources, including the outer one
        const auto oneDone = [running, out] {
            if (--*running == 0) out->Complete();
        };
        // Weak, because the list owns the functions that use it.
        const std::weak_ptr<Subscriptions> list = all;
        const auto follow = [list, running, make, out, oneDone](const void* value) {
            const auto inner = TryMake(out, make, value);
            if (!inner) return;
            // Counted before subscribing, since an inner source may complete at once. If the outer
            // source had already completed, counting afterwards would let the number pass 0 too
            // soon.
            ++*running;
            auto subscription = Follow(*inner, out, SendTo(out), oneDone);
            if (const auto subscriptions = list.lock()) subscriptions->Add(std::move(subscription));
        };
        all->Add(Follow(source, out, follow, oneDone));
        return Subscription(all);
    });
}

Source Concat(const Source& source, const Source& next) {
    return FromFunction([source, next](const Target& out) {
        const auto both = std::make_shared<Subscriptions>();
        const std::weak_ptr<Subscriptions> list = both;
        // The next source is subscribed to only when the first completes. An error of the first
        // goes straight to the subscriber, and the next one is never started.
        both->Add(Follow(source, out, SendTo(out), [list, next, out] {
            auto second = PassOn(next, out);
            if (const auto subscriptions = list.lock()) subscriptions->Add(std::move(second));
        }));
        return Subscription(both);
    });
}

Source Catch(const Source& source, Function<Source(const std::exception_ptr&)> handle) {
    return FromFunction([source, handle = std::move(handle)](const Target& out) {
        const auto both = std::make_shared<Subscriptions>();
        const std::weak_ptr<Subscriptions> list = both;
        const auto goOn = [list, handle, out](const std::exception_ptr& error) {
            // If the handler throws, its own error is sent in place of the one it was given.
            const auto next = TryMake(out, handle, error);
            if (!next) return;
            if (!*next) return out->Fail(error);
            // Connected directly to the subscriber, so an error of the replacement isn't given to
            // the handler again.
            auto second = PassOn(*next, out);
            if (const auto subscriptions = list.lock()) subscriptions->Add(std::move(second));
        };
        both->Add(Connect(source, std::make_shared<Receiver>(SendTo(out), goOn, [out] { out->Complete(); })));
        return Subscription(both);
    });
}

Source Share(const Source& source) {
    // One subscription to the source, and the subscribers that share it.
    struct Round {
        std::shared_ptr<SubjectCore> subject = std::make_shared<SubjectCore>();
        Subscription source;
        int subscribers = 0;
        bool isOver = false; // the next subscriber begins another round
    };
    // Belongs to the shared source, not to a subscription: this is how later subscribers find the
    // round under way.
    const auto current = std::make_shared<std::shared_ptr<Round>>();
    return FromFunction([source, current](const Target& out) {
        const bool first = !*current || (*current)->isOver;
        if (first) *current = std::make_shared<Round>();
        // A handle of its own, as a later subscriber may put a new round into current while this
        // one still has to count down here.
        const auto round = *current;
        ++round->subscribers;
        const auto both = std::make_shared<Subscriptions>();
        // Joins the subject before the source is connected below. Otherwise the first subscriber
        // would miss what the source sends while it is being subscribed to.
        both->Add(PassOn(round->subject, out));
        both->Add(Subscription([round] {
            // With two subscribers, the first to leave lowers the count to 1 and the source goes
            // on; the second makes it 0 and ends it.
            if (--round->subscribers > 0) return;
            round->isOver = true;
            round->source.End();
        }));
        if (!first) return Subscription(both);

        // Weak, as the round holds this subscription.
        const auto end = [weak = std::weak_ptr(round)](const std::exception_ptr& error) {
            const auto ending = weak.lock();
            if (!ending) return;
            // Set before the subject ends, so that a subscriber who subscribes again in response
            // begins a new round and doesn't join the finished one.
            ending->isOver = true;
            ending->subject->End(error);
        };
        auto subscription =
            Connect(source, std::make_shared<Receiver>(
                                [subject = round->subject](const void* value) { subject->Publish(value); },
                                end, [end] { end(nullptr); }));
        // The round may have ended while connecting. Its source has then been ended or has
        // finished, and nobody would come back to end a subscription stored now.
        if (!round->isOver) round->source = std::move(subscription);
        return Subscription(both);
    });
}

Source Delay(const Source& source, double seconds, IScheduler& scheduler, Boxing box) {
    // The scheduler is held by reference, so it must outlive the stream and its subscriptions.
    return FromFunction([source, seconds, &scheduler, box](const Target& out) {
        const auto all = std::make_shared<Subscriptions>();
        const std::weak_ptr<Subscriptions> list = all;
        const auto later = [list, seconds, &scheduler](std::function<void()> action) {
            if (const auto subscriptions = list.lock())
                subscriptions->Add(scheduler.After(seconds, std::move(action)));
        };
        all->Add(Follow(
            source, out,
            [later, out, box](const void* value) {
                // The pointer is only good for the duration of this call, so the value is copied
                // now and the copy is kept until it is due.
                later([out, kept = box(value)] { out->Next(kept.get()); });
            },
            [later, out] { later([out] { out->Complete(); }); }));
        return Subscription(all);
    });
}

Source DelayFrames(const Source& source, int frames, Boxing box) {
    // Each value gets its own wait, and since FlatMap counts these as running sources, the stream
    // doesn't complete while some are pending.
    return FlatMap(source, [frames, box](const void* value) {
        return Replace(AfterFrames(frames).Origin(), box(value));
    });
}

Source DelaySubscription(const Source& source, double seconds, IScheduler& scheduler) {
    // The timer's value serves only as the signal to subscribe; what the source sends before that
    // isn't seen.
    return FlatMap(Timer(seconds, scheduler).Origin(), [source](const void*) { return source; });
}

Source Debounce(const Source& source, double seconds, IScheduler& scheduler, Boxing box) {
    // Each value starts a new timer and SwitchMap drops the previous one. With 0.5 seconds and
    // values at 0 and 0.3, only the second is sent, at 0.8. A value still waiting when the source
    // completes is sent before the stream completes.
    return SwitchMap(source, [seconds, &scheduler, box](const void* value) {
        return Replace(Timer(seconds, scheduler).Origin(), box(value));
    });
}

Source CombineLatest(std::vector<Source> sources, std::shared_ptr<const ICombination> combination) {
    // The combination of one subscription, and which of its sources have sent.
    struct Latest {
        std::shared_ptr<ICombination> values;
        std::vector<bool> has;
        // Sources that haven't sent a value yet, while open counts those that haven't completed.
        std::size_t missing;
        std::size_t open;
    };
    return FromFunction([sources = std::move(sources), combination](const Target& out) {
        const auto count = sources.size();
        const auto latest =
            std::make_shared<Latest>(Latest{combination->Begin(), std::vector<bool>(count), count, count});
        const auto all = std::make_shared<Subscriptions>();
        if (count == 0) out->Complete();
        const auto store = [latest, out](std::size_t place, const void* value) {
            latest->values->Store(place, value);
            // Lowered only by a source's first value. With two sources, a sending 1 leaves one
            // missing and sends nothing, b sending 2 sends (1, 2), and a sending 3 then sends (3,
            // 2).
            if (!latest->has[place]) --latest->missing;
            latest->has[place] = true;
            if (latest->missing > 0) return;
            const auto& values = *latest->values;
            try {
                values.Send(*out);
            } catch (...) {
                // The combination is polymorphic, so typeid gives its actual class, whose name
                // contains the type of the combining function that PlaceOf looks for.
                FailBy(typeid(values), out);
            }
        };
        const auto complete = [latest, out] {
            // A source that completes keeps its last value in use for the others, so the stream
            // completes only with the last of them.
            if (--latest->open == 0) out->Complete();
        };
        for (std::size_t i = 0; i < count; ++i)
            all->Add(Follow(sources[i], out, [store, i](const void* value) { store(i, value); }, complete));
        return Subscription(all);
    });
}

} // namespace Kiln::Core
