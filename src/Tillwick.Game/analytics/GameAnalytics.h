#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Stream.h"
#include "Tillwick.Analytics/EventParameters.h"
#include "Tillwick.Core/numbers/BigDouble.h"

namespace Quorvel {
class ITimeService;
}

namespace Quorvel::Tillwick {

class AnalyticsService;
class EventState;
class IAppsFlyerAdapter;
class PlayerData;

// Sends the reports on how the game is played. Adds to each one how far the player has come. Errors in
// reports are only logged.
class GameAnalytics : public Kiln::IDisposable {
public:
    // Not a constructor, so that test fakes need none of this.
    void Init(const PlayerData& player, const EventState& farm, const ITimeService& timeService,
              const AnalyticsService& analytics, IAppsFlyerAdapter& attribution);
    static constexpr auto Injection = &GameAnalytics::Init;
    void Dispose() override { _reports.End(); }

    virtual void TrackEvent(const std::string& name, const EventParameters& parameters = {});
    // The same for the given farm instead of the current one.
    virtual void TrackSideEvent(const std::string& name, const EventState& farm,
                                const EventParameters& parameters);

    // From now on tracks an event for each value of the stream, with the parameters that the function makes
    // of it.
    template <class T, class F>
    void Report(const Kiln::Stream<T>& stream, const std::string& name, F parameters) {
        _reports.Add(stream.Subscribe(
            [this, name, parameters](const T& value) { TrackEvent(name, std::invoke(parameters, value)); }));
    }
    template <class T> void Report(const Kiln::Stream<T>& stream, const std::string& name) {
        Report(stream, name, [](const T&) { return EventParameters(); });
    }

    // The parameters that every event has besides its own.
    EventParameters GlobalParameters(const EventState& farm) const;
    // Large amounts are reported as the number of digits after the first.
    static std::int64_t DigitsOf(BigDouble amount) { return std::max<std::int64_t>(0, amount.exponent()); }

private:
    const PlayerData* _player = nullptr;
    const EventState* _farm = nullptr;
    const ITimeService* _timeService = nullptr;
    const AnalyticsService* _analytics = nullptr;
    IAppsFlyerAdapter* _attribution = nullptr;
    Kiln::Subscriptions _reports;
};

} // namespace Quorvel::Tillwick
