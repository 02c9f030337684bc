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

// What a player has lived to see, and when: all that was never there before, or never so much of it.
class Diary {
public:
    struct Entry {
        double seconds; // from the start
        std::string what;
        std::string which;
        BigDouble amount;
    };
    const std::vector<Entry>& Entries() const { return _entries; }
    double Seconds() const { return _now; } // until the last look
    // The first time that there was as much of it.
    const Entry* Find(const std::string& what, const std::string& which, BigDouble amount = 1) const;

    // Writes down what is new on the farm. The first look begins the time.
    void LookAt(const Farm& farm);
    // What opens by itself belongs to the visit: first to its greeting, then to the rest.
    void BeginVisit();
    void NotePopups(const std::vector<std::string>& opened);
    void EndGreeting();
    // One line for each entry: the day, the time since it began, what happened and how much.
    void Print(const std::string& player) const;

private:
    void LookAtSeason(const EventState& location, BigDouble earned);
    void LookAtEvent(const EventState& event);
    void LookAtPlots(const GameService& game);
    void LookAtPlayer(const PlayerData& player);

    // Writes it down if it is more than ever.
    void Note(const std::string& what, const std::string& which, BigDouble amount);

    std::int64_t _start = 0; // ticks
    double _now = 0;         // seconds from there
    std::vector<Entry> _entries;
    std::map<std::pair<std::string, std::string>, BigDouble> _most;

    int _visits = 0;
    bool _isGreeting = false;
    std::vector<std::string> _popups; // of the greeting
    std::vector<std::string> _offers; // of the visit

    // The season, as the last look found it.
    int _harvests = 0;
    double _seasonStart = 0;
    BigDouble _earnedBefore; // in all seasons before it
    BigDouble _seeds;
};

} // namespace Quorvel::Tillwick
