#include "core/base/Logging.h"

#include <ctime>
#include <fstream>

#include "app/platform/java/AndroidHelpers.h"
#include "core/text/TextHelpers.h"

namespace Orvanta {

bool isMailBehaviorMode = false;

void _Log(const char* level, const char* tag, const char* text) {
    log(std::string(level) + ": " + tag + " -- " + text);
}

void LogDebug(const char* tag, const char* text) {
    _Log("Debug", tag, text);
}
void LogError(const char* tag, const char* text) {
    _Log("Error", tag, text);
}

void LogBehavior(const std::string& text) {
    if (!isMailBehaviorMode) return;
    std::ofstream file(getExternalStorageDirectory() + "behaviorLog.txt", std::ios::app);
    file << logTimeStamp() << " " << text << "\n";
}

std::string logTimeStamp() {
    const auto time = static_cast<std::time_t>(now());
    std::tm local{};
    localtime_r(&time, &local);
    return createStringFromFormat("%d-%d-%d_%d-%d-%d", local.tm_year + 1900, local.tm_mon + 1, local.tm_mday,
                                  local.tm_hour, local.tm_min, local.tm_sec);
}

}  // namespace Orvanta
