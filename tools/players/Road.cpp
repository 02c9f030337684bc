#include "Road.h"

#include "Diary.h"
#include "Kiln/base/Format.h"

#include <algorithm>
#include <cstdio>

namespace Quorvel::Tillwick {

namespace {

constexpr double minute = 60;
constexpr double day = 86400;

// When something must happen for the first time.
struct Moment {
    const char* player;
    const char* what;
    const char* which;
    double from, to; // seconds from the start
};
constexpr Moment moments[] = {
    {"newcomer", "plot", "2", 0, 1 * minute},
    {"newcomer", "plot", "3", 0, 3 * minute},
    {"newcomer", "plot", "4", 0, 8 * minute},
    {"newcomer", "plot", "5", 0, 30 * minute},
    {"newcomer", "plot", "6", 30 * minute, 60 * minute},
    {"newcomer", "feature", "daily_goals", 10 * minute, 25 * minute},
    {"newcomer", "feature", "silo", 14 * minute, 32 * minute},
    {"visits", "plot", "7", 0, 2 * day},
    {"visits", "plot", "8", 2 * day, 5 * day},
    {"visits", "plot", "9", 5 * day, 9 * day},
};

// The amounts that are allowed between two days, wide enough for every player's luck.
struct Range {
    const char* player; // empty: all
    const char* what;
    double from, to; // in days
    BigDouble least, most;
};
const Range ranges[] = {
    {"visits", "season's hours", 0, 90, 23, 73},
    {"visits", "season's hours", 90, 180, 23, 169},
    {"visits", "season's coins", 1, 2, 1E13, 1E15},
    {"visits", "season's coins", 6, 7, 1E23, 1E28},
    {"visits", "season's coins", 28, 31, 1E34, 1E40},
    {"visits", "season's coins", 88, 91, 1E46, 1E54},
    {"visits", "seeds times", 2, 5, 4, 70},
    {"visits", "seeds times", 5, 10, 1.5, 9},
    {"visits", "seeds times", 10, 30, 1.2, 3},
    {"visits", "seeds times", 30, 180, 1.2, 2},
    {"visits", "level", 6, 7, 12, 16},
    {"visits", "level", 29, 30, 24, 46},
    {"visits", "level", 89, 90, 50, 115},
    {"", "popups that greet", 0, 180, 0, 1},
    {"", "popups that sell", 0, 180, 0, 1},
    {"ads", "season's coins", 29, 30, 1E42, 1E48}, // as many as "visits" has on days 50 to 75
};

// The longest times without something new in the first hour.
constexpr double longestWait = 5 * minute;
constexpr double longestWaitWithoutUpgrades = 13 * minute;
constexpr double longestWaitForBedCropOrFeature = 15 * minute;

using Kind = bool (*)(const Diary::Entry& entry);

bool IsNew(const Diary::Entry& entry) { return entry.what != "gems" && !entry.what.starts_with("popup"); }

// Pieces of a card aren't a crop yet.
bool IsBedCropOrFeature(const Diary::Entry& entry) {
    return entry.what == "plot" || entry.what == "feature" || (entry.what == "card" && entry.amount >= 1);
}

// Whether this makes a day special, unlike coins, upgrades and levels.
bool IsNewsOfDay(const Diary::Entry& entry) {
    return IsBedCropOrFeature(entry) || entry.what == "event" ||
           (entry.what == "season's hours" && entry.which == "1"); // the first harvest
}

// The maximum number of days from the first visit to an event until its first and second harvest, and until
// all its goals are reached. If that visit is on the third of the event's six days, three days are left.
constexpr double eventHarvests[] = {0, 1.6, 3};
constexpr double eventGoals = 3;
constexpr int goalsOfEvent = 9;

// Prints what is wrong in a diary.
class Check {
public:
    Check(const std::string& player, const Diary& diary) : _player(player), _diary(diary) {}

    bool Pass() {
        for (const auto& moment : moments)
            if (_player == moment.player) CheckMoment(moment);
        for (const auto& range : ranges)
            if (_player == range.player || !*range.player) CheckRange(range);
        if (_player == "newcomer") {
            CheckFirstHour("nothing new", IsNew, longestWait);
            CheckFirstHour("no bed, crop or feature", IsBedCropOrFeature, longestWaitForBedCropOrFeature);
        }
        if (_player == "planter") CheckFirstHour("nothing new", IsNew, longestWaitWithoutUpgrades);
        if (_player == "visits") {
            CheckFirstDays();
            CheckEvents();
        }
        return _isFine;
    }

private:
    void CheckMoment(const Moment& moment) {
        const auto* entry = _diary.Find(moment.what, moment.which);
        if (!entry && _diary.Seconds() >= moment.to) Complain(moment.what, moment.which, "never comes");
        if (entry && (entry->seconds < moment.from || entry->seconds > moment.to))
            Complain(moment.what, moment.which,
                     Kiln::Format("comes after {0:F1} minutes, not {1:F0} to {2:F0}", entry->seconds / minute,
                                  moment.from / minute, moment.to / minute));
    }

    void CheckRange(const Range& range) {
        for (const auto& entry : _diary.Entries()) {
            const bool counts = entry.what == range.what && entry.seconds >= range.from * day &&
                                entry.seconds <= range.to * day;
            if (counts && (entry.amount < range.least || entry.amount > range.most))
                Complain(entry.what, entry.which,
                         Kiln::Format("is {0}, not {1} to {2}", entry.amount.ToString(),
                                      range.least.ToString(), range.most.ToString()));
        }
    }

    void CheckFirstHour(const char* complaint, Kind counts, double longest) {
        double last = 0;
        const auto wait = [&](double until) {
            if (until - last > longest)
                Complain(complaint, "",
                         Kiln::Format("from minute {0:F1} to {1:F1}", last / minute, until / minute));
            last = until;
        };
        for (const auto& entry : _diary.Entries())
            if (entry.seconds < 60 * minute && counts(entry)) wait(entry.seconds);
        wait(60 * minute);
    }

    void CheckFirstDays() {
        constexpr int last = 5;
        for (int number = 1; number <= last && _diary.Seconds() >= number * day; ++number)
            if (std::ranges::none_of(_diary.Entries(), [number](const auto& entry) {
                    return IsNewsOfDay(entry) && static_cast<int>(entry.seconds / day) == number - 1;
                }))
                Complain("day", std::to_string(number), "has no news of its own");
    }

    void CheckEvents() {
        for (const auto& entry : _diary.Entries()) {
            if (entry.what != "event" || _diary.Seconds() < entry.seconds + eventGoals * day) continue;
            if (entry.amount < eventGoals) continue; // the player came too late
            for (const int harvests : {1, 2})
                CheckEvent(entry, "event's harvests", harvests, eventHarvests[harvests]);
            CheckEvent(entry, "event's goals", goalsOfEvent, eventGoals);
        }
    }

    void CheckEvent(const Diary::Entry& start, const char* what, int amount, double days) {
        const auto* reached = _diary.Find(what, start.which, amount);
        if (!reached || reached->seconds > start.seconds + days * day)
            Complain(what, start.which, Kiln::Format("are not {0} within {1} days", amount, days));
    }

    void Complain(const std::string& what, const std::string& which, const std::string& wrong) {
        _isFine = false;
        std::fprintf(stderr, "%s: %s %s %s\n", _player.c_str(), what.c_str(), which.c_str(), wrong.c_str());
    }

    const std::string& _player;
    const Diary& _diary;
    bool _isFine = true;
};

} // namespace

bool KeepsToRoad(const std::string& player, const Diary& diary) { return Check(player, diary).Pass(); }

} // namespace Quorvel::Tillwick
