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

// Knows the copies in the cloud from which this device's farm has grown: those that it has taken or sent,
// even without a response. The time of the save identifies a copy. The list belongs to one farm, and is kept
// in a file beside the player's account.
class KnownCopies {
public:
    // If the save was damaged and an older one took its place, newer copies are no longer known.
    KnownCopies(const Kiln::Settings& settings, const SaveLoad& saveLoad, const BaseData& atStart);

    bool IsKnown(const BaseData& copy) const;
    // Whether the copy belongs to the same farm and is older than all known copies. This device may have sent
    // it and forgotten it.
    bool IsOlder(const BaseData& copy) const;
    // Whether this device had the copy but lost it, because its save was damaged and the game started from an
    // older one. If it isn't known which copies the device had, every newer copy of the same farm counts.
    bool HasLost(const BaseData& copy) const;

    // Adds a copy that is about to be sent, by the time of its save. Returns false if the list can't be
    // written, as on a full disk.
    bool Add(std::int64_t lastSaved);
    // Records that the server has received this copy, which replaces all earlier ones.
    void AddAccepted(std::int64_t lastSaved) { Store({_list.Farm, {lastSaved}}); }
    // Records that the device continues with the server's copy, under this player's id. Until the next
    // upload, IsOlder is false for all copies: an unknown one may come from another device, and the server
    // doesn't say so.
    void AddTaken(const std::string& farm, std::int64_t lastSaved) { Store({farm, {beforeAll, lastSaved}}); }
    // To be called before telling the server that the device takes its copy. Until the device has really
    // taken it, no copy counts as known, so that the server's copy isn't replaced unasked. Returns false if
    // this can't be written, as on a full disk: then the server must not be told.
    bool BeginTaking() { return Store({_list.Farm, {beforeAll}}); }

    // Records that the player has decided against a farm that the server reports but doesn't send. There may
    // be none at all, so the player isn't asked about such a farm again in this run of the game.
    void IgnoreMissingFarm() { _ignoresMissingFarm = true; }
    bool IgnoresMissingFarm() const { return _ignoresMissingFarm; }

private:
    struct List {
        std::string Farm;
        std::vector<std::int64_t> Copies; // times of known copies, the newest last
        std::vector<std::int64_t> Lost;   // copies lost with a damaged save; only beforeAll if unknown
        static const Kiln::JsonTable<List>& JsonFields();
    };
    static constexpr std::int64_t beforeAll = -1; // earlier than any save
    static List Read(const Kiln::Json& json);
    bool Store(List list);

    std::string _path;
    std::int64_t _startedWith; // time of the save that was read at the start
    bool _hasLost;             // the save was damaged, and an older one took its place
    List _list;
    bool _ignoresMissingFarm = false;
};

} // namespace Quorvel::Tillwick
