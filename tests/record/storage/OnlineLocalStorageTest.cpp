#include "record/storage/OnlineLocalStorage.h"

#include <filesystem>

#include "engine/io/FileUtils.h"
#include "support/FilesTest.h"

namespace Orvanta {
namespace {

class OnlineLocalStorageTest : public FilesTest {
protected:
    static bool exists(const std::string& name) { return FileUtils::instance().fileExists(name); }

    OnlineLocalStorage storage;
};

TEST_F(OnlineLocalStorageTest, keepsTheSettingsOfEachAccount) {
    storage.LoadStorage("ann_1");
    EXPECT_EQ(storage.GetInt("music_on", 1), 1);
    storage.SetValue("music_on", 0, false);
    storage.SetValueT<std::string>("last_faking_stage", "s1", true);

    storage.LoadStorage("ann_2");
    EXPECT_EQ(storage.GetInt("music_on", 1), 1);
    EXPECT_EQ(storage.GetString("last_faking_stage", "none"), "none");

    OnlineLocalStorage restarted;
    restarted.LoadStorage("ann_1");
    EXPECT_EQ(restarted.GetInt("music_on", 1), 0);
    EXPECT_EQ(restarted.GetString("last_faking_stage", ""), "s1");
}

TEST_F(OnlineLocalStorageTest, writesOnlyWhatHasChanged) {
    storage.LoadStorage("ann_1");
    storage.Flush();
    EXPECT_FALSE(exists("ann_1"));
    storage.SetValue("sound_on", 1, true);
    EXPECT_TRUE(exists("ann_1"));

    FileUtils::instance().removeFile("ann_1");
    storage.SetValue("sound_on", 1, true);
    EXPECT_FALSE(exists("ann_1"));
}

TEST_F(OnlineLocalStorageTest, settingsWithoutAnAccountAreNotWritten) {
    storage.SetValue("sound_on", 0, true);
    EXPECT_TRUE(std::filesystem::is_empty(writablePath()));
}

TEST_F(OnlineLocalStorageTest, accountNamesLeadToNoOtherFolder) {
    storage.LoadStorage("../ann_1");
    storage.SetValue("sound_on", 0, true);
    EXPECT_TRUE(exists(".._ann_1"));
    OnlineLocalStorage restarted;
    restarted.LoadStorage("../ann_1");
    EXPECT_EQ(restarted.GetInt("sound_on", 1), 0);
}

}  // namespace
}  // namespace Orvanta
