/*
 * Damages a late save with absurd values, loads it into a running game and plays for a moment. The
 * save is cut into pieces once, and each input changes its own copy, joins it and stores it as the
 * save that the main scene then loads. The game is shared by all inputs of the process, so loading
 * the scene is what brings in the new save. A crash or a failed write counts as a finding.
 */
#include "Kiln/base/Log.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/save/LateGameSave.h"

#include <cctype>
#include <cstdint>

using namespace Quorvel::Tillwick;

namespace {

// Each entry is a complete JSON value, so the save stays readable whichever one is put in. Quoted
// and bare forms are mixed, so a number may also turn up where the game expects text, and the
// other way round.
constexpr const char* absurdValues[] = {"0",
                                        "-1",
                                        "0.0000001",
                                        "1e30",
                                        "1e999",
                                        "-1e999",
                                        "2147483647",
                                        "-2147483648",
                                        "9223372036854775807",
                                        "-9223372036854775808",
                                        "\"0\"",
                                        "\"-1\"",
                                        "\"1E+30\"",
                                        "\"NaN\"",
                                        "\"-Infinity\"",
                                        "\"9E+9223372036854775807\"",
                                        "\"1E-9223372036854775807\"",
                                        "\"2147483647\"",
                                        "\"-2147483648\"",
                                        "\"9223372036854775807\"",
                                        "\"-9223372036854775808\"",
                                        "\"31/12/9999 23:59:59\"",
                                        "true",
                                        "{}"};

// Cuts a save's JSON text around its plain values, so that every second piece is a value.
std::vector<std::string> CutAtValues(std::string_view json) {
    // {"a":1,"b":"x"} becomes five pieces: {"a": then 1 then ,"b": then "x" then }. The values sit
    // at the odd indexes 1 and 3, and half the size, rounded down, is their number.
    std::vector<std::string> pieces(1);
    for (std::size_t at = 0; at < json.size();) {
        const std::size_t start = at;
        if (json[at] == '"') {
            // A backslash skips the character after it, so an escaped quote does not end the
            // string. The loop has no check for the end of the text and needs valid JSON.
            while (json[++at] != '"')
                at += json[at] == '\\';
            ++at;
        } else {
            while (at < json.size() && (std::isalnum(json[at]) || json[at] == '-' || json[at] == '.'))
                ++at;
        }
        // A string right before a colon is a key and stays with the text around it. This needs a
        // printer that puts no space between the two.
        const bool isValue = at > start && json[at] != ':';
        if (isValue) pieces.emplace_back();
        // Brackets, commas and colons match neither branch above, so they are taken one character
        // at a time. Without this the loop would stand still on them.
        at = std::max(at, start + 1);
        pieces.back() += json.substr(start, at - start);
        if (isValue) pieces.emplace_back();
    }
    return pieces;
}

// Plays a little: collects, plants, and stays away for eight hours.
void PlayFarm(RunningGame& game) {
    game.Wait(1);
    for (const auto& plot : game.Get<FarmPlots>()) {
        plot->CollectCrop();
        game.Get<Purchases>().BuyProductionStack(*plot);
    }
    game.phone.engine.SetPaused(true);
    // The clock jumps while the game is paused, so the farm meets the whole absence at once when
    // it resumes, not frame by frame.
    game.time.Advance(28800);
    game.phone.engine.SetPaused(false);
    game.Wait(1);
}

} // namespace

// Every three bytes of the input replace one value of a late save by an absurd one. The farm must stay
// playable. For libFuzzer.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    static const Kiln::LogSink quiet([](const Kiln::LogEntry&) {});
    // Built once, because starting a game for each input would be slow, and never deleted, so
    // nothing is torn down at exit.
    static auto& game = *new RunningGame();
    static const auto pieces = CutAtValues(Kiln::Json::ParseSave(lateGameSave).PrintSave());
    auto save = pieces;
    for (std::size_t i = 0; i + 2 < size; i += 3) {
        // Two bytes form a number up to 65535, wrapped to the count of values: bytes 1 and 2 give
        // 258, which in a save of 100 values picks value 58, at index 117. One or two bytes left
        // over at the end are ignored, and a later triple may overwrite an earlier one.
        const std::size_t value = (data[i] * 256U + data[i + 1]) % (pieces.size() / 2);
        save[2 * value + 1] = absurdValues[data[i + 2] % std::size(absurdValues)];
    }
    auto& saves = game.Get<ISaveLoad>();
    saves.SetSuppressPlayerWrites(true);
    std::string json;
    for (const auto& piece : save)
        json += piece;
    if (!saves.SaveRawJson(json, "fuzz")) std::abort();
    game.phone.engine.scenes.Load("Main");
    PlayFarm(game);
    return 0;
}
