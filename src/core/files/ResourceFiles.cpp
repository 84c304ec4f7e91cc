/*
 * Finds and reads the game's data files and builds the paths of some resources. getFileData asks
 * the online cache first and falls back to readPackageFile, which picks between the masked and the
 * plain variant; loadFileToDoc and getOfflineString build on getFileData, so online texts reach
 * them too.
 */
#include "core/files/ResourceFiles.h"

#include <tinyxml.h>

#include <sstream>

#include "core/files/ByteHelper.h"
#include "core/text/TextHelpers.h"
#include "engine/io/FileUtils.h"
#include "engine/io/parseXml.h"
#include "server/downloads/OnlineFileCache.h"

namespace Orvanta {
namespace {

constexpr std::size_t kEndingLength = 4;  // ".xml", ".fsp"

// The data thread asks, too.
thread_local std::string s_offlineString;

// The name must end in four characters that can go: "ui/a.xml" with ".fsp" gives "ui/a.fsp". The
// callers check the ending first.
std::string withEnding(const std::string& name, const char* ending) {
    return name.substr(0, name.size() - kEndingLength) + ending;
}

}  // namespace

std::string getFileData(const std::string& name) {
    std::string text = OnlineFileCache::getInstance()->getFileData(name, false);
    // An empty online text counts as none.
    return text.empty() ? readPackageFile(name) : text;
}

std::string readPackageFile(const std::string& name) {
    const FileUtils& files = FileUtils::instance();
    if (!name.ends_with(".xml") && !name.ends_with(".fsp")) return files.readFile(name);
    // Either ending leads to the same pair of files, so a name that ends in ".fsp" can still be
    // answered by the ".xml" file.
    const std::string masked = withEnding(name, ".fsp");
    if (files.fileExists(masked)) return ByteHelper::unConfuseData(files.readFile(masked));
    return files.readFile(withEnding(name, ".xml"));
}

bool isPackageFile(const std::string& name) {
    const FileUtils& files = FileUtils::instance();
    // Looks in the package alone; a file that only the online cache holds gives false.
    return files.fileExists(name) || (name.ends_with(".xml") && files.fileExists(withEnding(name, ".fsp")));
}

void loadFileToDoc(const std::string& name, TiXmlDocument& document) {
    std::string text = getFileData(name);
    removeLFFromData(text);
    document.SetValue(name);
    parseXml(document, text);
}

void removeLFFromData(std::string& text) {
    // Works in place: kept never runs ahead of i, so no unread byte is overwritten. "a\r\nb"
    // becomes "a\nb", and a carriage return at the very end is dropped.
    std::size_t kept = 0;
    for (std::size_t i = 0; i < text.size(); ++i) {
        // The byte after a carriage return stays, whatever it is.
        if (text[i] == '\r' && ++i == text.size()) break;
        text[kept++] = text[i];
    }
    text.resize(kept);
}

std::string asFileName(std::string name) {
    const auto isSeparator = [](char character) {
        // The zero byte counts as well, since a C string path would end there.
        return character == '/' || character == '\\' || character == '\0';
    };
    std::ranges::replace_if(name, isSeparator, '_');
    return name;
}

std::string getLocaleResPathFile(const std::string& name) {
    return "localeRes/en/" + name;
}

std::string fullFileOfSoundEffect(const std::string& name, bool isUISound) {
    return (isUISound ? "wav_sound/uiEffect/" : "wav_sound/effect/") + name + ".ogg";
}

std::string fullFileOfSoundBg(const std::string& name, bool isUISound) {
    return (isUISound ? "wav_sound/uiEffect/" : "wav_sound/background/") + name + ".mp3";
}

const std::string& getOfflineString() {
    std::istringstream lines(getFileData("offlineMode.txt"));
    // The last line before the first empty one wins. When the file yields no line, the thread
    // keeps the value of its earlier call.
    for (std::string line; std::getline(lines, line) && !line.empty();) s_offlineString = line;
    return s_offlineString;
}

bool isOfflineVer() {
    return getOfflineString().find("yes") != std::string::npos;
}

}  // namespace Orvanta
