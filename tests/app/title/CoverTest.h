#pragma once

#include <string>

#include "app/title/LoadingCoverScene.h"
#include "core/labels/OrvantaRichLabel.h"
#include "engine/text/TextNode.h"
#include "record/GameRecord.h"
#include "support/ServerTest.h"

// The title screen, with servers that answer. Nothing is shown on it until a test asks for it.
class CoverTest : public ServerTest {
protected:
    void SetUp() override {
        ServerTest::SetUp();
        Orvanta::GameRecord::deleteInstance();
        Orvanta::LoadingCoverScene::resetLoginState();
        openCover();
    }
    void TearDown() override {
        cover = nullptr;
        ServerTest::TearDown();
    }

    void openCover() {
        Orvanta::LoadingCoverScene::jumpToThisScene();
        cover = Orvanta::LoadingCoverScene::getCurrent();
        cover->setState(Orvanta::CoverState::Idle);
        run(1);
    }

    // Of the title screen's layout, by its path.
    template <class T = engine::Node>
    T* part(const std::string& path) const {
        return Orvanta::ChildBinder(*cover->getChildren().begin()).g<T*>(path);
    }
    void tapPart(const std::string& path) {
        ASSERT_TRUE(part(path) && part(path)->isShown()) << path;
        tapOn(part(path));
    }
    void typeInto(const std::string& path, const std::string& text) {
        tapPart(path);
        type(text);
    }
    std::string textOf(const std::string& path) const { return part<engine::TextNode>(path)->getString(); }
    // Whether the player can read this text now.
    static bool isRead(const std::string& text) { return isReadIn(*director().runningScene(), text); }

    int countSent(const std::string& function) const {
        return static_cast<int>(
            std::ranges::count_if(sent, [&](const Sent& request) { return request.function == function; }));
    }

    engine::RefPtr<Orvanta::LoadingCoverScene> cover;

private:
    static bool isReadIn(const engine::Node& node, const std::string& text) {
        if (!node.isVisible()) return false;
        const auto* label = dynamic_cast<const engine::TextNode*>(&node);
        const auto* richLabel = dynamic_cast<const Orvanta::OrvantaRichLabel*>(&node);
        if ((label && label->getString() == text) || (richLabel && richLabel->getString() == text))
            return true;
        return std::ranges::any_of(node.getChildren(),
                                   [&](const auto& child) { return isReadIn(*child, text); });
    }
};
