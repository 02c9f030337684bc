/*
 * Times the writing and reading of a save in which the player owns everything. LateGame loads a
 * stored save through the game's services and fills it from the tables. Writing then turns the
 * record into JSON text and encrypts it, while reading decrypts such a text and builds a new
 * record from it.
 */
#include "Kiln/base/Log.h"
#include "Kiln/base/Settings.h"
#include "Kiln/base/TemporaryFolder.h"
#include "Kiln/engine/ManualTime.h"
#include "Tillwick.Game/boot/StartGame.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/save/LateGameSave.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/save/SaveServices.h"

#include <benchmark/benchmark.h>

#include <set>

namespace Quorvel::Tillwick {

namespace {

// A player who has everything in the shipped tables, on the main farm and on one event farm of each kind.
class LateGame {
public:
    LateGame() {
        SetUpGame(_folder.Path());
        // Made here and not in the member list, because SetUpGame has to run first. That is why
        // the member is optional.
        _services.emplace(Kiln::Settings(Kiln::Settings::DefaultPath()));
        record = Read(std::string(lateGameSave));
        // The cast isn't checked at run time: it relies on the stored save describing a
        // PlayerData.
        auto& player = static_cast<PlayerData&>(*record);
        for (const auto& card : player.CardDatas)
            for (int piece = 0; piece < 8; ++piece)
                card->UnlockedPieces.Add(piece);
        Fill(player, "main");
        std::set<std::string> kinds;
        for (const auto& event : *_services->events) {
            // insert reports false in second if the type is already in the set, so only the first
            // event of each type gets a farm.
            if (!kinds.insert(event->Type).second) continue;
            const auto farm = std::make_shared<EventState>(event);
            farm->HasParticipated.Set(true);
            Fill(*farm, event->Type);
            player.EventStates.Set(event->ID, farm);
        }
    }

    std::string Write() { return _services->saveLoad.BaseDataToJSON(*record).PrintSave(); }
    std::shared_ptr<BaseData> Read(const std::string& json) {
        return _services->saveLoad.JSONToBaseData(Kiln::Json::ParseSave(json));
    }
    const Encryptor& Cipher() const { return _services->encryptor; }

    std::shared_ptr<BaseData> record;

private:
    // Serves the player and an event farm alike, since both have these three collections. The
    // location picks the tables to fill them from.
    template <class Farm> void Fill(Farm& farm, const std::string& location) {
        for (const auto& [crop, _] : _services->crops.Create(location)->NameToData)
            farm.FarmState.Set(crop, std::make_shared<PlotState>());
        for (const auto& item : _services->cashUpgrades.Create(location)->levels)
            farm.CashUpgradeItems.Add(item);
        for (const auto& item : _services->seedUpgrades.Create(location)->levels)
            farm.SeedUpgradeItems.Add(item);
    }

    const Kiln::LogSink _quiet{[](const Kiln::LogEntry&) {}};
    // Declared before the services, so the folder still exists while they are destroyed.
    const Kiln::TemporaryFolder _folder;
    // Must come before the engine, whose initializer calls Source() on it.
    Kiln::ManualTime _time;
    Kiln::Engine _engine{"no folder", _time.Source()};
    std::optional<SaveServices> _services;
};

// The time that a save takes between two frames, without the disk.
void WriteLateGame(benchmark::State& state) {
    LateGame game;
    std::size_t size = 0;
    for (auto _ : state)
        size = game.Cipher().Encrypt(game.Write()).size();
    // The length of the encrypted text, reported beside the time.
    state.counters["bytes"] = static_cast<double>(size);
}
BENCHMARK(WriteLateGame)->Unit(benchmark::kMillisecond);

void ReadLateGame(benchmark::State& state) {
    LateGame game;
    // Encrypted once in advance, so each round decrypts and parses the same text.
    const std::string file = game.Cipher().Encrypt(game.Write());
    for (auto _ : state)
        benchmark::DoNotOptimize(game.Read(game.Cipher().Decrypt(file)));
}
BENCHMARK(ReadLateGame)->Unit(benchmark::kMillisecond);

} // namespace

} // namespace Quorvel::Tillwick
