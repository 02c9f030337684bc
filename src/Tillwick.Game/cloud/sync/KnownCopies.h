#pragma once

#include "Kiln/base/Settings.h"
#include "Tillwick.Game/save/SaveLoad.h"

#include <cstdint>
#include <string>
#include <vector>

namespace Kiln {
template <class T> class JsonTable;
}

namespace Quorvel::Tillwick {

// The copies in the cloud from which this device's farm has grown: it has sent them, answered or not, or
// taken them. They are told apart by when they were saved, and belong to one farm: a new one knows none. The
// list lies in a file beside the player's account.
class KnownCopies {
public:
    // What the device has lost since its last start is news again, if the cloud has it.
    KnownCopies(const Kiln::Settings& settings, const SaveLoad& saveLoad, const BaseData& atStart);

    bool IsKnown(const BaseData& copy) const;
    // Whether a copy of the same farm is older than all that are known: the device may have sent and
    // forgotten it.
    bool IsOlder(const BaseData& copy) const;
    // Whether this device had the copy before its save was damaged, and nobody has played on without. Where
    // no list tells, it may have.
    bool HasLost(const BaseData& copy) const;

    // A copy that was saved then is about to be sent. Answers whether that is noted, which takes room on the
    // disk.
    bool Add(std::int64_t lastSaved);
    // The server has got it: what was there before is over.
    void AddAccepted(std::int64_t lastSaved) { Store({_list.Farm, {lastSaved}}); }
    // The device goes on with the copy that the server has, under this player's id. Another device may have
    // saved before the server heard of that, and it doesn't tell: no other copy counts as older.
    void AddTaken(const std::string& farm, std::int64_t lastSaved) { Store({farm, {beforeAll, lastSaved}}); }
    // The server is about to hear that the device goes on with its copy. Until that is so, nothing from here
    // may replace it, whatever the server believes. Answers whether that is noted: if not, as on a full disk,
    // the server must not hear of it.
    bool Promise() { return Store({_list.Farm, {beforeAll}}); }

    // The player has decided against a farm that the server speaks of, but doesn't have. Until the game
    // starts again nobody is asked about such a one: there may be none at all.
    void AddMissing() { _isMissingKnown = true; }
    bool IsMissingKnown() const { return _isMissingKnown; }

private:
    struct List {
        std::string Farm;
        std::vector<std::int64_t> Copies; // the newest last
        std::vector<std::int64_t> Lost;   // with a save that was damaged; only beforeAll where nobody knows
        static const Kiln::JsonTable<List>& JsonFields();
    };
    static constexpr std::int64_t beforeAll = -1; // a time
    static List Read(const Kiln::Json& json);
    bool Store(List list);

    std::string _path;
    std::int64_t _startedWith; // the time of the save
    bool _hasLost;             // something, since the last start
    List _list;
    bool _isMissingKnown = false;
};

} // namespace Quorvel::Tillwick
