#include "engine/audio/OpenAlBackend.h"
#include "support/SourceFolder.h"

#include <gtest/gtest.h>

#include <chrono>
#include <cstdlib>

using namespace engine;

namespace {

const std::string kSounds = sourceFolder() + "/package/wav_sound/";

// This driver keeps time without a sound card. The library reads the choice once, whichever test opens it
// first.
[[maybe_unused]] const int kDriverChosen = setenv("ALSOFT_DRIVERS", "null", 1);

// Lets real time pass until the sound has ended, a minute at most.
bool endsBy(OpenAlBackend& device, int id) {
    for (int i = 0; i < 6000; ++i) {
        for (const int ended : device.takeEnded(0))
            if (ended == id) return true;
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    return false;
}

TEST(OpenAlBackend, PlaysBothFormatsToTheirEndAndHoldsWhatIsPaused) {
    const std::unique_ptr<OpenAlBackend> device = OpenAlBackend::open();
    ASSERT_TRUE(device);
    EXPECT_FALSE(device->play(1, sourceFolder() + "/package/pictures.txt", false, 1));
    ASSERT_TRUE(device->play(2, kSounds + "uiEffect/click.ogg", false, 1));
    EXPECT_TRUE(endsBy(*device, 2));

    // Long enough that no busy machine lets it end before it is paused.
    ASSERT_TRUE(device->play(3, kSounds + "background/town.mp3", false, 1));
    device->pause(3);
    ASSERT_TRUE(device->play(4, kSounds + "background/town.mp3", false, 0.5f));
    ASSERT_TRUE(device->play(5, kSounds + "uiEffect/click.ogg", true, 1));
    EXPECT_TRUE(endsBy(*device, 4));
    std::this_thread::sleep_for(std::chrono::milliseconds(200));
    EXPECT_TRUE(device->takeEnded(0).empty());
    device->resume(3);
    EXPECT_TRUE(endsBy(*device, 3));
    device->stop(5);
}

TEST(OpenAlBackend, PlaysMoreSoundsAtOnceThanADeviceUsuallyDoes) {
    const std::unique_ptr<OpenAlBackend> device = OpenAlBackend::open();
    ASSERT_TRUE(device);
    for (int id = 1; id <= 300; ++id)
        ASSERT_TRUE(device->play(id, kSounds + "uiEffect/click.ogg", true, 0.1f)) << id;
}

}  // namespace
