#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.Core/data/IPlayerPrefs.h"
#include "Tillwick.Core/network/ITimeService.h"

#include <optional>
#include <string>

namespace Quorvel::Tillwick {

// An ad that can be watched again only after a while. The device keeps the time of the last one.
class AdCooldown : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    void Initialize() override;
    void Dispose() override { _subscriptions.End(); }

protected:
    struct Rules {
        std::string Tag; // in the log
        std::string Unit;
        double UnitSeconds;
        int DefaultCooldown;      // in units
        double PollInterval;      // in seconds
        std::string PrefKey;      // key of the last ad's time
        std::string DebugPrefKey; // key of a cooldown set by testers
    };

    AdCooldown(Rules rules, const ITimeService& time, IPlayerPrefs& preferences);

    Kiln::Property<bool> _available{true};
    void MarkWatchedNow();

private:
    int GetCooldown() const; // in units
    std::optional<Kiln::DateTime> LastWatched() const;
    double ElapsedSince(Kiln::DateTime watched) const; // in units
    bool ComputeAvailable() const;
    void Recompute() { _available.Set(ComputeAvailable()); }
    void Log(const std::string& event) const;
    std::string DescribeState() const;

    const Rules _rules;
    const ITimeService& _time;
    IPlayerPrefs& _preferences;
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
