#include "engine/particles/ParticleSystem3D.h"

#include "engine/io/FileUtils.h"
#include "engine/platform/View.h"
#include "engine/render/Image.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Scene.h"
#include "support/EngineTest.h"

using namespace engine;

class ParticleSystemTest : public EngineTest {
protected:
    void SetUp() override {
        EngineTest::SetUp();
        FileUtils::instance().writeValueMap("dust.plist",
                                            {{"max", 5}, {"rate", 60}, {"life", 0.5}, {"duration", -1}});
    }
};

TEST_F(ParticleSystemTest, EmitsOnStageUpToItsMost) {
    RefPtr<ParticleSystem> dust = ParticleSystem::create("dust.plist");
    Scene* scene = runScene();
    step(3);
    EXPECT_EQ(dust->getParticleCount(), 0u);
    scene->addChild(dust);
    dust->setVisible(false);
    step(3);
    EXPECT_EQ(dust->getParticleCount(), 3u);
    step(10);
    EXPECT_EQ(dust->getParticleCount(), 5u);
    dust->pause();
    run(1);
    EXPECT_EQ(dust->getParticleCount(), 5u);
    dust->resume();
    dust->stop();
    run(1);
    EXPECT_EQ(dust->getParticleCount(), 0u);
}

TEST_F(ParticleSystemTest, RestartArmsAFinishedSystemAgain) {
    Scene* scene = runScene();
    ParticleSystem* dust = ParticleSystem::create("dust.plist");
    scene->addChild(dust);
    dust->setDuration(0.05f);
    run(2);
    EXPECT_FALSE(dust->isActive());
    EXPECT_EQ(dust->getParticleCount(), 0u);
    EXPECT_NE(dust->getParent(), nullptr);
    dust->setRemoveWhenFinished(true);
    dust->restart();
    step(2);
    EXPECT_EQ(dust->getParticleCount(), 2u);
    const RefPtr<ParticleSystem> held(dust);
    run(2);
    EXPECT_EQ(dust->getParent(), nullptr);
}

TEST_F(ParticleSystemTest, MissingFilesGiveInertSystems) {
    Scene* scene = runScene();
    ParticleSystem* none = ParticleSystem::create("none.plist");
    ParticleSystem3D* rain = ParticleSystem3D::create("dust.plist", "none.png");
    scene->addChild(none);
    scene->addChild(rain);
    step(5);
    EXPECT_EQ(none->getParticleCount(), 0u);
    EXPECT_EQ(rain->getParticleCount(), 0u);
    rain->start();
    step(5);
    EXPECT_EQ(rain->getParticleCount(), 5u);
}

// Only the picture shows where a particle is.
TEST_F(ParticleSystemTest, PositionTypesSayWhatParticlesMoveWith) {
    director().setView(nullptr);
    director().setWinSize({64, 48});
    director().setView(View::create(View::Kind::headless, "", {}));
    const RefPtr<Image> white = adopt(new Image);
    white->setPixels(1, 1, {255, 255, 255, 255});
    white->saveToFile("white.png");
    FileUtils::instance().writeValueMap(
        "dot.plist", {{"picture", "white.png"}, {"max", 1}, {"rate", 1000}, {"life", 9}, {"sizeStart", 4}});

    using Type = ParticleSystem::PositionType;
    for (const auto& [type, place] : std::vector<std::pair<Type, Vec2>>{
             {Type::free, {10, 10}}, {Type::relative, {40, 10}}, {Type::grouped, {40, 30}}}) {
        Scene* scene = runScene();
        Node* parent = Node::create();
        ParticleSystem* dot = ParticleSystem::create("dot.plist");
        scene->addChild(parent);
        parent->addChild(dot);
        dot->setPositionType(type);
        dot->setPosition(10, 10);
        step();
        parent->setPosition(30, 0);
        dot->setPosition(10, 30);
        step();
        const Image* drawn = director().renderer().readFrame();
        for (const Vec2& spot : {Vec2(10, 10), Vec2(40, 10), Vec2(40, 30)}) {
            const auto row = static_cast<std::size_t>(47 - spot.y), column = static_cast<std::size_t>(spot.x);
            EXPECT_EQ(drawn->getPixels()[(row * 64 + column) * 4] > 128, spot == place)
                << static_cast<int>(type) << " at " << spot.x << ", " << spot.y;
        }
    }
}
