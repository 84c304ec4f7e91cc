#include "core/text/TextHelpers.h"

#include <cstdarg>
#include <cstdio>
#include <cstdlib>

#include "engine/base/Numbers.h"
#include "engine/io/FileUtils.h"

namespace Orvanta {
namespace {

// The pieces in front of the first empty one.
std::vector<std::string> splitToLeadingPieces(const std::string& text, const std::string& separator) {
    if (separator.empty()) return {};
    std::vector<std::string> pieces = splitToStringVector(text, separator);
    pieces.erase(std::find(pieces.begin(), pieces.end(), ""), pieces.end());
    return pieces;
}

int characterWidth(char lead) {
    const auto byte = static_cast<unsigned char>(lead);
    if (byte < 0xC0) return 1;
    if (byte < 0xE0) return 2;
    if (byte < 0xF0) return 3;
    if (byte < 0xF8) return 4;
    return byte < 0xFC ? 5 : 6;
}

template <class T>
int indexOf(const std::vector<T>& values, const T& value) {
    const auto found = std::find(values.begin(), values.end(), value);
    return found == values.end() ? -1 : static_cast<int>(found - values.begin());
}

}  // namespace

std::string createStringFromFormat(const char* format, ...) {
    const PlainNumbers plain;
    char buffer[10240] = "";
    va_list arguments;
    va_start(arguments, format);
    std::vsnprintf(buffer, sizeof buffer, format, arguments);
    va_end(arguments);
    return buffer;
}

std::list<std::string> splitToStringList(std::string text, std::string separator) {
    const std::vector<std::string> pieces = splitToLeadingPieces(text, separator);
    return {pieces.begin(), pieces.end()};
}

std::vector<int> splitToIntVector(std::string text, std::string separator) {
    std::vector<int> numbers;
    for (const std::string& piece : splitToLeadingPieces(text, separator)) {
        numbers.push_back(std::atoi(piece.c_str()));
    }
    return numbers;
}

std::vector<float> splitToFloatVector(std::string text, std::string separator) {
    std::vector<float> numbers;
    for (const std::string& piece : splitToLeadingPieces(text, separator)) {
        numbers.push_back(static_cast<float>(readNumber(piece)));
    }
    return numbers;
}

std::vector<std::string> splitToStringVector(const std::string& text, const std::string& separator) {
    if (text.empty()) return {};
    if (separator.empty()) return {text};
    const std::string closed = text + separator;
    std::vector<std::string> pieces;
    std::size_t start = 0;
    for (std::size_t end; (end = closed.find(separator, start)) != std::string::npos;
         start = end + separator.size()) {
        pieces.push_back(closed.substr(start, end - start));
    }
    return pieces;
}

std::set<std::string> splitToStringSet(const std::string& text, const std::string& separator) {
    const std::vector<std::string> pieces = splitToStringVector(text, separator);
    return {pieces.begin(), pieces.end()};
}

std::string replaceAllStr(std::string text, const std::string& pattern, const std::string& replacement) {
    if (pattern.empty()) return text;
    std::string result;
    std::size_t start = 0;
    for (std::size_t end; (end = text.find(pattern, start)) != std::string::npos;
         start = end + pattern.size()) {
        result.append(text, start, end - start).append(replacement);
    }
    return result.append(text, start);
}

void removeCharactorInString(std::string& text, std::string pattern) {
    if (pattern.empty()) return;
    for (std::size_t found; (found = text.find(pattern)) != std::string::npos;) text.erase(found, 1);
}

std::string& strTolower(std::string& text) {
    for (char& letter : text) {
        if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
    }
    return text;
}

int UTF8Split(int bytes, const std::string& text) {
    std::size_t covered = 0;
    while (bytes > 0 && covered < static_cast<std::size_t>(bytes) && covered < text.size()) {
        covered += characterWidth(text[covered]);
    }
    return static_cast<int>(covered);
}

int UTF8Count(const std::string& text) {
    int count = 0;
    for (std::size_t i = 0; i < text.size(); i += characterWidth(text[i])) ++count;
    return count;
}

std::string cutStringToSize(const std::string& text, int bytes) {
    const auto kept = static_cast<std::size_t>(UTF8Split(bytes, text));
    return kept < text.size() ? text.substr(0, kept) + "..." : text;
}

std::string avatar2AvatarSmall(std::string path) {
    static const std::string kFolder = "avatar";
    const std::size_t found = path.rfind(kFolder);
    if (found == std::string::npos) return path;
    std::string small = path;
    small.replace(found, kFolder.size(), "avatar_small");
    return FileUtils::instance().fileExists(small) ? small : path;
}

int isInVector(const std::vector<int>& values, int value) {
    return indexOf(values, value);
}
int isInVector(const std::vector<std::string>& values, const std::string& value) {
    return indexOf(values, value);
}

int getTypeIdByString(const std::string&) {
    return 0;
}

}  // namespace Orvanta
