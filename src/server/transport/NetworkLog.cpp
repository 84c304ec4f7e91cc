#include "server/transport/NetworkLog.h"

#include <filesystem>

#include "core/base/Logging.h"
#include "engine/io/FileUtils.h"

namespace Orvanta {

std::string logStrToFile(const std::string& text) {
    FileUtils& files = FileUtils::instance();
    const std::string name = "networkLog/networkFailLog_" + logTimeStamp() + ".html";
    if (std::filesystem::is_directory(files.writablePath() + "networkLog")) files.writeFile(name, text);
    return files.fullPath(name);
}

void saveNetworkRecordStr(const std::string& text) {
    FileUtils::instance().writeFile("networkRecord_" + logTimeStamp() + ".json", text);
}

}  // namespace Orvanta
