/*
 * Opens each picture, sound and font of the package with the engine's own readers and logs those
 * that fail. kMedia pairs a file pattern with its reader; the badge count has an entry of its own,
 * as its number must agree with the pictures beside it.
 */
#include <cstdlib>

#include "engine/audio/OpenAlBackend.h"
#include "engine/base/Log.h"
#include "engine/io/FileUtils.h"
#include "engine/render/Image.h"
#include "engine/text/Label.h"
#include "testing/package/PackageCheck.h"

using namespace engine;

namespace {

void readPicture(const std::string& file) {
    if (!Image::create()->decode(FileUtils::instance().readFile(file))) log("no readable picture");
}

void readSound(const std::string& file) {
    // The 0 keeps a driver that the environment already names. The variable must be set before the
    // device opens in the next line, which happens once, at the first sound.
    setenv("ALSOFT_DRIVERS", "null", 0);  // needs no sound card
    static const std::unique_ptr<OpenAlBackend> device = OpenAlBackend::open();
    if (!device->play(1, FileUtils::instance().fullPath(file), false, 0)) log("no readable sound");
    device->stop(1);
}

void readFont(const std::string& file) {
    if (!Label::createWithTTF("A", file, 20)) log("no readable font");
}

void readBadgeCount(const std::string& file) {
    const int count = Value(FileUtils::instance().readFile(file)).asInt();
    if (count < 1) log("no number of badges");
    // Badges count from 1: a count of 3 asks for bangpaitubiao1.png to bangpaitubiao3.png.
    for (int number = 1; number <= count; ++number) {
        const std::string badge = "UI/GuildUI/icons/bangpaitubiao" + std::to_string(number) + ".png";
        if (!FileUtils::instance().fileExists(badge)) log("no picture " + badge);
    }
}

const PackageCheck kMedia[] = {
    {"UI/GuildUI/icons/0.config", readBadgeCount},
    {"*.png", readPicture},
    {"*.jpg", readPicture},
    {"*.ogg", readSound},
    {"*.mp3", readSound},
    {"*.ttf", readFont},
    {"*.ttc", readFont},
    {"*.fnt", [](const std::string& file) { Label::createWithBMFont(file, "0"); }},
};

}  // namespace
