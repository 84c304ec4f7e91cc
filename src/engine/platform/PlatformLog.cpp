#include "engine/platform/PlatformLog.h"

#include <cstdio>

#ifdef __ANDROID__
#include <android/log.h>
#endif

namespace engine {

void platformLog(LogPriority priority, const std::string& tag, const std::string& text) {
#ifdef __ANDROID__
    __android_log_write(static_cast<int>(priority), tag.c_str(), text.c_str());
#else
    (void)priority;
    const std::string line = tag + ": " + text + "\n";
    std::fwrite(line.data(), 1, line.size(), stderr);
#endif
}

}  // namespace engine
