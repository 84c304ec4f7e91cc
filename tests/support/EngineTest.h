#pragma once

#include <gtest/gtest.h>

#include <string>

#include "engine/director/Director.h"
#include "engine/events/KeyCode.h"
#include "engine/net/HttpClient.h"

// Runs the engine without a display, sound device, network or real clock. Every test starts afresh, with
// stopped clocks, a fixed random seed, a German locale and a writable directory of its own, which is also the
// current one.
class EngineTest : public testing::Test {
protected:
    static constexpr float kFrame = 1.0f / 60;
    // 1 January 2024, 12:00 UTC.
    static constexpr double kStartTime = 1704110400;

    void SetUp() override;
    // Scenes and timers that are left end here: what their callbacks use must be members, not locals of a
    // test.
    void TearDown() override;

    static engine::Director& director() { return engine::Director::instance(); }
    // Makes a new scene the running one; `step` may follow at once.
    engine::Scene* runScene();

    void step(int frames = 1, float dt = kFrame);
    // Steps frames of 1/60 s until this much time has passed.
    void run(float seconds);

    // Fingers, in world points (y up). Each call steps one frame, so that the touch arrives.
    void press(float x, float y, int finger = 0);
    void move(float x, float y, int finger = 0);
    void release(float x, float y, int finger = 0);
    void tap(float x, float y);

    // Pressed and released; a text goes to the attached field.
    void key(engine::KeyCode code);
    void type(const std::string& text);

    // Answers every HTTP request of the test.
    void answerHttp(engine::HttpClient::Transport transport);

    const std::string& writablePath() const { return m_writablePath; }

private:
    void touch(float x, float y, int finger, int phase);

    std::string m_formerPath;
    std::string m_writablePath;
    bool m_usesHttp = false;
};
