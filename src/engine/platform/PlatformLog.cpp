#include "engine/platform/PlatformLog.h"

#include <cstdio>

#ifdef __ANDROID__
#include <android/log.h>
#endif

namespace engine {
namespace {

std::FILE* s_file = stderr;

}  // namespace

bool sendLogToFile(const std::string& path) {
    std::FILE* file = std::fopen(path.c_str(), "w");
    if (!file) return false;
    // A crash loses no line.
    std::setvbuf(file, nullptr, _IONBF, 0);
    s_file = file;
    return true;
}

void tellTerminal(const std::string& text) {
    if (s_file != stderr) std::fprintf(stderr, "%s\n", text.c_str());
}

void platformLog(LogPriority priority, const std::string& tag, const std::string& text) {
#ifdef __ANDROID__
    __android_log_write(static_cast<int>(priority), tag.c_str(), text.c_str());
#else
    (void)priority;
    const std::string line = tag + ": " + text + "\n";
    std::fwrite(line.data(), 1, line.size(), s_file);
#endif
}

}  // namespace engine
