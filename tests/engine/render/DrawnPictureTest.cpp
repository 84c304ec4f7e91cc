#include <cstdlib>
#include <fstream>

#include "engine/armature/Skin.h"
#include "engine/director/Scheduler.h"
#include "engine/io/FileUtils.h"
#include "engine/platform/View.h"
#include "engine/render/ClippingNode.h"
#include "engine/render/DrawNode.h"
#include "engine/render/GLProgramCache.h"
#include "engine/render/Image.h"
#include "engine/render/NinePatchSprite.h"
#include "engine/render/ProgressTimer.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/ScreenCapture.h"
#include "engine/render/Sprite.h"
#include "engine/render/TextureCache.h"
#include "engine/scene/FadeTransition.h"
#include "engine/scene/Scene.h"
#include "engine/text/Label.h"
#include "engine/ui/LayoutPanel.h"
#include "support/EngineTest.h"
#include "support/SourceFolder.h"

using namespace engine;

namespace {

const Color4F kRed(1, 0, 0), kGreen(0, 1, 0), kBlue(0, 0, 1), kWhite(1, 1, 1);

// Draws small scenes off-screen and compares them with stored pictures.
// UPDATE_PICTURES=1 in the environment stores what is drawn instead: look at it before keeping it.
class DrawnPictureTest : public EngineTest {
protected:
    void SetUp() override {
        EngineTest::SetUp();
        director().setView(nullptr);
        director().setWinSize({64, 48});
        director().setView(View::create(View::Kind::headless, "", {}));
        ASSERT_EQ(director().getView()->kind(), View::Kind::headless);
        m_scene = runScene();
    }

    // Neighbouring pixels differ in colour and the corners in alpha, so that a wrong flip or stretch shows.
    Texture* makePicture(int width, int height) {
        std::vector<unsigned char> rgba;
        for (int y = 0; y < height; ++y)
            for (int x = 0; x < width; ++x) {
                const bool corner = x < width / 4 && y < height / 4;
                for (const int part : {x * 255 / width, y * 255 / height, 128, corner ? 0 : 255})
                    rgba.push_back(static_cast<unsigned char>(part));
            }
        Image* image = Image::create();
        image->setPixels(width, height, std::move(rgba));
        return TextureCache::instance().addImage(*image, "test picture");
    }

    Sprite* addPicture(Node* parent, const Vec2& position) {
        Sprite* sprite = Sprite::createWithTexture(makePicture(16, 16));
        sprite->setPosition(position);
        parent->addChild(sprite);
        return sprite;
    }

    DrawNode* makeBox(const Rect& area, const Color4F& color) {
        DrawNode* box = DrawNode::create();
        box->drawRect(area, color);
        return box;
    }

    void expectPicture(const std::string& name) {
        step();
        const std::string path = sourceFolder() + "/tests/engine/render/pictures/" + name + ".png";
        const Image* drawn = director().renderer().readFrame();
        if (std::getenv("UPDATE_PICTURES")) {
            ASSERT_TRUE(drawn->saveToFile(path));
            return;
        }
        Image* stored = Image::create();
        ASSERT_TRUE(stored->decode(FileUtils::instance().readFile(path))) << path;
        EXPECT_EQ(countDifferent(*drawn, *stored), 0) << name << ": see " << saveForComparison(*drawn, name);
    }

    // Pixels that differ clearly; drivers round edges and colours differently.
    static int countDifferent(const Image& a, const Image& b) {
        if (a.getWidth() != b.getWidth() || a.getHeight() != b.getHeight()) return -1;
        int count = 0;
        for (std::size_t i = 0; i < a.getPixels().size(); ++i)
            count += std::abs(a.getPixels()[i] - b.getPixels()[i]) > 12;
        return count > 16 ? count : 0;
    }

    static std::string saveForComparison(const Image& drawn, const std::string& name) {
        const std::string path = testing::TempDir() + name + ".png";
        drawn.saveToFile(path);
        return path;
    }

