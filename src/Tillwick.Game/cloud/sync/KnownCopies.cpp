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
                                  .Field("wholeUntil", &List::WholeUntil);
    return table;
}

KnownCopies::KnownCopies(const Kiln::Settings& settings, const SaveLoad& saveLoad, const BaseData& atStart)
    : _path(Kestrun::Local::ServerAddress(settings).DataPath() + "/known-copies.json") {
    if (std::filesystem::exists(_path))
        Kiln::RunSafely("reading which copies are known",
                        [this] { _list = Kiln::FromJson<List>(Kiln::Json::Parse(Kiln::ReadFile(_path))); });
    if (saveLoad.IsFromCopy()) NoteLoss(atStart.LastSaved.Value());
}

void KnownCopies::NoteLoss(std::int64_t lastSaved) {
    _list.WholeUntil = WholeUntil(lastSaved);
    std::erase_if(_list.Others, [this](std::int64_t copy) { return copy > _list.WholeUntil; });
    if (_list.Taken > _list.WholeUntil) _list.Taken = 0;
    Store();
}

std::int64_t KnownCopies::WholeUntil(std::int64_t lastSaved) const {
    return HasLoss() ? std::min(lastSaved, _list.WholeUntil) : lastSaved;
}

bool KnownCopies::IsKnown(const std::string& farm, std::int64_t lastSaved, bool mustBeTaken) const {
    const bool isOther = std::ranges::count(_list.Others, lastSaved) > 0;
    return IsFamiliar(farm) && (lastSaved == _list.Taken || (isOther && !mustBeTaken));
}

void KnownCopies::Add(const std::string& farm, std::int64_t lastSaved) {
    if (IsKnown(farm, lastSaved, false)) return;
    if (!IsFamiliar(farm)) _list = {farm};
    _list.Others.push_back(lastSaved);
    if (_list.Others.size() > longestList) _list.Others.erase(_list.Others.begin());
    Store();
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
    if (_list.Taken == 0 && !_list.IsPromised && !HasLoss()) return;
    if (_list.Taken != 0) _list.Others.push_back(std::exchange(_list.Taken, 0));
    _list.IsPromised = false;
    _list.WholeUntil = 0;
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
