#pragma once

#include "app/platform/analytics/AnalyticsServices.h"
#include "engine/platform/JavaBridge.h"
#include "support/FilesTest.h"

// A phone without files, whose Java side knows only what the test adds; nobody has analysed anything yet.
class PhoneTest : public FilesTest {
protected:
    void SetUp() override {
        FilesTest::SetUp();
        bridge.clearFunctions();
        bridge.clearCalls();
        Orvanta::AnalyticsServices::setInstance(nullptr);
    }
    void TearDown() override {
        bridge.clearFunctions();
        FilesTest::TearDown();
    }

    // What analytics heard since the last look: "service name(arguments)", services by their first letter.
    static std::vector<std::string> analyticsCalls() {
        std::vector<std::string> lines;
        for (const auto& call : Orvanta::AnalyticsServices::instance().recentCalls()) {
            std::string arguments;
            for (const engine::Value& value : call.arguments)
                arguments += (arguments.empty() ? "" : ", ") + textOf(value);
            lines.push_back("UTDt"[static_cast<int>(call.service)] + (" " + call.name) + "(" + arguments +
                            ")");
        }
        Orvanta::AnalyticsServices::setInstance(nullptr);
        return lines;
    }

    engine::JavaBridge& bridge = engine::JavaBridge::instance();

private:
    static std::string textOf(const engine::Value& value) {
        if (value.kind() != engine::Value::Kind::map) return value.asString();
        std::string text;
        const auto& map = value.asMap();
        for (const auto& [key, entry] : std::map(map.begin(), map.end()))
            text += (text.empty() ? "" : " ") + key + "=" + entry.asString();
        return "{" + text + "}";
    }
};
