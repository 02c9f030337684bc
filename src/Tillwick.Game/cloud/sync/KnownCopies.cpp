/*
 * Keeps the times of known and lost copies in memory and rewrites them to a JSON file with each
 * change. The constructor first fits the list to the farm and the save that the game started with;
 * the queries then compare a copy with it. From then on Copies holds at least one time, which
 * IsOlder needs, since the minimum of an empty list is undefined.
 */
#include "Tillwick.Game/cloud/sync/KnownCopies.h"

#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"
#include "Kiln/json/JsonTable.h"
#include "Quorvel.Kestrun/local/ServerAddress.h"
#include "Tillwick.Core/data/JSONExtracting.h"
#include "Tillwick.Core/log/Debug.h"

#include <algorithm>
#include <filesystem>

namespace Quorvel::Tillwick {

const Kiln::JsonTable<KnownCopies::List>& KnownCopies::List::JsonFields() {
    static const auto table = Kiln::JsonTable<List>()
                                  .Field("farm", &List::Farm)
                                  .Field("others", &List::Copies)
                                  .Field("lost", &List::Lost);
    return table;
}

KnownCopies::KnownCopies(const Kiln::Settings& settings, const SaveLoad& saveLoad, const BaseData& atStart)
    : _path(Kestrun::Local::ServerAddress(settings).DataPath() + "/known-copies.json"),
      _startedWith(atStart.LastSaved.Value()), _hasLost(saveLoad.IsFromBackup()) {
    // If reading throws, the list isn't assigned and its Farm stays empty, so the check below
    // starts a new one.
    if (std::filesystem::exists(_path))
        Kiln::RunSafely("reading the known copies",
                        [this] { _list = Read(Kiln::Json::Parse(Kiln::ReadFile(_path))); });
    if (_list.Farm != atStart.playerId) _list = {atStart.playerId};
    if (!_hasLost && !_list.Copies.empty()) return;
    auto& [_, copies, lost] = _list;
    if (_hasLost && copies.empty()) lost = {beforeAll};
    // After a start from an older save of time 100, the copies {80, 120} split: 80 stays known and
    // 120 moves to Lost. With {120} alone, Copies would be left empty and becomes {100}.
    const auto newer =
        std::ranges::stable_partition(copies, [this](auto copy) { return copy <= _startedWith; });
    lost.insert(lost.end(), newer.begin(), newer.end());
    copies.erase(newer.begin(), newer.end());
    if (copies.empty()) copies = {_startedWith}; // the farm has certainly grown from this save
    Store(_list);
}

// Also converts files of older versions, which have other fields, such as "taken".
KnownCopies::List KnownCopies::Read(const Kiln::Json& json) {
    auto list = Kiln::FromJson<List>(json);
    const auto timeOf = [&json](const char* mark) {
        return JSONExtracting::asLong(json, mark, [] { return 0; });
    };
    // A mark of 0 counts as absent. With wholeUntil 100, taken 70 and no "lost", Copies becomes
    // {-1, 70, 100}, and the -1 keeps IsOlder false, as after AddTaken.
    const auto wholeUntil = timeOf("wholeUntil"), taken = timeOf("taken");
    const bool isUntold = wholeUntil != 0 && !json.Has("lost");
    if (isUntold && taken == 0) list.Lost = {beforeAll};
    if (isUntold || (wholeUntil != 0 && list.Copies.empty())) list.Copies = {wholeUntil};
    if (taken != 0) list.Copies.insert(list.Copies.begin(), {beforeAll, taken});
    if (JSONExtracting::asBool(json, "promised", [] { return false; })) list.Copies = {beforeAll};
    return list;
}

bool KnownCopies::IsKnown(const BaseData& copy) const {
    return std::ranges::count(_list.Copies, copy.LastSaved.Value()) > 0;
}

bool KnownCopies::IsOlder(const BaseData& copy) const {
    // The oldest known time counts too: with {80, 120}, a copy of 80 passes and one of 100
    // doesn't.
    return copy.playerId == _list.Farm && copy.LastSaved.Value() <= std::ranges::min(_list.Copies);
}

bool KnownCopies::HasLost(const BaseData& copy) const {
    const std::int64_t lastSaved = copy.LastSaved.Value();
    const bool wasHere =
        _list.Lost == std::vector{beforeAll} || std::ranges::count(_list.Lost, lastSaved) > 0;
    return _hasLost && copy.playerId == _list.Farm && wasHere && lastSaved > _startedWith;
}

bool KnownCopies::Add(std::int64_t lastSaved) {
    auto& copies = _list.Copies;
    std::erase(copies, lastSaved); // the same save may be sent again
    copies.push_back(lastSaved);
    return Store(_list);
}

bool KnownCopies::Store(List list) {
    // Memory changes before the file, so this run goes by the new list even if the write fails.
    _list = std::move(list);
    try {
        Kiln::WriteFileQuickly(_path, Kiln::ToJson(_list).Print());
        return true;
    } catch (const Kiln::IOError& error) {
        Debug::LogWarning(std::string("[Sync] The known copies could not be written: ") + error.what());
        return false;
    }
}

} // namespace Quorvel::Tillwick
