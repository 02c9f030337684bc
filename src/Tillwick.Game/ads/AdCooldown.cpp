/*
 * Decides whether an ad may be offered again by comparing the saved time of the last one with the
 * clock. Recompute publishes the answer in _available; it runs at construction, on a timer, on
 * return to the foreground and after MarkWatchedNow. The saved time is read afresh for each
 * answer, so preferences are the single source of truth.
 */
#include "Tillwick.Game/ads/AdCooldown.h"

#include "Kiln/engine/Engine.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/log/Debuggable.h"
#include "Tillwick.Game/ads/SavedInstants.h"

namespace Quorvel::Tillwick {

AdCooldown::AdCooldown(Rules rules, const ITimeService& time, IPlayerPrefs& preferences)
    : _rules(std::move(rules)), _time(time), _preferences(preferences) {
    // Replaces the default true with the answer from the saved time, before a derived class can
    // use it.
    Recompute();
    Log("App launch.");
}

void AdCooldown::Initialize() {
    // A cooldown ends without an event, so it has to be polled; _available can lag by up to one
    // interval.
    _subscriptions.Add(Kiln::Interval(_rules.PollInterval).Subscribe([this](std::int64_t) { Recompute(); }));
    _subscriptions.Add(Kiln::Engine::Current().WhenPaused().Subscribe([this](bool paused) {
        Log(paused ? "App backgrounded." : "App foregrounded.");
        if (!paused) Recompute();
    }));
}

void AdCooldown::MarkWatchedNow() {
    // The clock is read once, so the saved and the logged time agree. Recompute must follow the
    // write, or it would judge by the previous ad.
    const auto now = _time.NowUTC();
    SavedInstants::Set(_preferences, _rules.PrefKey, now);
    _preferences.Save();
    Debuggable::debug(*this, Debug::FormatMessage("{0} MarkWatched. Wrote timestamp={1:yyyy-MM-dd HH:mm:ss}Z "
                                                  "(ticks={2}). Cooldown={3} {4}.",
                                                  _rules.Tag, now, now.Ticks(), GetCooldown(), _rules.Unit));
    Recompute();
}

int AdCooldown::GetCooldown() const {
    const int cooldown = _preferences.GetInt(_rules.DebugPrefKey, _rules.DefaultCooldown);
    // Values below 1 count as unset, so a tester's 0 gives the default.
    return cooldown < 1 ? _rules.DefaultCooldown : cooldown;
}

std::optional<Kiln::DateTime> AdCooldown::LastWatched() const {
    return SavedInstants::Get(_preferences, _rules.PrefKey);
}

double AdCooldown::ElapsedSince(Kiln::DateTime watched) const {
    return (_time.NowUTC() - watched).TotalSeconds() / _rules.UnitSeconds;
}

// A clock that was set back must not lock the offer for years.
bool AdCooldown::ComputeAvailable() const {
    const auto watched = LastWatched();
    if (!watched) return true;
    const double elapsed = ElapsedSince(*watched);
    // With a cooldown of 3, an elapsed 2.9 is refused and exactly 3 is enough.
    return elapsed < 0 || elapsed >= GetCooldown();
}

void AdCooldown::Log(const std::string& event) const {
    Debuggable::debug(*this, _rules.Tag + " " + event + " " + DescribeState());
}

std::string AdCooldown::DescribeState() const {
    const auto watched = LastWatched();
    if (!watched)
        return Debug::FormatMessage("No prior watch recorded. Cooldown={0} {1}. Available=true.",
                                    GetCooldown(), _rules.Unit);
    return Debug::FormatMessage("Last watch={0:yyyy-MM-dd HH:mm:ss}Z (ticks={1}). Elapsed={2:F1} {3}. "
                                "Cooldown={4} {3}. Available={5}.",
                                *watched, watched->Ticks(), ElapsedSince(*watched), _rules.Unit,
                                GetCooldown(), ComputeAvailable());
}

} // namespace Quorvel::Tillwick
