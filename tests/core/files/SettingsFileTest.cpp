/*
 * Saves settings to a file, then replaces the process-wide g_config map and reads the file again.
 */
#include "core/files/SettingsFile.h"

#include "engine/io/FileUtils.h"
#include "support/FilesTest.h"

using namespace Orvanta;

class SettingsFileTest : public FilesTest {
protected:
    SettingsFileTest() { g_config.clear(); }
    ~SettingsFileTest() override { g_config.clear(); }
};

TEST_F(SettingsFileTest, OutlivesTheProcess) {
    initConfigString();
    saveConfigString("name", "Li");
    saveConfigInt("level", 3);
    EXPECT_EQ(engine::FileUtils::instance().readFile("userDefault"), "level 3\nname Li\nEnd");

    // A value already in the map wins over the file's: Wu stays although the file says Li, while
    // level comes from the file.
    g_config = {{"name", "Wu"}};
    initConfigString();
    EXPECT_EQ(getConfigInt("level"), 3);
    EXPECT_EQ(getConfigString("level"), "3");
    EXPECT_EQ(getConfigString("name"), "Wu");
    EXPECT_EQ(getConfigString("none"), "");
}
