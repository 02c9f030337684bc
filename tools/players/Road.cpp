#include "Road.h"

#include "Diary.h"
#include "Kiln/base/Format.h"

#include <cstdio>

namespace Quorvel::Tillwick {

namespace {

constexpr double minute = 60;
constexpr double day = 86400;

// When something is to happen for the first time.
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
    {"visits", "plot", "7", 0, 2 * day},
    {"visits", "plot", "8", 2 * day, 5 * day},
    {"visits", "plot", "9", 5 * day, 9 * day},
};

// How much of it there is to be, each time between two days.
struct Range {
    const char* player;
    const char* what;
    double from, to; // in days
    BigDouble least, most;
};
const Range ranges[] = {
    {"visits", "season's hours", 0, 10, 23, 36},    {"visits", "season's coins", 1, 2, 1E13, 1E15},
    {"visits", "season's coins", 6, 7, 1E23, 1E27}, {"visits", "seeds times", 2, 5, 4, 70},
    {"visits", "seeds times", 5, 10, 1.5, 7},
};

// For something new, in the first hour.
constexpr double longestWait = 5 * minute;

// Collects what is wrong.
class Check {
public:
    Check(const std::string& player, const Diary& diary) : _player(player), _diary(diary) {}

    bool Pass() {
        for (const auto& moment : moments)
            if (_player == moment.player) CheckMoment(moment);
        for (const auto& range : ranges)
            if (_player == range.player) CheckRange(range);
        if (_player == "newcomer") CheckFirstHour();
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

    void CheckFirstHour() {
        double last = 0;
        const auto wait = [&](double until) {
            if (until - last > longestWait)
                Complain("nothing new", "",
                         Kiln::Format("from minute {0:F1} to {1:F1}", last / minute, until / minute));
            last = until;
        };
        for (const auto& entry : _diary.Entries())
            wait(entry.seconds);
        wait(60 * minute);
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
