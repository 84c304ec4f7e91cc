#include "engine/render/ScreenCapture.h"

#include <utility>
#include <vector>

#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"
#include "engine/io/FileUtils.h"
#include "engine/render/Image.h"
#include "engine/render/Renderer.h"

namespace engine {
namespace {

struct Capture {
    std::string file;
    std::function<void(bool, const std::string&)> done;
};

std::vector<Capture> s_captures;

}  // namespace

void captureScreen(const std::string& file, std::function<void(bool ok, const std::string& path)> done) {
    s_captures.push_back({file, std::move(done)});
}

bool isCaptureWanted() {
    return !s_captures.empty();
}

void serveCaptures() {
    if (s_captures.empty()) return;
    const Image* frame = Director::instance().renderer().readFrame();
    for (Capture& capture : std::exchange(s_captures, {})) {
        const bool ok = frame->saveToFile(capture.file);
        const std::string path = ok ? FileUtils::instance().fullPath(capture.file) : "";
        Director::instance().scheduler().runOnMainThread([done = std::move(capture.done), ok, path] {
            if (done) done(ok, path);
        });
    }
}

}  // namespace engine
