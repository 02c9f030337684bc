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

// Reads the save and writes it again, without the goals: of these only slots in a row are kept.
Kiln::JSONObject Resave(const SaveLoad& saves, const Kiln::JSONObject& json) {
    auto written = saves.BaseDataToJSON(*saves.JSONToBaseData(json));
    written.RemoveField("PlayerGoalStates");
    return written;
}

} // namespace

// Any JSON is a save: it gives a record, and what is written of that stays the same from then on. Only farms
// that were seen and never entered get their times with the second save. For libFuzzer.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    static auto& game = *new Game;
    const auto& saves = game.save.saveLoad;
    Kiln::JSONObject json;
    try {
        json = Kiln::JSONObject::Parse(std::string_view(reinterpret_cast<const char*>(data), size));
    } catch (const Kiln::FormatError&) {
        return 0;
    }
    const auto settled = Resave(saves, Resave(saves, json));
    if (Resave(saves, settled).Print() != settled.Print()) std::abort();

    const auto player = std::dynamic_pointer_cast<PlayerData>(saves.JSONToBaseData(json));
    PlayerData::CloudSaveOffsetAdjuster(-Kiln::ticksPerDay, *player);
    PlayerData::ClampTimersWithUTCSwitch(*player, game.settings);
    return 0;
}
