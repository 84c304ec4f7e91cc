/*
 * Plays the game's server within a window test: the transport unpacks each request, notes it in
 * `sent` and looks up the reply to its function in `replies`. A test fills `replies` before it
 * lets frames run, then checks `sent`, the texts of the running scene or the alert on top. The
 * pauses between calls come from the engine's uptime, noted with each request.
 */
#pragma once

#include <algorithm>
#include <cmath>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "app/platform/channels/ThirdPlugin.h"
#include "core/files/Cryptor.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/windows/AlertViewUI.h"
#include "engine/base/Clock.h"
#include "engine/ui/Button.h"
#include "server/WebServers.h"
#include "server/record/RecordWatch.h"
#include "server/transport/ServerRequest.h"
#include "support/WindowTest.h"

// Answers the game's requests by their function: "1000{...}" is a reply, an empty text breaks the connection.
class ServerTest : public WindowTest {
protected:
    struct Sent {
        std::string function;
        std::string body;
        std::string url;
        double time = 0;
    };

    void SetUp() override {
        WindowTest::SetUp();
        // What an earlier test left in these singletons goes before the new transport is set.
        Orvanta::WebServers::deleteInstance();
        Orvanta::RecordWatch::deleteInstance();
        Orvanta::ThirdPlugin::setInstance(std::make_unique<Orvanta::ThirdPlugin>());
        answerHttp([this](const engine::HttpRequest& request, const engine::HttpClient::Answer& answer) {
            using Orvanta::WebServers;
            const std::string packed = Orvanta::Cryptor::DecryptForWeb(request.data);
            sent.push_back(
                {request.tag, WebServers::getDecompressString(packed), request.url, engine::uptime()});
            const auto reply = replies.find(request.tag);
            // A function without an entry gets a bare 1000, so a test names only the replies that
            // matter to it. An empty text goes out with status 0 instead of 200.
            const std::string text = reply == replies.end() ? "1000" : reply->second;
            answer(text.empty() ? 0 : 200, "", text);
        });
    }

    void TearDown() override {
        Orvanta::ThirdPlugin::setInstance(nullptr);
        WindowTest::TearDown();
    }

    // Until the replies are in, also those of broken connections.
    void waitForReplies() { run(0.7f); }

    // The seconds between the calls of a function, over such a time.
    std::vector<int> pausesOf(const std::string& function, int seconds) {
        // Quarter-second frames keep a long wait cheap: 10 seconds are 40 steps instead of 600.
        // Calls at 2, 5.25 and 10 give the pauses 3 and 5; a single call gives none.
        step(4 * seconds, 0.25f);
        std::vector<int> pauses;
        double lastTime = 0;
        for (const Sent& request : sent) {
            if (request.function != function) continue;
            if (lastTime > 0) pauses.push_back(static_cast<int>(std::lround(request.time - lastTime)));
            lastTime = request.time;
        }
        return pauses;
    }

    // A rich text in the scene is exactly this.
    static bool shows(const std::string& text) { return hasText(*director().runningScene(), text); }

    // The alert that is on top, or null.
    static Orvanta::AlertViewUI* openAlert() {
        // Null also when the top window is of another kind, even with an alert below it.
        const auto& windows = Orvanta::ModuleUI::s_waitingStack;
        return windows.empty() ? nullptr : dynamic_cast<Orvanta::AlertViewUI*>(windows.back().get());
    }
    // The only button of such an alert, or the right one.
    void tapConfirm() {
        ASSERT_TRUE(openAlert());
        const Orvanta::ChildBinder children(openAlert()->getChildren().front());
        tapButton(children.g<engine::Node*>("Btn2")->isVisible() ? "Btn2" : "Btn3");
    }
    void tapButton(const char* name) {
        // Lets the alert finish coming in, then looks again, as it may have closed meanwhile.
        run(kAnimation);
        ASSERT_TRUE(openAlert());
        const Orvanta::ChildBinder children(openAlert()->getChildren().front());
        tapOn(children.g<Orvanta::ButtonWithLabel*>(name)->getButton());
    }

    std::map<std::string, std::string> replies;
    std::vector<Sent> sent;

private:
    // Searches the node itself and all below it, up to the first label whose whole text matches;
    // whether it is visible plays no part.
    static bool hasText(const engine::Node& node, const std::string& text) {
        const auto* label = dynamic_cast<const Orvanta::OrvantaRichLabel*>(&node);
        if (label && label->getString() == text) return true;
        return std::ranges::any_of(node.getChildren(),
                                   [&](const engine::Node* child) { return hasText(*child, text); });
    }
};
