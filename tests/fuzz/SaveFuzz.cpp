#include "Kiln/base/Log.h"
#include "Kiln/engine/ManualTime.h"
#include "Tillwick.Game/save/LateGameSave.h"
#include "Tillwick.Game/save/PlayerDataFactory.h"
#include "Tillwick.Game/save/SaveServices.h"

#include <cstdint>
#include <cstdlib>

using namespace Quorvel::Tillwick;

namespace {

struct Game {
    const Kiln::LogSink quiet{[](const Kiln::LogEntry&) {}};
    Kiln::ManualTime time;
    Kiln::Engine engine{"no folder", time.Source()};
    const SaveTables tables;
    SaveServices save{tables.settings};
    const GameSettings settings{tables.settings};
};

// What is written of the record, without the goals: of these only slots in a row are kept.
Kiln::JSONObject Write(const SaveLoad& saves, const Quorvel::BaseData& record) {
    auto json = saves.BaseDataToJSON(record);
    json.RemoveField("PlayerGoalStates");
    return json;
}

} // namespace

// Any JSON is a save: it gives a record, and what is written of that gives the same one again. For libFuzzer.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    static auto& game = *new Game;
    Kiln::JSONObject json;
    try {
        json = Kiln::JSONObject::Parse(std::string_view(reinterpret_cast<const char*>(data), size));
    } catch (const Kiln::FormatError&) {
        return 0;
    }
    const auto& saves = game.save.saveLoad;
    const auto record = std::dynamic_pointer_cast<PlayerData>(saves.JSONToBaseData(json));
    const std::string written = Write(saves, *record).Print();
    const auto again = saves.JSONToBaseData(Kiln::JSONObject::Parse(written));
    if (Write(saves, *again).Print() != written) std::abort();

    PlayerData::CloudSaveOffsetAdjuster(-Kiln::ticksPerDay, *record);
    PlayerData::ClampTimersWithUTCSwitch(*record, game.settings);
    return 0;
}
