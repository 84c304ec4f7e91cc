#include "engine/audio/OpenAlBackend.h"
#include "support/SourceFolder.h"

#include <AL/alext.h>
#include <dlfcn.h>
#include <gtest/gtest.h>

#include <atomic>
#include <chrono>
#include <cstdlib>

using namespace engine;

namespace {

std::atomic<bool> s_isPlugged = true;
std::atomic<int> s_devices = 0;

template <class Function>
Function* findReal(const char* name) {
    return reinterpret_cast<Function*>(dlsym(RTLD_NEXT, name));
}

}  // namespace

// These two stand before the library's own, so that a test can pull the plug.
ALCdevice* alcOpenDevice(const ALCchar* name) {
    if (!s_isPlugged) return nullptr;
    ++s_devices;
    return findReal<ALCdevice*(const ALCchar*)>("alcOpenDevice")(name);
}

void alcGetIntegerv(ALCdevice* device, ALCenum value, ALCsizei size, ALCint* result) {
    if (value == ALC_CONNECTED)
        *result = s_isPlugged;
    else
        findReal<void(ALCdevice*, ALCenum, ALCsizei, ALCint*)>("alcGetIntegerv")(device, value, size, result);
}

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

TEST(OpenAlBackend, GoesOnWithTheNextDeviceWhenItsOwnIsGone) {
    const std::unique_ptr<OpenAlBackend> backend = OpenAlBackend::open();
    const int devices = s_devices;
    ASSERT_TRUE(backend->play(1, kSounds + "background/town.mp3", true, 1));
    ASSERT_TRUE(backend->play(2, kSounds + "uiEffect/Threestar.ogg", false, 1));
    backend->pause(2);
    s_isPlugged = false;
    // Whoever comes too late to be heard doesn't wait for the next one.
    ASSERT_TRUE(backend->play(3, kSounds + "background/town.mp3", false, 1));
    EXPECT_TRUE(endsBy(*backend, 3));
    s_isPlugged = true;
    for (int i = 0; i < 1000 && s_devices == devices; ++i)
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    const auto start = std::chrono::steady_clock::now();
    backend->resume(2);
    EXPECT_TRUE(endsBy(*backend, 2));
    EXPECT_GT(std::chrono::steady_clock::now() - start, std::chrono::milliseconds(300));
    EXPECT_TRUE(backend->takeEnded(0).empty());
}

TEST(OpenAlBackend, PlaysMoreSoundsAtOnceThanADeviceUsuallyDoes) {
    const std::unique_ptr<OpenAlBackend> device = OpenAlBackend::open();
    ASSERT_TRUE(device);
    for (int id = 1; id <= 300; ++id)
        ASSERT_TRUE(device->play(id, kSounds + "uiEffect/click.ogg", true, 0.1f)) << id;
}

}  // namespace
