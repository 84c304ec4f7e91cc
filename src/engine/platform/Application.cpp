#include "engine/platform/Application.h"

#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <filesystem>

#include <SDL_filesystem.h>

#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "engine/director/Director.h"
#include "engine/events/EventDispatcher.h"
#include "engine/io/FileUtils.h"
#include "engine/platform/ApplicationRun.h"
#include "engine/platform/PlatformLog.h"
#include "engine/render/ScreenCapture.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

View::Kind s_wantedViewKind = View::Kind::window;
bool s_lacksShot = false;

// Splits "LEFT@SECONDS".
bool readTimed(const std::string& text, std::string& left, double& seconds) {
    const std::size_t at = text.rfind('@');
    if (at == std::string::npos || at == 0) return false;
    const char* end = nullptr;
    seconds = readNumber(text.c_str() + at + 1, &end);
    left = text.substr(0, at);
    return end != text.c_str() + at + 1 && *end == '\0' && seconds >= 0;
}

bool readSeconds(const std::string& text, double& seconds) {
    const char* end = nullptr;
    seconds = readNumber(text.c_str(), &end);
    return *end == '\0' && seconds > 0;
}

bool readShot(const std::string& text, RunOptions::Shot& shot) {
    if (!readTimed(text, shot.file, shot.at)) return false;
    shot.file = fs::absolute(shot.file).string();
    return true;
}

bool readTap(const std::string& text, RunOptions::Tap& tap) {
    std::string point;
    const char* rest = nullptr;
    return readTimed(text, point, tap.at) &&
           readNumbers(point.c_str(), {&tap.uiPoint.x, &tap.uiPoint.y}, &rest) == 2 && *rest == '\0';
}

std::string playersFolder(const std::string& programName) {
    char* path = SDL_GetPrefPath("", programName.c_str());
    const std::string result = path ? path : "writable";
    SDL_free(path);
    return result;
}

// Taps and screenshots that the command line ordered for certain times.
class Script {
public:
    explicit Script(const RunOptions& options) : m_shots(options.shots), m_taps(options.taps) {}

    void play(double elapsed) {
        EventDispatcher& events = Director::instance().events();
        for (const Vec2& point : std::exchange(m_pressed, {}))
            events.queueTouch(kFinger, TouchPhase::ended, point);
        std::erase_if(m_taps, [&](const RunOptions::Tap& tap) {
            if (tap.at > elapsed || !m_pressed.empty()) return false;
            events.queueTouch(kFinger, TouchPhase::began, tap.uiPoint);
            m_pressed.push_back(tap.uiPoint);
            return true;
        });
        std::erase_if(m_shots, [&](const RunOptions::Shot& shot) {
            if (shot.at > elapsed) return false;
            captureScreen(shot.file, [file = shot.file](bool ok, const std::string&) {
                if (ok) return;
                s_lacksShot = true;
                std::fprintf(stderr, "%s can't be written.\n", file.c_str());
            });
            return true;
        });
    }

private:
    static constexpr int kFinger = 9;  // none of a real hand's

    std::vector<RunOptions::Shot> m_shots;
    std::vector<RunOptions::Tap> m_taps;
    std::vector<Vec2> m_pressed;
};

void tellOffScreen(const RunOptions& options) {
    const View* view = Director::instance().getView();
    if (options.view == View::Kind::window && view && view->kind() != View::Kind::window)
        std::fputs("There is no display: the game runs off-screen.\n", stderr);
}

void runFrames(ApplicationRun& run, const RunOptions& options) {
    Script script(options);
    const double start = uptime();
    while (!Director::instance().isEnding()) {
        const double elapsed = uptime() - start;
        script.play(elapsed);
        if (options.seconds > 0 && elapsed >= options.seconds) Director::instance().end();
        run.runFrame(options.frameTime);
    }
}

}  // namespace

bool RunOptions::parse(int argc, char** argv) {
    for (int i = 1; i < argc; ++i) {
        const std::string name = argv[i];
        if (name == "--headless") {
            view = View::Kind::headless;
            continue;
        }
        const std::string value = ++i < argc ? argv[i] : "";
        bool read = !value.empty();
        if (name == "--seconds")
            read = readSeconds(value, seconds);
        else if (name == "--shot")
            read = readShot(value, shots.emplace_back());
        else if (name == "--tap")
            read = readTap(value, taps.emplace_back());
        else if (name == "--package")
            packagePath = value;
        else if (name == "--writable")
            writablePath = value;
        else
            read = false;
        if (!read) {
            std::fprintf(stderr, "Unreadable option: %s %s\n", name.c_str(), value.c_str());
            return false;
        }
    }
    return true;
}

bool RunOptions::openFolders() {
    FileUtils& files = FileUtils::instance();
    std::error_code error;
    packagePath = fs::absolute(packagePath, error).string();
    if (writablePath.empty()) writablePath = playersFolder(name);
    files.setPackagePath(packagePath);
    files.setWritablePath(writablePath);
    fs::current_path(files.writablePath(), error);  // the game opens plain relative files too
    return !error && files.createDirectory("networkLog") &&
           (logFile.empty() || sendLogToFile(files.writablePath() + logFile));
}

void runApplication(std::unique_ptr<Application> application, const RunOptions& options) {
    s_wantedViewKind = options.view;
    std::unique_ptr<View> view;
    if (!options.title.empty())
        view = View::create(options.view, options.title, application->contextAttributes());
    ApplicationRun run(std::move(application), std::move(view));
    if (run.hasLaunched()) {
        tellOffScreen(options);
        runFrames(run, options);
    }
    run.end(run.hasLaunched() && !s_lacksShot ? 0 : 1);
}

View::Kind wantedViewKind() {
    return s_wantedViewKind;
}

}  // namespace engine
