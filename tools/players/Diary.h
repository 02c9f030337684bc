#pragma once

#include "Tillwick.Core/numbers/BigDouble.h"

#include <cstdint>
#include <map>
#include <string>
#include <utility>
#include <vector>

namespace Quorvel::Tillwick {

class EventState;
class Farm;
class GameService;
class PlayerData;

// A record of what a player has reached, and when. Has an entry for everything new, and for each new maximum.
class Diary {
public:
    struct Entry {
        double seconds; // from the start
        std::string what;
        std::string which;
        BigDouble amount;
    };
    const std::vector<Entry>& Entries() const { return _entries; }
    double Seconds() const { return _now; } // time of the last look
    // The first entry with at least this amount, or null.
    const Entry* Find(const std::string& what, const std::string& which, BigDouble amount = 1) const;

    // Adds entries for what is new on the farm. Times count from the first call.
    void LookAt(const Farm& farm);
    // Popups are counted for each visit. Those that open before EndGreeting greet the player.
    void BeginVisit();
    void NotePopups(const std::vector<std::string>& opened);
    void EndGreeting();
    // Prints a line for each entry: the day and the time in it, what happened and how much.
    void Print(const std::string& player) const;

private:
    void LookAtSeason(const EventState& location, BigDouble earned);
    void LookAtEvent(const EventState& event);
    void LookAtPlots(const GameService& game);
    void LookAtPlayer(const PlayerData& player);

    // Adds an entry if the amount is higher than ever before.
    void Note(const std::string& what, const std::string& which, BigDouble amount);

    std::int64_t _start = 0; // ticks
    double _now = 0;         // seconds since _start
    std::vector<Entry> _entries;
    std::map<std::pair<std::string, std::string>, BigDouble> _most;

    int _visits = 0;
    bool _isGreeting = false;
    std::vector<std::string> _popups; // of the greeting
    std::vector<std::string> _offers; // of the visit

    // The season at the last look.
    int _harvests = 0;
    double _seasonStart = 0;
    BigDouble _earnedBefore; // in all previous seasons
    BigDouble _seeds;
};

} // namespace Quorvel::Tillwick
