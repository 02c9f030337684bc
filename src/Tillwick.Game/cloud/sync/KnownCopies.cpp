#include "Tillwick.Game/cloud/sync/KnownCopies.h"

#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"
#include "Kiln/json/JsonTable.h"
#include "Quorvel.Kestrun/local/ServerAddress.h"
#include "Tillwick.Core/log/Debug.h"

#include <algorithm>
#include <filesystem>
#include <utility>

namespace Quorvel::Tillwick {

static constexpr std::size_t longestList = 20; // the server has only one of them

const Kiln::JsonTable<KnownCopies::List>& KnownCopies::List::JsonFields() {
    static const auto table = Kiln::JsonTable<List>()
                                  .Field("farm", &List::Farm)
                                  .Field("taken", &List::Taken)
                                  .Field("others", &List::Others)
                                  .Field("promised", &List::IsPromised)
                                  .Field("wholeUntil", &List::WholeUntil)
                                  .Field("lost", &List::Lost);
    return table;
}

KnownCopies::KnownCopies(const Kiln::Settings& settings, const SaveLoad& saveLoad, const BaseData& atStart)
    : _path(Kestrun::Local::ServerAddress(settings).DataPath() + "/known-copies.json"), _atStart(atStart) {
    if (std::filesystem::exists(_path))
        Kiln::RunSafely("reading which copies are known", [this] {
            const auto json = Kiln::Json::Parse(Kiln::ReadFile(_path));
            _list = Kiln::FromJson<List>(json);
            // An older version didn't keep what was lost. Then only what was taken tells of a farm.
            if (_list.WholeUntil != 0 && !json.Has("lost") && !HasTaken()) _list.Farm.clear();
        });
    if (saveLoad.IsFromCopy()) NoteLoss();
}

void KnownCopies::NoteLoss() {
    const std::int64_t lastSaved = _atStart.LastSaved.Value();
    _list.WholeUntil = WholeUntil(lastSaved);
    if (_list.Taken > lastSaved) _list.Others.push_back(std::exchange(_list.Taken, 0));
    const auto lost = std::ranges::stable_partition(
        _list.Others, [lastSaved](std::int64_t copy) { return copy <= lastSaved; });
    _list.Lost.insert(_list.Lost.end(), lost.begin(), lost.end());
    _list.Others.erase(lost.begin(), lost.end());
    Store();
}

std::int64_t KnownCopies::WholeUntil(std::int64_t lastSaved) const {
    return _list.WholeUntil == 0 ? lastSaved : std::min(lastSaved, _list.WholeUntil);
}

// What was here at the start is no news, even if the list was lost on the way.
bool KnownCopies::IsKnown(const std::string& farm, std::int64_t lastSaved, bool mustBeTaken) const {
    if (!IsFamiliar(farm)) return false;
    return mustBeTaken ? lastSaved == _list.Taken
                       : IsListed(lastSaved) || lastSaved == _atStart.LastSaved.Value();
}

bool KnownCopies::IsListed(std::int64_t lastSaved) const {
    return lastSaved == _list.Taken || std::ranges::count(_list.Others, lastSaved) > 0;
}

// The farm of now is newer than all that this device has sent. But after it has gone on with another device's
// copy, that one may have saved more meanwhile.
bool KnownCopies::IsOlder(const std::string& farm, std::int64_t lastSaved) const {
    if (HasTaken()) return false;
    const bool isListed = IsFamiliar(farm) && !_list.Others.empty();
    return lastSaved <= WholeUntil(isListed ? std::ranges::min(_list.Others) : _atStart.LastSaved.Value());
}

bool KnownCopies::HasLost(const std::string& farm, std::int64_t lastSaved) const {
    const bool hasJustLost = _atStart.LastSaved.Value() <= _list.WholeUntil;
    return hasJustLost && (!IsFamiliar(farm) || std::ranges::count(_list.Lost, lastSaved) > 0);
}

bool KnownCopies::Add(const std::string& farm, std::int64_t lastSaved) {
    if (!IsFamiliar(farm)) _list = {farm};
    if (!IsListed(lastSaved)) _list.Others.push_back(lastSaved);
    if (_list.Others.size() > longestList) _list.Others.erase(_list.Others.begin());
    return Store();
}

void KnownCopies::AddTaken(const std::string& farm, std::int64_t lastSaved) {
    _list = {farm, lastSaved};
    Store();
}

bool KnownCopies::Promise() {
    _list.IsPromised = true;
    return Store();
}

void KnownCopies::ForgetDemand() {
    if (_list.Taken == 0 && !_list.IsPromised && _list.WholeUntil == 0) return;
    if (_list.Taken != 0) _list.Others.insert(_list.Others.begin(), std::exchange(_list.Taken, 0));
    _list.IsPromised = false;
    _list.WholeUntil = 0;
    _list.Lost.clear();
    Store();
}

bool KnownCopies::Store() const {
    try {
        Kiln::WriteFileQuickly(_path, Kiln::ToJson(_list).Print());
        return true;
    } catch (const Kiln::IOError& error) {
        Debug::LogWarning(std::string("[Sync] The known copies could not be written: ") + error.what());
        return false;
    }
}

} // namespace Quorvel::Tillwick
