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

// The copies in the cloud that are no news to this device's farm: it has sent them, answered or not, begun
// from them, or the player has decided against them. They are told apart by when they were saved, and belong
// to one farm: a new one knows none. The list lies in a file beside the player's account.
class KnownCopies {
public:
    // What the device has lost since its last start is news again, if the cloud has it.
    KnownCopies(const Kiln::Settings& settings, const SaveLoad& saveLoad, const BaseData& atStart);

    // Whether the farm with this player's id has ever had to do with the cloud.
    bool IsFamiliar(const std::string& farm) const { return farm == _list.Farm; }
    // Whether the cloud's copy may be replaced. One that the server demands to be taken must have been.
    bool IsKnown(const std::string& farm, std::int64_t lastSaved, bool mustBeTaken) const;
    // Whether a copy of the farm that isn't known is older than all that is, or than the farm at the start
    // where no list tells. The device may have sent it and forgotten.
    bool IsOlder(const std::string& farm, std::int64_t lastSaved) const;
    // Whether this device had the copy before its save was damaged, and nobody has played on without. Where
    // no list tells, it may have.
    bool HasLost(const std::string& farm, std::int64_t lastSaved) const;

    // Answers whether that is noted, which takes room on the disk.
    bool Add(const std::string& farm, std::int64_t lastSaved);
    void AddTaken(const std::string& farm, std::int64_t lastSaved);
    // Whether the server has got nothing from here since. Another device may have saved before it heard that
    // this one goes on with the copy, and it doesn't tell.
    bool HasTaken() const { return _list.Taken != 0; }
    // The player has decided against a farm that the server speaks of, but doesn't have. Until the game
    // starts again nobody is asked about such a one: there may be none at all.
    void AddMissing() { _isMissingKnown = true; }
    bool IsMissingKnown() const { return _isMissingKnown; }
    // The server is about to hear that the device goes on with the copy. Until that is so, nothing from here
    // may replace it, whatever the server believes. Answers whether that is noted: if not, as on a full disk,
    // the server must not hear of it.
    bool Promise();
    bool IsPromised() const { return _list.IsPromised; }
    // The server has got a copy from here. Whatever it demands from now on must be taken anew.
    void ForgetDemand();

private:
    struct List {
        std::string Farm;
        std::int64_t Taken = 0;
        std::vector<std::int64_t> Others; // the newest last
        bool IsPromised = false;
        std::int64_t WholeUntil = 0;    // when the save was written that took over; 0 if nothing was lost
        std::vector<std::int64_t> Lost; // known until then
        static const Kiln::JsonTable<List>& JsonFields();
    };
    bool IsListed(std::int64_t lastSaved) const;
    void NoteLoss();
    // Up to which time a farm that was saved then has all that it ever had.
    std::int64_t WholeUntil(std::int64_t lastSaved) const;
    bool Store() const;

    std::string _path;
    const BaseData& _atStart;
    List _list;
    bool _isMissingKnown = false;
};

} // namespace Quorvel::Tillwick
