/*
 * Gives each test a running scene with a host layer, the parent that windows open on, and taps
 * nodes by their place in the world. The parent is taken away before the engine is reset, and
 * ModuleUI is destroyed after it.
 */
#pragma once

#include "app/start/registReaders.h"
#include "core/windows/ModuleUI.h"
#include "core/windows/StateEnableModuleUI.h"
#include "engine/scene/Scene.h"
#include "server/transport/WebServerWaitUI.h"
#include "support/EngineTest.h"

// A scene above which windows open, and fingers that find what to tap.
class WindowTest : public EngineTest {
protected:
    class Host : public Orvanta::StateEnableModuleUI {
    public:
        static Host* create() { return engine::createObject<Host>(); }
        void enableLayerTouch() override { isTouchable = true; }
        void disableLayerTouch() override { isTouchable = false; }
        void reInit() override { ++reInits; }

        bool isTouchable = true;
        int reInits = 0;
    };

    // Longer than any window takes to come or go.
    static constexpr float kAnimation = 0.5f;

    void SetUp() override {
        EngineTest::SetUp();
        Orvanta::registReaders();
        host = enterHost();
    }
    void TearDown() override {
        Orvanta::ModuleUI::setParentLayer(nullptr);
        Orvanta::WebServerWaitUI::destroy();
        EngineTest::TearDown();
        Orvanta::ModuleUI::destroy();
    }

    // The next scene of the game.
    Host* enterHost() {
        // Held here because runScene steps a frame before the scene takes the host over.
        const engine::RefPtr<Host> next = Host::create();
        Orvanta::ModuleUI::setParentLayer(next);
        runScene()->addChild(next);
        return next;
    }

    // Taps the middle: for a node of 100 by 40 that is its point (50, 20), turned into world
    // points.
    void tapOn(engine::Node* node) {
        ASSERT_TRUE(node);
        const engine::Size size = node->getContentSize();
        const engine::Vec2 middle = node->convertToWorldSpace({size.width / 2, size.height / 2});
        tap(middle.x, middle.y);
    }

    Host* host = nullptr;
};
