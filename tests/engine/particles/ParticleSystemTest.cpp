#include "engine/particles/ParticleSystem3D.h"

#include "engine/io/FileUtils.h"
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
