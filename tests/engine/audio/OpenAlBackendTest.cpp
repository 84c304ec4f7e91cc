#include "engine/audio/OpenAlBackend.h"
#include "support/SourceFolder.h"

#include <gtest/gtest.h>

#include <chrono>
#include <cstdlib>

using namespace engine;

namespace {

const std::string kSounds = sourceFolder() + "/package/wav_sound/";

// Lets real time pass until the sound has ended, two seconds at most.
bool endsBy(OpenAlBackend& device, int id) {
    for (int i = 0; i < 200; ++i) {
        for (const int ended : device.takeEnded(0))
            if (ended == id) return true;
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    return false;
}

TEST(OpenAlBackend, PlaysBothFormatsToTheirEndAndHoldsWhatIsPaused) {
    setenv("ALSOFT_DRIVERS", "null", 1);  // keeps time without a sound card
    const std::unique_ptr<OpenAlBackend> device = OpenAlBackend::open();
    ASSERT_TRUE(device);
    EXPECT_FALSE(device->play(1, sourceFolder() + "/package/pictures.txt", false, 1));
    ASSERT_TRUE(device->play(2, kSounds + "uiEffect/click.ogg", false, 1));
    ASSERT_TRUE(device->play(3, kSounds + "uiEffect/click.ogg", false, 1));
    ASSERT_TRUE(device->play(4, kSounds + "background/town.mp3", true, 0.5f));
    device->pause(3);
    EXPECT_TRUE(endsBy(*device, 2));
    std::this_thread::sleep_for(std::chrono::milliseconds(200));
    EXPECT_TRUE(device->takeEnded(0).empty());
    device->resume(3);
    EXPECT_TRUE(endsBy(*device, 3));
    device->stop(4);
}

TEST(OpenAlBackend, PlaysMoreSoundsAtOnceThanADeviceUsuallyDoes) {
    setenv("ALSOFT_DRIVERS", "null", 1);
    const std::unique_ptr<OpenAlBackend> device = OpenAlBackend::open();
    ASSERT_TRUE(device);
    for (int id = 1; id <= 300; ++id)
        ASSERT_TRUE(device->play(id, kSounds + "uiEffect/click.ogg", true, 0.1f)) << id;
}

}  // namespace
