/*
 * Turns layout files into trees of plain elements and keeps them in a cache. On a miss, `get` has
 * `parse` read the file and `readElement` copy the XML tree, which is then no longer needed. The
 * mutex guards only the map: documents are shared and constant, so those in use outlive
 * `clearCache`.
 */
#include "engine/layout/LayoutDocument.h"

#include <tinyxml.h>

#include "engine/io/FileUtils.h"
#include "engine/io/parseXml.h"

namespace engine {

namespace {

using Element = LayoutDocument::Element;
using Document = std::shared_ptr<const LayoutDocument>;

struct Cache {
    std::mutex lock;
    std::unordered_map<std::string, Document> documents;
};

Cache& cache() {
    static Cache instance;
    return instance;
}

// Calls itself for each level, which stays bounded because `parseXml` leaves too deep a document
// empty. Texts and comments are passed over.
Element readElement(const TiXmlElement& xml) {
    std::map<std::string, std::string> attributes;
    for (auto* attribute = xml.FirstAttribute(); attribute; attribute = attribute->Next())
        attributes.emplace(attribute->NameTStr(), attribute->ValueStr());
    Element element{{xml.ValueStr(), std::move(attributes)}, {}, xml.Row()};
    for (auto* child = xml.FirstChildElement(); child; child = child->NextSiblingElement())
        element.children.push_back(readElement(*child));
    return element;
}

Document parse(const std::string& file, std::string& problem) {
    const std::string text = FileUtils::instance().readFile(file);
    if (text.empty()) {
        problem = file + ": missing or empty";
        return nullptr;
    }
    // Left without a name, so that `parseXml` reports nothing and the fault goes to the caller in
    // `problem`.
    TiXmlDocument xml;
    parseXml(xml, text, TIXML_ENCODING_UTF8);
    if (xml.Error()) {
        problem = file + ":" + std::to_string(xml.ErrorRow()) + ": " + xml.ErrorDesc();
        return nullptr;
    }
    const TiXmlElement* top = xml.RootElement();
    // The outer "layout" element is only a wrapper; its first child element becomes the root, and
    // further ones are not read.
    const TiXmlElement* root = top && top->ValueStr() == "layout" ? top->FirstChildElement() : nullptr;
    if (!root) {
        problem = file + ": no layout";
        return nullptr;
    }
    return std::make_shared<LayoutDocument>(LayoutDocument{readElement(*root)});
}

}  // namespace

Document LayoutDocument::get(const std::string& file, std::string& problem) {
    {
        const std::lock_guard guard(cache().lock);
        const auto found = cache().documents.find(file);
        if (found != cache().documents.end()) return found->second;
    }
    // Parsed without the lock, so that a slow file holds up no other thread. If two threads parse
    // the same file, `emplace` keeps the first document and both get that one.
    Document document = parse(file, problem);
    if (!document) return nullptr;
    const std::lock_guard guard(cache().lock);
    return cache().documents.emplace(file, std::move(document)).first->second;
}

void LayoutDocument::clearCache() {
    const std::lock_guard guard(cache().lock);
    cache().documents.clear();
}

}  // namespace engine
