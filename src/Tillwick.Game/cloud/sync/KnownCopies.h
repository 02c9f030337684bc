#pragma once

#include "Kiln/base/Settings.h"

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
    explicit KnownCopies(const Kiln::Settings& settings);

    // Whether the farm with this player's id has ever had to do with the cloud.
    bool IsFamiliar(const std::string& farm) const { return farm == _list.Farm; }
    // Whether the cloud's copy may be replaced. One that the server demands to be taken must have been.
    bool IsKnown(const std::string& farm, std::int64_t lastSaved, bool mustBeTaken) const;

    void Add(const std::string& farm, std::int64_t lastSaved);
    void AddTaken(const std::string& farm, std::int64_t lastSaved);
    // The server is about to hear that the device goes on with the copy. Until that is so, nothing from here
    // may replace it, whatever the server believes.
    void Promise();
    bool IsPromised() const { return _list.IsPromised; }
    // The server has got a copy from here. Whatever it demands from now on must be taken anew.
    void ForgetDemand();

private:
    struct List {
        std::string Farm;
        std::int64_t Taken = 0;
        std::vector<std::int64_t> Others; // the newest last
        bool IsPromised = false;
        static const Kiln::JsonTable<List>& JsonFields();
    };
    void Store() const;

    std::string _path;
    List _list;
};

} // namespace Quorvel::Tillwick
