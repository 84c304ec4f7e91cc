/*
 * Sets up what the armature tests share: a 20 by 10 picture, the "Figure" file that uses it, and
 * helpers to put a figure on stage and record what it reports.
 */
#include "ArmatureTest.h"

#include "engine/io/FileUtils.h"
#include "engine/render/Image.h"
#include "engine/render/SpriteFrame.h"
#include "engine/render/SpriteFrameCache.h"
#include "engine/scene/Scene.h"

using namespace engine;

namespace {

// Tests in several files rely on these numbers, such as the event frames 4 and 8 and the x from
// 100 to 200.
constexpr const char* kFigure = R"(<armatures>
  <armature name="Figure">
    <bone name="MAINBone"/>
    <bone name="BODY" parent="MAINBone" y="40" z="2"><skin src="box.png"/><skin src="box.png"/></bone>
    <bone name="HAND" parent="BODY" x="10" z="1"><skin src="box.png" x="5"/></bone>
    <move name="Idle" frames="30" loop="1"><event at="0" name="breathe"/></move>
    <move name="Hit" frames="10">
      <track bone="MAINBone"><key at="0" x="100"/><key at="10" x="200"/></track>
      <track bone="BODY">
        <key at="0" rgba="255,255,255,100"/><key at="5" show="1" rot="90" z="3"/>
      </track>
      <event at="4" name="strike"/><event at="8" name="end"/>
    </move>
  </armature>
</armatures>)";

}  // namespace

void ArmatureTest::SetUp() {
    EngineTest::SetUp();
    Image picture;
    picture.setPixels(20, 10, std::vector<unsigned char>(20 * 10 * 4, 255));
    // The skins find "box.png" by this name in the frame cache; no such file is written.
    SpriteFrameCache::instance().addFrame(SpriteFrame::create(Texture::create(picture), Rect(0, 0, 20, 10)),
                                          "box.png");
    load("Figure.csb", kFigure);
}

// The result of addFile() is dropped, so a test that expects a file to fail has to call addFile()
// itself.
void ArmatureTest::load(const std::string& file, const std::string& content) {
    FileUtils::instance().writeFile(file, content);
    ArmatureDataManager::instance().addFile(file);
}

Armature* ArmatureTest::addFigure() {
    // Uses the scene that is already running, so that a second figure does not replace it.
    Scene* scene = director().runningScene() ? director().runningScene() : runScene();
    Armature* figure = Armature::create("Figure");
    scene->addChild(figure);
    return figure;
}

void ArmatureTest::listen(Armature& figure) {
    figure.getAnimation()->setMovementHandler(
        [this](Armature* armature, Type type, const std::string& movement) {
            // A finished "Hit" gives "Hit1", a round of a loop "Idle2+".
            events.push_back(movement + std::to_string(static_cast<int>(type)) +
                             (armature->getAnimation()->isPlaying() ? "+" : ""));
        });
    figure.getAnimation()->setFrameHandler(
        [this](Armature*, const std::string& event) { events.push_back(event); });
}
