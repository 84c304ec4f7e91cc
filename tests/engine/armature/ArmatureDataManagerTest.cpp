/*
 * Loads armature files into the shared ArmatureDataManager, singly or in batches, and checks which
 * data answers for a name, what goes away with a file and how the text is read. The tests write
 * small files with load() or FileUtils and mostly tell them apart by the number of bones. The
 * fixture has already loaded "Figure.csb" when a test starts.
 */
#include "engine/armature/ArmatureDataManager.h"

#include "ArmatureTest.h"
#include "engine/armature/ArmatureData.h"
#include "engine/armature/ArmatureFile.h"
#include "engine/base/Log.h"
#include "engine/io/AsyncLoader.h"
#include "engine/io/FileUtils.h"
#include "engine/render/Image.h"
#include "engine/render/SpriteFrameCache.h"
#include "engine/render/TextureCache.h"

using namespace engine;

class ArmatureDataManagerTest : public ArmatureTest {
protected:
    static ArmatureDataManager& manager() { return ArmatureDataManager::instance(); }
    // Gives 0 both for an unknown name and for an armature without bones.
    static std::size_t bonesOf(const std::string& name) {
        const auto data = manager().getData(name);
        return data ? data->bones.size() : 0;
    }
};

TEST_F(ArmatureDataManagerTest, TheLastLoadedFileAnswersForAName) {
    load("one.csb", R"(<armatures><armature name="Map"><bone name="a"/></armature></armatures>)");
    load("two.ExportJson",
         R"(<armatures><armature name="Map"><bone name="a"/><bone name="b"/></armature></armatures>)");
    EXPECT_EQ(bonesOf("Map"), 2u);
    // Adding a loaded file again moves it back to the front, so its single bone answers once more.
    // The full path must count as the same file: the short name removes it below.
    EXPECT_TRUE(manager().addFile(FileUtils::instance().fullPath("one.csb")));
    EXPECT_EQ(bonesOf("Map"), 1u);
    manager().removeFile("one.csb");
    EXPECT_EQ(bonesOf("Map"), 2u);
    EXPECT_FALSE(manager().isLoaded("one.csb"));
    // Removing a file that is already gone must do no harm.
    manager().removeFile("one.csb");
    manager().removeFile("two.ExportJson");
    EXPECT_EQ(bonesOf("Map"), 0u);
    EXPECT_EQ(Armature::create("Map"), nullptr);
}

// The figure keeps the data it was created with and plays on to frame 5, while the name can no
// longer create a new one.
TEST_F(ArmatureDataManagerTest, APlayingArmatureOutlivesItsFile) {
    Armature* figure = addFigure();
    figure->getAnimation()->play("Hit");
    manager().removeFile("Figure.csb");
    step(5);
    EXPECT_EQ(figure->getAnimation()->getCurrentFrame(), 5);
    EXPECT_EQ(Armature::create("Figure"), nullptr);
}

TEST_F(ArmatureDataManagerTest, BrokenFilesAddNothing) {
    for (const char* content : {"", "<armatures", "<layout/>", "no xml"}) {
        FileUtils::instance().writeFile("broken.csb", content);
        EXPECT_FALSE(manager().addFile("broken.csb")) << content;
        EXPECT_FALSE(manager().isLoaded("broken.csb")) << content;
    }
    // Each fault is mended instead of failing the file: a parent must stand before its child, so
    // "later" is dropped; zero frames become one; a track for an absent bone and one without keys
    // both vanish.
    load("odd.csb", R"(<armatures><armature name="Odd">
        <bone name="a" parent="later" x="none"/><bone name="later"/>
        <move name="m" frames="0"><track bone="absent"><key/></track><track bone="a"/></move>
      </armature></armatures>)");
    const auto odd = manager().getData("Odd");
    ASSERT_TRUE(odd);
    EXPECT_EQ(odd->bones[0].parent, "");
    EXPECT_EQ(odd->movements[0].frames, 1);
    EXPECT_TRUE(odd->movements[0].tracks.empty());
}

