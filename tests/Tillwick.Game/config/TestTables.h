#pragma once

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Files.h"
#include "Kiln/base/Settings.h"
#include "Kiln/base/TemporaryFolder.h"
#include "Tillwick.Core/data/MessageSigner.h"
#include "Tillwick.Game/config/TSVParser.h"

#include <string>
#include <string_view>

namespace Quorvel::Tillwick {

// Gives a test its own tables and save folder, as long as this object exists:
//
//     TestTables tables;
//     tables.Ship("crops", "Name\tEconomy\nCorn\t1\n");
class TestTables {
public:
    TestTables() {
        auto& facts = Kiln::ApplicationFacts::Current();
        facts.assetsPath = _folder.Path() + "/assets";
        facts.dataPath = _folder.Path() + "/data";
        settings.Set("SigningKey", "a key of the tests");
        settings.Set("EncryptionKey", "32 characters for the tests only");
        TSVParser::Start(settings);
    }
    ~TestTables() { Kiln::ApplicationFacts::Current() = _before; }
    TestTables(const TestTables&) = delete;
    TestTables& operator=(const TestTables&) = delete;

    // Puts a signed table where the game looks for it. Discards all tables read before.
    void Ship(const std::string& name, std::string_view text) const {
        ShipUnsigned(name, MessageSigner(settings.Text("SigningKey")).Sign(text));
    }
    void ShipUnsigned(const std::string& name, std::string_view text) const {
        Kiln::WriteFileWhole(_folder.Path() + "/assets/Config/" + name + ".tsv", text);
        TSVParser::Start(settings);
    }

    Kiln::Settings settings;

private:
    Kiln::ApplicationFacts _before = Kiln::ApplicationFacts::Current();
    Kiln::TemporaryFolder _folder;
};

} // namespace Quorvel::Tillwick
