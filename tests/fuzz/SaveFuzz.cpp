#include "Kiln/base/Log.h"
#include "Kiln/engine/ManualTime.h"
#include "Tillwick.Game/save/LateGameSave.h"
#include "Tillwick.Game/save/PlayerData.h"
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

} // namespace

// Any JSON must load as a save. Writing and loading it repeatedly may change it only a few times: the last
// digit of a large number, and goals after a gap in the slot numbers, lost one by one. For libFuzzer.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    static auto& game = *new Game;
    const auto& saves = game.save.saveLoad;
    Kiln::Json json;
    try {
        json = Kiln::Json::ParseSave(std::string_view(reinterpret_cast<const char*>(data), size));
    } catch (const Kiln::FormatError&) {
        return 0;
    }
    const auto player = std::dynamic_pointer_cast<PlayerData>(saves.JSONToBaseData(json));
    std::string before;
    for (int i = 0; json.PrintSave() != before; ++i) {
        if (i == 100) std::abort();
        before = json.PrintSave();
        json = saves.BaseDataToJSON(*saves.JSONToBaseData(json));
    }
    PlayerData::CloudSaveOffsetAdjuster(-Kiln::ticksPerDay, *player);
    PlayerData::ClampTimersWithUTCSwitch(*player, game.settings);
    return 0;
}