// Repeated, missing and broken files must count as well, or the total of 4 would never be reached
// and whoever waits for it would hang.
TEST_F(ArmatureDataManagerTest, EachFileOfABatchCompletesOnceInALaterTurn) {
    runScene();
    FileUtils::instance().writeFile("broken.csb", "<armatures");
    std::vector<std::pair<int, int>> progress;
    const auto loadAll = [&] {
        progress.clear();
        manager().addFilesAsync({"Figure.csb", "Figure.csb", "missing.csb", "broken.csb"},
                                [&](int finished, int total) { progress.emplace_back(finished, total); });
        // Even files that are already loaded may not report inside the call itself.
        EXPECT_TRUE(progress.empty());
        // Waiting ends the background work, and a turn lets its results arrive. A few rounds leave
        // room for work that starts only after an earlier part.
        for (int i = 0; i < 3; ++i) {
            AsyncLoader::instance().waitUntilIdle();
            step();
        }
    };
    const std::vector<std::pair<int, int>> expected{{1, 4}, {2, 4}, {3, 4}, {4, 4}};
    loadAll();
    EXPECT_EQ(progress, expected);
    // The first run found "Figure.csb" loaded by the fixture; after this, the second has to read
    // it. Both must report the same progress.
    manager().clear();
    loadAll();
    EXPECT_EQ(progress, expected);
    EXPECT_TRUE(manager().isLoaded("Figure.csb"));
}

TEST_F(ArmatureDataManagerTest, AnArmatureLoadedAheadHasItsPictures) {
    runScene();
    Image picture;
    picture.setPixels(4, 4, std::vector<unsigned char>(64, 255));
    picture.saveToFile("dot.png");
    FileUtils::instance().writeFile("ahead.csb", R"(<armatures><armature name="Ahead">
        <bone name="a"><skin src="dot.png"/></bone></armature></armatures>)");
    // A file that is there already may have lost its pictures.
    for (int time = 0; time < 2; ++time) {
        TextureCache::instance().clear();
        bool isDone = false;
        manager().addFilesAsync({"ahead.csb"}, [&](int, int) {
            isDone = true;
            // Checked inside the callback, since the picture must be there by the time the file is
            // reported, not some turns later.
            EXPECT_TRUE(TextureCache::instance().get("dot.png"));
        });
        step(3);
        EXPECT_TRUE(isDone);
    }
}

// The second "hero.csb" goes to the writable path, which is searched before the package. Adding it
// under the same name has to read the new file and not keep the data already loaded: two bones
// instead of one.
TEST_F(ArmatureDataManagerTest, ANewFileTakesThePlaceOfThePackagesOne) {
    FileUtils& files = FileUtils::instance();
    files.setPackagePath(writablePath() + "package");
    files.createDirectory("package");
    files.writeFile("package/hero.csb",
                    R"(<armatures><armature name="Hero"><bone name="a"/></armature></armatures>)");
    EXPECT_TRUE(manager().addFile("hero.csb"));
    EXPECT_EQ(bonesOf("Hero"), 1u);
    load("hero.csb",
         R"(<armatures><armature name="Hero"><bone name="a"/><bone name="b"/></armature></armatures>)");
    EXPECT_EQ(bonesOf("Hero"), 2u);
}

