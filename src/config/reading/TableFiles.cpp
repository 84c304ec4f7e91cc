/*
 * Walks JSON arrays and XML elements for the table loaders, calling back for each match, and reads
 * plain line lists into a vector. The overloads that take a path parse the file and leave the walk
 * to those that take a parsed value or element. A JSON value that is no array, or a document
 * without a root, gives no visits. The parsed documents are locals, so what a callback receives
 * must not be kept after the call.
 */
#include "config/reading/TableFiles.h"

#include <rapidjson/document.h>
#include <tinyxml.h>

#include <sstream>

#include "config/ConfigDataManager.h"
#include "core/files/ResourceFiles.h"
#include "engine/io/parseXml.h"

namespace Orvanta {
namespace {

// Files come from Windows editors too: every line end becomes one line feed.
std::string withLineFeeds(const std::string& text) {
    std::string result;
    result.reserve(text.size());
    for (std::size_t i = 0; i < text.size(); ++i) {
        // A "\r" before "\n" is dropped and a lone one is replaced: "a\r\nb\rc" becomes "a\nb\nc".
        if (text[i] != '\r')
            result += text[i];
        else if (i + 1 == text.size() || text[i + 1] != '\n')
            result += '\n';
    }
    return result;
}

// A line of nothing but blanks stays as it is.
std::string trimmed(const std::string& line) {
    constexpr const char* kBlanks = " \r\n\t";
    const std::size_t first = line.find_first_not_of(kBlanks);
    if (first == std::string::npos) return line;
    // Both ends count, hence the + 1: in "  ab " they are at 2 and 3, which gives 2 characters.
    return line.substr(first, line.find_last_not_of(kBlanks) - first + 1);
}

}  // namespace

void forEachObject(const std::string& path, const std::function<void(const rapidjson::Value&)>& visit) {
    rapidjson::Document document;
    ConfigDataManager::getJsonFromFile(path, document);
    forEachObject(document, visit);
}

void forEachObject(const rapidjson::Value& table, const std::function<void(const rapidjson::Value&)>& visit) {
    if (!table.IsArray()) return;
    for (const rapidjson::Value& object : table.GetArray())
        if (object.IsObject()) visit(object);
}

void forEachElement(const std::string& path, const char* name,
                    const std::function<void(const TiXmlElement&)>& visit) {
    TiXmlDocument document(path);
    parseXml(document, withLineFeeds(getFileData(path)));
    forEachChild(document.RootElement(), name, visit);
}

void forEachChild(const TiXmlElement* parent, const char* name,
                  const std::function<void(const TiXmlElement&)>& visit) {
    if (!parent) return;
    for (const TiXmlElement* child = parent->FirstChildElement(); child; child = child->NextSiblingElement())
        if (!name || child->ValueStr() == name) visit(*child);
}

void forEachFrom(const TiXmlElement* first, const std::function<void(const TiXmlElement&)>& visit) {
    for (const TiXmlElement* element = first; element; element = element->NextSiblingElement())
        visit(*element);
}

const TiXmlElement* firstChild(const TiXmlElement* parent, const char* name) {
    return parent ? parent->FirstChildElement(name) : nullptr;
}

std::vector<std::string> readLineList(const std::string& path, LineEdges edges) {
    std::vector<std::string> lines;
    std::istringstream text(getFileData(path));
    // The check for an empty line comes before trimming, so a line of blanks does not end the
    // list.
    for (std::string line; std::getline(text, line) && !line.empty();)
        lines.push_back(edges == LineEdges::trimmed ? trimmed(line) : line);
    return lines;
}

}  // namespace Orvanta
