/*
 * Drives pictures from files through Image, TextureCache, SpriteFrameCache and Sprite. The tests
 * write their own small pictures first, then load them directly, by way of the caches or as
 * sprites. Answers to asynchronous loads and the removal of unused textures take effect in a later
 * turn, so these tests look once before step() and once after it.
 */
#include "engine/io/FileUtils.h"
#include "engine/render/Image.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteFrameCache.h"
#include "engine/render/TextureCache.h"
#include "engine/scene/Scene.h"
#include "support/EngineTest.h"

using namespace engine;

namespace {

class PictureLoadTest : public EngineTest {
protected:
    // Fills all four channels with 200, so the picture is partly transparent too. A failed ASSERT
    // leaves just this helper, and the test that called it goes on.
    void putPicture(const std::string& name, int width, int height) {
        Image* image = Image::create();
        image->setPixels(width, height, std::vector<unsigned char>(std::size_t(4 * width * height), 200));
        ASSERT_TRUE(image->saveToFile(name));
    }
};

TEST_F(PictureLoadTest, EveryAsynchronousLoadIsAnsweredOnceInALaterTurn) {
    putPicture("a.png", 8, 4);
    putPicture("b.jpg", 16, 16);
    FileUtils::instance().writeFile("broken.png", "\x89PNG but nothing else");
    TextureCache& cache = TextureCache::instance();
    // With b.jpg in the cache already, its asynchronous request could be answered at once; it must
    // still wait for its turn.
    cache.addImage("b.jpg");

    std::string answers;
    const std::vector<std::string> files{"a.png", "missing.png", "a.png",
                                         "b.jpg", "broken.png",  "missing.png"};
    for (const std::string& file : files)
        cache.addImageAsync(
            file, [&answers, file](Texture* texture) { answers += file + (texture ? "+ " : "- "); });
    // No callback may run inside addImageAsync. The answers then come in the order of the
    // requests, one for each, also for files asked for twice, missing or undecodable.
    EXPECT_EQ(answers, "");
    step(2);
    EXPECT_EQ(answers, "a.png+ missing.png- a.png+ b.jpg+ broken.png- missing.png- ");
}

TEST_F(PictureLoadTest, UnusedTexturesGoAtTheEndOfTheFrame) {
    for (const char* name : {"used.png", "unused.png", "ahead.png"}) putPicture(name, 4, 4);
    Scene* scene = runScene();
    scene->addChild(Sprite::create("used.png"));
    TextureCache& cache = TextureCache::instance();
    cache.addImage("unused.png");
    // Loads ahead without a callback, so no sprite or test code holds this texture.
    cache.addImageAsync("ahead.png", nullptr);
    step();

    const auto kept = [&] {
        std::string names;
        for (const char* name : {"used.png", "unused.png", "ahead.png"})
            if (cache.get(name)) names += name[0];
        return names;
    };
    cache.removeUnused();
    // The call itself drops nothing; names holds the first letters of used, unused and ahead.
    // After the step unused.png is gone, but ahead.png outlives this first clearing and goes with
    // the second.
    EXPECT_EQ(kept(), "uua");
    step();
    EXPECT_EQ(kept(), "ua");
    cache.removeUnused();
    step();
    EXPECT_EQ(kept(), "u");
}

TEST_F(PictureLoadTest, SheetsNameTheirFrames) {
    FileUtils::instance().createDirectory("sheets");
    putPicture("sheets/town.png", 64, 32);
    // The picture is named relative to the sheet's own directory, so town.png is found in sheets.
    // The last two numbers of a frame are its width and height, here 20 and 30.
    FileUtils::instance().writeFile(
        "sheets/town.plist",
        "<plist><dict><key>picture</key><string>town.png</string><key>frames</key>"
        "<dict><key>door.png</key><string>10,2,20,30</string></dict></dict></plist>");
    SpriteFrameCache& frames = SpriteFrameCache::instance();
    ASSERT_TRUE(frames.addSheet("sheets/town.plist"));
    EXPECT_FALSE(frames.addSheet("missing.plist"));
    Sprite* door = Sprite::createWithFrameName("door.png");
    ASSERT_TRUE(door);
    EXPECT_EQ(door->getContentSize(), Size(20, 30));

    frames.removeSheet("sheets/town.plist");
    EXPECT_FALSE(frames.hasFrame("door.png"));
    EXPECT_FALSE(Sprite::createWithFrameName("door.png"));
    // The sprite holds its frame itself, so removing the sheet affects lookups by name but not
    // sprites already made.
    EXPECT_TRUE(door->getFrame());
}

TEST_F(PictureLoadTest, ASpriteTakesTheSizeOfANewPictureAndKeepsItWithoutOne) {
    putPicture("wide.png", 30, 10);
    Sprite* sprite = Sprite::create();
    EXPECT_EQ(sprite->getContentSize(), Size());
    EXPECT_TRUE(sprite->setPicture("wide.png"));
    EXPECT_EQ(sprite->getContentSize(), Size(30, 10));
    // A failed change takes the old frame away but leaves the size at 30 x 10. Creating a sprite
    // from a missing file gives null instead.
    EXPECT_FALSE(sprite->setPicture("missing.png"));
    EXPECT_FALSE(sprite->getFrame());
    EXPECT_EQ(sprite->getContentSize(), Size(30, 10));
    EXPECT_FALSE(Sprite::create("missing.png"));
}

TEST_F(PictureLoadTest, ImagesSurviveTheirFiles) {
    Image* image = Image::create();
    image->setPixels(2, 1, {10, 20, 30, 40, 250, 0, 0, 255});
    for (const char* name : {"x.png", "x.jpg", "x.JPG"}) {
        ASSERT_TRUE(image->saveToFile(name)) << name;
        Image* read = Image::create();
        ASSERT_TRUE(read->decode(FileUtils::instance().readFile(name))) << name;
        EXPECT_EQ(read->getWidth(), 2);
        // Index 3 is the alpha of the first pixel. PNG keeps its 40, while JPEG stores no alpha
        // and reads back as opaque 255. The ending is matched without regard to case, as x.JPG
        // shows.
        EXPECT_EQ(read->getPixels()[3], name == std::string("x.png") ? 40 : 255) << name;
    }
    EXPECT_FALSE(image->saveToFile("x.txt"));
    for (const std::string bad : {"", "text", "\x89PNG\r\n\x1a\n", "\xff\xd8\xff"})
        EXPECT_FALSE(image->decode(bad));

    // A picture 5000 wide can be written, but decode() refuses to read it back.
    image->setPixels(5000, 1, {});
    ASSERT_TRUE(image->saveToFile("long.png"));
    EXPECT_FALSE(Image::create()->decode(FileUtils::instance().readFile("long.png")));
}

}  // namespace