// Both files name the same sheet, so its frames must survive the first removal and go with the
// second.
TEST_F(ArmatureDataManagerTest, SheetsGoWithTheLastFileThatNamesThem) {
    Image picture;
    picture.setPixels(4, 4, std::vector<unsigned char>(64, 255));
    picture.saveToFile("sheet.png");
    FileUtils::instance().writeValueMap(
        "sheet.plist", {{"picture", "sheet.png"}, {"frames", ValueMap{{"dot.png", "0,0,2,2"}}}});
    const std::string content = R"(<armatures><sheet list="sheet.plist" picture="sheet.png"/></armatures>)";
    SpriteFrameCache& frames = SpriteFrameCache::instance();
    load("one.csb", content);
    load("two.csb", content);
    manager().removeFile("one.csb");
    EXPECT_TRUE(frames.hasFrame("dot.png"));
    manager().removeFile("two.csb");
    EXPECT_FALSE(frames.hasFrame("dot.png"));

    load("one.csb", content);
    // A sheet that was also added directly stays when the file that named it goes.
    frames.addSheet("sheet.plist");
    manager().removeFile("one.csb");
    EXPECT_TRUE(frames.hasFrame("dot.png"));
}

// 1e30 fits no whole number, so the reader has to check the range before converting and name the
// attribute in the log.
TEST_F(ArmatureDataManagerTest, AFrameBeyondAllNumbersIsNamed) {
    FileUtils::instance().writeFile("far.csb", R"(<armatures><armature name="Far"><bone name="b"/>
        <move name="m"><track bone="b"><key at="1e30"/></track></move></armature></armatures>)");
    std::string lines;
    setLogListener([&lines](const std::string& line) { lines += line; });
    readArmatureFile("far.csb");
    // The listener writes to a local string and must be taken off before that goes out of scope.
    setLogListener(nullptr);
    EXPECT_NE(lines.find("out of range: at"), std::string::npos);
}

// "Own" includes "Build" and changes parts of it. Its skins fill the {} of the included pictures,
// its "arm" sets y but keeps the parent and x 5 and loses the picture, and its "Duck" replaces the
// included one, which leaves two movements.
TEST_F(ArmatureDataManagerTest, AFigureTakesOverABuildAndMovesByPoses) {
    load("build.csb", R"(<armatures><armature name="Build" skins="plain">
        <bone name="hip" y="50"><skin src="{}/hip.png"/></bone>
        <bone name="arm" parent="hip" x="5"><skin src="{}/arm.png"/></bone>
        <stance name="low" hip="0,0,-20"/>
        <move name="Idle" frames="5"/><move name="Duck" frames="5"/></armature></armatures>)");
    load("figure.csb", R"(<armatures><armature name="Own" skins="red"><include file="build.csb"/>
        <bone name="arm" y="7"/>
        <move name="Duck" frames="20"><pose at="0" like="low"/><pose at="10" arm="0,4,0"/>
        <pose at="20" like="low"/></move></armature></armatures>)");
    const ArmatureData& own = *manager().getData("Own");
    ASSERT_EQ(own.bones.size(), 2u);
    EXPECT_EQ(own.bones[0].displays.at(0).pictureName, "red/hip.png");
    EXPECT_TRUE(own.bones[1].displays.empty());
    EXPECT_EQ(own.movements.size(), 2u);

    Armature* figure = Armature::create("Own");
    figure->getAnimation()->play("Duck");
    // The stance lowers the hip from 50 to 30, and the arm's 7 makes 37. The pose at 10 does not
    // name the hip, so it stays low from 0 to 20. The arm is moved by 4 at frame 10 and by nothing
    // at 20, so x is 5, then 9, and halfway back 7.
    for (const auto& [frame, x] : {std::pair(0, 5.0f), {10, 9.0f}, {15, 7.0f}}) {
        figure->getAnimation()->gotoAndPause(frame);
        EXPECT_EQ(figure->getBone("arm")->getArmaturePosition(), Vec2(x, 37)) << frame;
    }
}

// The reader has to stop at the second visit instead of following the include forever, and bone
// "a" may not appear twice.
TEST_F(ArmatureDataManagerTest, AFileThatIncludesItselfStillLoads) {
    load(
        "loop.csb",
        R"(<armatures><armature name="Loop"><include file="loop.csb"/><bone name="a"/></armature></armatures>)");
    EXPECT_EQ(bonesOf("Loop"), 1u);
}
