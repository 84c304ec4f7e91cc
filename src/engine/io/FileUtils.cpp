/*
 * Finds, reads and writes files by name. Reading goes through `fullPath`, which tries the search
 * paths in turn, while writing and removing go through `inWritablePath` and never search. A shared
 * mutex lets many threads look up paths while a setter waits for its turn. The atomic change count
 * is raised by setters and writers, so that users of a looked-up path can tell when to look again.
 */
#include "engine/io/FileUtils.h"

#include <sys/stat.h>

#include <algorithm>
#include <atomic>
#include <filesystem>
#include <fstream>
#include <mutex>

#include "engine/io/PropertyList.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

// Works on the text of the path, so the folder needn't exist and links stay unresolved. With /home
// as the current directory, "res/../data" becomes "/home/data/"; an empty path means the current
// directory.
std::string asFolder(const std::string& path) {
    std::string folder = fs::absolute(path.empty() ? "." : path).lexically_normal().string();
    if (folder.back() != '/') folder += '/';
    return folder;
}

}  // namespace

FileUtils& FileUtils::instance() {
    static auto* files = new FileUtils;  // the application saves the record in its destructor
    return *files;
}

void FileUtils::setPackagePath(const std::string& path) {
    const std::unique_lock guard(m_lock);
    m_packagePath = asFolder(path);
    ++m_changes;
}

void FileUtils::setWritablePath(const std::string& path) {
    const std::string folder = asFolder(path);
    // What is kept of a player, such as the way into the account, is for no other user of the machine.
    umask(S_IRWXG | S_IRWXO);
    std::error_code error;
    fs::create_directories(folder, error);
    const std::unique_lock guard(m_lock);
    m_writablePath = folder;
    ++m_changes;
}

std::string FileUtils::writablePath() const {
    const std::shared_lock guard(m_lock);
    return m_writablePath;
}

std::string FileUtils::packagePath() const {
    const std::shared_lock guard(m_lock);
    return m_packagePath;
}

void FileUtils::addSearchPath(const std::string& path) {
    const std::unique_lock guard(m_lock);
    m_addedPaths.insert(m_addedPaths.begin(), path);
    ++m_changes;
}

void FileUtils::removeSearchPath(const std::string& path) {
    const std::unique_lock guard(m_lock);
    // Removes every equal entry; the text must be the same as when it was added.
    m_addedPaths.erase(std::remove(m_addedPaths.begin(), m_addedPaths.end(), path), m_addedPaths.end());
    ++m_changes;
}

std::string FileUtils::fullPath(const std::string& name) const {
    std::error_code error;
    if (name.empty()) return "";
    if (name.front() == '/') return fs::is_regular_file(name, error) ? name : "";

    const std::shared_lock guard(m_lock);
    // The error overload makes an unreadable or missing path count as not found instead of
    // throwing. With the package at "/app/" and "hd" added, "a.png" is tried in the writable
    // directory, then as "/app/hd/a.png", then as "/app/a.png".
    const auto found = [&](const std::string& path) { return fs::is_regular_file(path, error); };
    if (const std::string path = m_writablePath + name; found(path)) return path;
    for (const std::string& added : m_addedPaths) {
        const std::string path = (added.front() == '/' ? added : m_packagePath + added) + "/" + name;
        if (found(path)) return path;
    }
    const std::string path = m_packagePath + name;
    return found(path) ? path : "";
}

bool FileUtils::directoryExists(const std::string& name) const {
    std::error_code error;
    if (!name.empty() && name.front() == '/') return fs::is_directory(name, error);
    return fs::is_directory(writablePath() + name, error) || fs::is_directory(packagePath() + name, error);
}

std::string FileUtils::readFile(const std::string& name) const {
    const std::string path = fullPath(name);
    std::ifstream file(path, std::ios::binary | std::ios::ate);
    if (path.empty() || !file) return "";
    // Opened at its end, the file tells its size as the position; a failure gives -1, which is
    // raised to 0. The later resize cuts the text to what was really read.
    std::string bytes(static_cast<std::size_t>(std::max<std::streamoff>(file.tellg(), 0)), '\0');
    file.seekg(0);
    file.read(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    bytes.resize(static_cast<std::size_t>(file.gcount()));
    return bytes;
}

std::string FileUtils::inWritablePath(const std::string& name) const {
    return !name.empty() && name.front() == '/' ? name : writablePath() + name;
}

bool FileUtils::createDirectory(const std::string& name) const {
    std::error_code error;
    fs::create_directories(inWritablePath(name), error);
    // Asks again because `create_directories` also returns false when the directory was already
    // there.
    return fs::is_directory(inWritablePath(name), error);
}

bool FileUtils::removeFile(const std::string& name) const {
    std::error_code error;
    const std::string path = inWritablePath(name);
    // The first test keeps `remove` from deleting an empty directory.
    const bool isRemoved = fs::is_regular_file(path, error) && fs::remove(path, error);
    ++m_changes;
    return isRemoved;
}

bool FileUtils::writeFile(const std::string& name, std::string_view bytes) const {
    return writeFiles({{name, bytes}});
}

bool FileUtils::writeFiles(const std::map<std::string, std::string_view>& files) const {
    static std::atomic<unsigned> s_count = 0;  // two threads may write the same file
    // With the count at 7, "save.plist" is first written as "save.plist.part7", next to its
    // target, so that the rename stays within one folder.
    const std::string ending = ".part" + std::to_string(s_count++);
    bool isDone = std::ranges::all_of(files, [&](const auto& entry) {
        std::ofstream file(inWritablePath(entry.first) + ending, std::ios::binary | std::ios::trunc);
        file.write(entry.second.data(), static_cast<std::streamsize>(entry.second.size()));
        // Closed before the test, so that an error in flushing the last bytes counts too.
        file.close();
        return !file.fail();
    });
    // Once a part can't be written or a rename fails, the remaining parts are deleted instead of
    // renamed. Files renamed before the failure keep their new content.
    for (const auto& [name, bytes] : files) {
        const std::string path = inWritablePath(name);
        std::error_code error, ignored;
        if (isDone) fs::rename(path + ending, path, error);
        isDone = isDone && !error;
        if (!isDone) fs::remove(path + ending, ignored);
    }
    // Raised after the renames: whoever sees the new count finds the new files.
    ++m_changes;
    return isDone;
}

ValueMap FileUtils::readValueMap(const std::string& name) const {
    return parsePropertyList(readFile(name), name);
}

bool FileUtils::writeValueMap(const std::string& name, const ValueMap& map) const {
    return writeFile(name, writePropertyList(map));
}

}  // namespace engine
