#pragma once

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Settings.h"
#include "Kiln/base/TemporaryFolder.h"
#include "Tillwick.Core/MessageSigner.h"
#include "Tillwick.Game/config/TSVParser.h"

#include <filesystem>
#include <fstream>
#include <string>

namespace Quorvel::Tillwick {

// A small farm in place of the shipped tables, for one test. The event farm "Island" has prices and unlocked
// crops of its own.
class FarmTables {
public:
    FarmTables() {
        Kiln::ApplicationFacts::Current().assetsPath = _folder.Path();
        Kiln::ApplicationFacts::Current().dataPath = _folder.Path();
        _settings.Set("SigningKey", _key);
        _settings.Set("EncryptionKey", _key);
        Put("milestones", "Stacks\t1\t2\n10\tprofitX2\tcutTimeX0.5");
        Put("ingredients", "Id\tUnlock\tStack\tGrowth\tProfit\tSeconds\n1\n2\t60\t50\t1.25\t20\t6");
        Put("events/Island/ingredients", "Id\tUnlock\n1\t5\n2\t7");
        Put("crops", "Name\tEconomy\tPosition\tRarity\tLocked\nCarrots\t1\t1\tcommon\n"
                     "Cows\t2\t2\trare\ttrue\nGoats\t2\t2\tcommon\tfalse");
        Put("unlockedCrops", "Name\nCarrots");
        Put("events/Island/unlockedCrops", "Name\nGoats");
        Put("plot_positions", "X\tY\tZ\n-3\t3\t0\n0\t3.5\t0");
        Put("cash_upgrades", "Id\tPrice\tBooster\n\n7\t3\tprofitX2\n8\t0\tprofitX2");
        Put("upgrades", "Id\tOne\t\tTwo\t\n\n3\t2\t\t0.5\tcutPriceX0.5\n4\t5\tprofitX2\t\t");
        Put("seedUpgrades2", "Id\tPrice\tBooster\n\n7\t20\tseedBoostX1.2");
        Put("seedUpgrades", "Id\tOne\t\tTwo\t\n\n1\t\tprofitX2\t10\tprofitX3");
    }
    ~FarmTables() { Kiln::ApplicationFacts::Current() = _factsBefore; }
    FarmTables(const FarmTables&) = delete;
    FarmTables& operator=(const FarmTables&) = delete;

    // Replaces a table. What was read before is forgotten.
    void Put(const std::string& name, const std::string& text) {
        const std::string path = _folder.Path() + "/Config/" + name + ".tsv";
        std::filesystem::create_directories(std::filesystem::path(path).parent_path());
        std::ofstream(path) << MessageSigner(_key).Sign(text);
        TSVParser::Start(_settings);
    }

private:
    const std::string _key = "0123456789abcdef0123456789abcdef";
    const Kiln::ApplicationFacts _factsBefore = Kiln::ApplicationFacts::Current();
    Kiln::TemporaryFolder _folder;
    Kiln::Settings _settings;
};

} // namespace Quorvel::Tillwick
