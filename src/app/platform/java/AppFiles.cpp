/*
 * Builds file paths in the writable and the working directory, reads the platform's name and
 * deletes files.
 */
#include "app/platform/java/AppFiles.h"

#include <cstdio>
#include <fstream>

#include "engine/io/FileUtils.h"

namespace Orvanta {

std::string getUserDocDirectory() {
    return FileUtils::instance().writablePath();
}

std::string getUserDocFileName(const std::string& name) {
    // Adds no separator, so the writable path must already end in a slash.
    return getUserDocDirectory() + name;
}

std::string getAppDirectory() {
    return ".";
}

std::string getAppFileName(const std::string& name) {
    return getAppDirectory() + "/" + name;
}

const std::string& getPlatformString() {
    static std::string platform;
    // Opened anew at each call, so a changed file shows at the next one, also through references
    // handed out earlier.
    std::ifstream file("platform.txt");
    std::string word;
    if (file >> word) platform = word;
    return platform;
}

int deleteFile(const std::string& path) {
    // A file that never existed gives a nonzero result, like any other failure.
    return std::remove(path.c_str());
}

}  // namespace Orvanta
