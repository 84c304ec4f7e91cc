// Reads every file of a package with the game's own loaders and names what is wrong, with file and line.
//     check-package PACKAGE
#include <filesystem>
#include <iostream>
#include <set>

#include "app/start/registReaders.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/files/ResourceFiles.h"
#include "engine/base/Log.h"
#include "engine/base/MainThread.h"
#include "engine/base/Missing.h"
#include "engine/base/ReleasePool.h"
#include "engine/director/Director.h"
#include "engine/io/FileUtils.h"
#include "engine/platform/PlatformLog.h"
#include "engine/platform/View.h"
#include "testing/package/PackageCheck.h"
#include "testing/package/UnreadNames.h"

using namespace engine;
namespace fs = std::filesystem;

namespace {

std::set<std::string> filesOf(const std::string& package) {
    std::set<std::string> files;
    for (const auto& entry : fs::recursive_directory_iterator(package)) {
        fs::path name = fs::relative(entry.path(), package);
        // A masked file is read under its plain name.
        if (name.extension() == ".fsp") name.replace_extension(".xml");
        if (entry.is_regular_file() && name.string()[0] != '.') files.insert(name.string());
    }
    return files;
}

// The line that holds the longest word of a message, such as a missing picture's name; 0 when none does.
long lineOf(const std::string& text, const std::string& message) {
    std::size_t length = 3, place = std::string::npos;
    for (std::size_t begin = 0, end; begin < message.size(); begin = end + 1) {
        end = std::min(message.find_first_of(" \"'", begin), message.size());
        const std::size_t found =
            end - begin > length ? text.find(message.substr(begin, end - begin)) : std::string::npos;
        if (found == std::string::npos) continue;
        length = end - begin;
        place = found;
    }
    return place == std::string::npos
               ? 0
               : 1 + std::count(text.begin(), text.begin() + std::ptrdiff_t(place), '\n');
}

std::string describe(const std::string& file, const std::string& message) {
    if (message.find(file + ":") != std::string::npos) return message;
    const long line = lineOf(Orvanta::readPackageFile(file), message);
    return file + (line ? ":" + std::to_string(line) : "") + ": " + message;
}

std::set<std::string> findFaults(const std::string& file, PackageCheck::Turn turn) {
    std::set<std::string> faults;
    bool isRead = false;
    setLogListener([&](const std::string& line) {
        // Readers tell their time.
        if (!line.starts_with("CountTime:")) faults.insert(describe(file, line));
    });
    for (const PackageCheck* check : PackageCheck::all()) {
        if (!check->matches(file)) continue;
        isRead = true;
        if (check->getTurn() != turn) continue;
        check->read(file);
        ReleasePool::instance().drain();
    }
    setLogListener(nullptr);
    if (!isRead && turn == PackageCheck::Turn::usual)
        faults.insert(file + ": nothing reads this kind of file");
    return faults;
}

}  // namespace

int main(int argc, char** argv) {
    if (argc != 2 || !fs::is_directory(argv[1])) {
        std::cerr << "usage: check-package PACKAGE\n";
        return 2;
    }
    // Whatever is a fault is printed below.
    sendLogToFile("/dev/null");
    setMissingListener([](const std::string&) {});
    claimMainThread();
    FileUtils::instance().setPackagePath(argv[1]);
    FileUtils::instance().setWritablePath((fs::temp_directory_path() / "check-package").string());
    Director::instance().setView(View::create(View::Kind::null, "", {}));
    Orvanta::registReaders();
    std::set<std::string> files = filesOf(argv[1]);
    // No other file names these.
    files.insert({"data/cipher.key", "data/stage/sectionInfo.xml", "data/stage/zhucheng.xml"});
    std::size_t faults = 0;
    for (const std::string& file : files)
        for (const std::string& line : findFaults(file, PackageCheck::Turn::first)) {
            std::cout << line << '\n';
            ++faults;
        }
    if (faults) {
        std::cout << faults << " faults; the rest is checked once every file can be read\n";
        return 1;
    }

    const Orvanta::UnreadNames unreadNames;
    // Tables point to each other: all are there before the first is read.
    Orvanta::ConfigDataManager::getInstance()->init(nullptr);
    Orvanta::LocaleManager::getInstance()->load();

    std::map<std::string, std::set<std::string>> faultsOf;
    for (const std::string& file : files) faultsOf[file] = findFaults(file, PackageCheck::Turn::usual);

    for (auto& [file, lines] : faultsOf) {
        for (const Orvanta::TableFault& fault : unreadNames.findIn(file))
            lines.insert(file + ":" + std::to_string(fault.line) + ": " + fault.text);
        for (const std::string& line : lines) std::cout << line << '\n';
        faults += lines.size();
    }
    std::cout << files.size() << " package files read, " << faults << " faults\n";
    return faults ? 1 : 0;
}
