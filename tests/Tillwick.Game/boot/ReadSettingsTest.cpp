/*
 * Checks how ReadSettings merges two files: the first one wins where both have a key, except for
 * SigningKey, and the package supplies what is missing.
 */
#include "Kiln/base/Files.h"
#include "Kiln/base/TemporaryFolder.h"
#include "Tillwick.Game/boot/StartGame.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

TEST(ReadSettings, APackageAddsMissingSettingsAndReplacesTheSigningKey) {
    const Kiln::TemporaryFolder folder;
    const auto own = folder.Path() + "/own.conf", package = folder.Path() + "/package.conf";
    Kiln::WriteFileWhole(own, "EncryptionKey = own\nSigningKey = own\n");
    // The package doesn't exist yet, which is no error: the own values stand.
    EXPECT_EQ(ReadSettings(own, package).Text("SigningKey"), "own");

    Kiln::WriteFileWhole(package, "EncryptionKey = release\nSigningKey = release\nHelpCenterHost = help\n");
    const auto settings = ReadSettings(own, package);
    EXPECT_EQ(settings.Text("EncryptionKey"), "own"); // the player's saves are encrypted with it
    EXPECT_EQ(settings.Text("SigningKey"), "release");
    EXPECT_EQ(settings.Text("HelpCenterHost"), "help");
    // Without an own file, even the encryption key comes from the package.
    EXPECT_EQ(ReadSettings(folder.Path() + "/none", package).Text("EncryptionKey"), "release");
}

} // namespace Quorvel::Tillwick