    Scene* m_scene = nullptr;
    std::vector<std::unique_ptr<View>> m_contexts;
};

TEST_F(DrawnPictureTest, LaterAndHigherNodesCoverOthers) {
    DrawNode* red = makeBox({4, 4, 30, 30}, kRed);
    red->setGlobalZOrder(1);
    m_scene->addChild(red);
    m_scene->addChild(makeBox({14, 10, 30, 30}, kGreen));
    DrawNode* half = makeBox({24, 2, 30, 20}, kWhite);
    half->setOpacity(128);
    m_scene->addChild(half);
    addPicture(m_scene, {44, 32})->setRotation(30);
    expectPicture("order");
}

TEST_F(DrawnPictureTest, ClippingShowsOrHidesWhatLiesInTheStencil) {
    LayoutPanel* panel = LayoutPanel::create();
    panel->setContentSize({40, 40});
    panel->setPosition(2, 4);
    panel->setClippingEnabled(true);
    m_scene->addChild(panel);

    ClippingNode* window = ClippingNode::create(makeBox({0, 10, 20, 20}, kRed));
    window->addChild(makeBox({-50, -50, 200, 200}, kGreen));
    panel->addChild(window);

    DrawNode* dot = DrawNode::create();
    dot->drawDot({34, 24}, 12, kRed);
    ClippingNode* hole = ClippingNode::create(dot);
    hole->setInverted(true);
    hole->addChild(makeBox({24, 0, 60, 60}, kBlue));
    hole->setAllGlobalZOrder(1000);
    panel->addChild(hole);

    ClippingNode* shape = ClippingNode::create(Sprite::createWithTexture(makePicture(16, 16)));
    shape->setAlphaThreshold(0.1f);
    shape->addChild(makeBox({-50, -50, 100, 100}, kWhite));
    shape->setPosition(54, 10);
    m_scene->addChild(shape);
    expectPicture("clipping");
}

TEST_F(DrawnPictureTest, ATurnedPanelClipsAlongItsOwnEdges) {
    LayoutPanel* panel = LayoutPanel::create();
    panel->setContentSize({30, 30});
    panel->setPosition(32, 2);
    panel->setRotation(-45);
    panel->setClippingEnabled(true);
    panel->addChild(makeBox({-50, -50, 200, 200}, kGreen));
    m_scene->addChild(panel);
    expectPicture("turned-panel");
}

TEST_F(DrawnPictureTest, ProgramsBlendingAndAddedColoursChangeTheLook) {
    GLProgramCache::instance().addGrayScale("gray");
    Sprite* gray = addPicture(m_scene, {12, 36});
    gray->setGLProgramState(GLProgramState::getOrCreate("gray"));
    Sprite* restored = addPicture(m_scene, {32, 36});
    restored->setGLProgramState(GLProgramState::getOrCreate("gray"));
    restored->setGLProgramState(GLProgramState::getOrCreate(GLProgramCache::kNormal));
    Sprite* tinted = addPicture(m_scene, {52, 36});
    tinted->setColor({255, 0, 0});

    m_scene->addChild(makeBox({0, 0, 64, 10}, Color4F(0, 0.4f, 0)));
    addPicture(m_scene, {12, 12})->setBlend(Blend::additive);
    makePicture(16, 16);
    Skin* glowing = Skin::create("test picture");
    glowing->setAdditiveColorEnabled(true);
    glowing->setAdditiveColor(Color4F(0.5f, 0.5f, 0, 0));
    glowing->setPosition(32, 12);
    m_scene->addChild(glowing);
    GLProgramCache::instance().add(
        "silhouette", "void main() { gl_FragColor = vec4(0.5, 0.0, 0.0, texture2D(u_texture, v_uv).a); }");
    addPicture(m_scene, {52, 12})->setGLProgramState(GLProgramState::getOrCreate("silhouette"));
    expectPicture("looks");
}

TEST_F(DrawnPictureTest, OutlinesSurroundLettersInTheirOwnColour) {
    m_scene->addChild(makeBox({0, 0, 64, 48}, kGreen));
    Label* label = Label::createWithTTF("IL", "fonts/wqy-microhei.ttc", 44);
    label->setTextColor({255, 255, 0});
    label->setColor({255, 0, 255});
    label->enableOutline({0, 0, 255}, 3);
    label->setPosition(32, 24);
    m_scene->addChild(label);
    expectPicture("outline");
}

TEST_F(DrawnPictureTest, NinePatchesKeepTheirBordersAndTimersShowAShare) {
    makePicture(16, 16);
    NinePatchSprite* frame = NinePatchSprite::create("test picture", {4, 4, 8, 8});
    frame->setContentSize({56, 20});
    frame->setPosition(32, 36);
    m_scene->addChild(frame);

    ProgressTimer* clock = ProgressTimer::create(Sprite::createWithTexture(makePicture(16, 16)));
    clock->setPercentage(70);
    clock->setPosition(14, 12);
    m_scene->addChild(clock);
    ProgressTimer* bar = ProgressTimer::create(Sprite::createWithTexture(makePicture(16, 16)));
    bar->setType(ProgressTimer::Type::bar);
    bar->setPercentage(50);
    bar->setPosition(40, 12);
    m_scene->addChild(bar);
    expectPicture("nine-patch");
}

TEST_F(DrawnPictureTest, ARenderedPictureKeepsWhatItShowed) {
    Node* world = Node::create();
    world->setPosition(4, 2);
    DrawNode* box = makeBox({0, 0, 10, 20}, kRed);
    box->setOpacity(128);
    world->addChild(box);
    addPicture(world, {16, 16});

    RenderTexture* picture = RenderTexture::create(32, 32);
    picture->begin();
    picture->draw(world);
    picture->end();
    world->removeAllChildren();
    picture->setPosition(18, 24);
    m_scene->addChild(makeBox({0, 0, 64, 16}, kWhite));
    m_scene->addChild(picture);

    Sprite* upsideDown = Sprite::createWithTexture(picture->getSprite()->getTexture(), {0, 0, 24, 24});
    upsideDown->setPosition(50, 24);
    m_scene->addChild(upsideDown);
    expectPicture("rendered");

    ASSERT_TRUE(picture->saveToFile("rendered.png"));
    Image* saved = Image::create();
    ASSERT_TRUE(saved->decode(FileUtils::instance().readFile("rendered.png")));
    const unsigned char* lowerLeft = &saved->getPixels()[4 * (32 * 28 + 6)];
    EXPECT_NEAR(lowerLeft[0], 255, 2);
    EXPECT_NEAR(lowerLeft[3], 128, 2);
}

// Phones take the graphics context away while another app is in front.
TEST_F(DrawnPictureTest, WhatShowsOutlivesTheGraphicsContext) {
    RefPtr<Image> red = Image::create();
    red->setPixels(1, 1, {255, 0, 0, 255});
    ASSERT_TRUE(red->saveToFile("red.png"));
    Sprite* file = Sprite::create("red.png");
    file->setScale(40);
    m_scene->addChild(file);
    const auto downloaded = std::make_shared<Image>();
    downloaded->setPixels(1, 1, {0, 0, 255, 255});
    Sprite* download =
        Sprite::createWithTexture(Texture::create(*downloaded, [downloaded] { return downloaded; }));
    download->setScale(10);
    download->setPosition(60, 4);
    m_scene->addChild(download);
    Label* label = Label::createWithTTF("IL", "fonts/wqy-microhei.ttc", 44);
    label->setPosition(40, 24);
    m_scene->addChild(label);
    step();

    const auto expectTheSameAgain = [&] {
        const RefPtr<Image> before = director().renderer().readFrame();
        // The newest context is the current one.
        m_contexts.push_back(View::create(View::Kind::headless, "", {}));
        director().renewGraphics();
        director().drawPicture();
        EXPECT_EQ(countDifferent(*before, *director().renderer().readFrame()), 0);
        return before;
    };
    const RefPtr<Image> picture = expectTheSameAgain();
    EXPECT_EQ(picture->getPixels()[4 * 64 * 47], 255);
    EXPECT_EQ(picture->getPixels()[4 * (64 * 47 + 60) + 2], 255);

    // The scene that leaves is gone, and its last picture still shows.
    director().replaceScene(FadeTransition::create(1, Scene::create()));
    step(6);
    const RefPtr<Image> fading = expectTheSameAgain();
    EXPECT_GT(fading->getPixels()[4 * 64 * 47], 100);
}

TEST_F(DrawnPictureTest, ACapturedScreenIsSavedBeforeTheNextTurn) {
    m_scene->addChild(makeBox({0, 0, 32, 48}, kGreen));
    std::string order;
    std::string savedAs;
    Scheduler& scheduler = director().scheduler();
    scheduler.runOnMainThread([&] {
        captureScreen("screen.png", [&](bool ok, const std::string& path) {
            order += ok ? "saved" : "failed";
            savedAs = path;
        });
        scheduler.runOnMainThread(
            [&] { order += FileUtils::instance().fileExists("screen.png") ? "after " : "before "; });
    });
    step(2);
    EXPECT_EQ(order, "after saved");
    EXPECT_EQ(savedAs, writablePath() + "screen.png");
    Image* saved = Image::create();
    ASSERT_TRUE(saved->decode(FileUtils::instance().readFile("screen.png")));
    EXPECT_EQ(saved->getPixels()[1], 255);
    EXPECT_EQ(saved->getPixels()[4 * 63 + 1], 0);
}

}  // namespace
