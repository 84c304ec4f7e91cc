/*
 * Converts between `ValueMap` and XML property lists by way of a TinyXML tree. For reading,
 * `parseXml` builds the tree, and `readMap` and `readValue` call each other down through it. For
 * writing, `addMap`, `addValue` and `addText` build the tree, and a printer turns it into text.
 * The format has fewer kinds than `Value`, so both floating kinds become "real", and a map with
 * whole-number keys is read back with text keys.
 */
#include "engine/io/PropertyList.h"

#include <tinyxml.h>

#include <map>

#include "engine/io/parseXml.h"

namespace engine {
namespace {

// The top dictionary is at depth 0 and its values at 1; a value at depth 101 is read as none.
constexpr int kDeepest = 100;

// Process-wide in the parser: set before any thread reads a file.
[[maybe_unused]] const bool kSpacesKept = (TiXmlBase::SetCondenseWhiteSpace(false), true);

// Joins the direct texts, as a comment can split them: "a<!-- x -->b" gives "ab".
std::string textOf(const TiXmlElement& element) {
    std::string text;
    for (const TiXmlNode* node = element.FirstChild(); node; node = node->NextSibling())
        if (node->ToText()) text += node->Value();
    return text;
}

Value readValue(const TiXmlElement& element, int depth);

ValueMap readMap(const TiXmlElement& dictionary, int depth) {
    ValueMap map;
    for (const TiXmlElement* key = dictionary.FirstChildElement("key"); key;
         key = key->NextSiblingElement("key"))
        if (const TiXmlElement* value = key->NextSiblingElement()) {
            // A key's value is the element right after it. In key a, key b, integer 1, the key a
            // meets another key, which reads as none, and is dropped. Of equal keys the last wins.
            Value read = readValue(*value, depth + 1);
            if (!read.isNone()) map[textOf(*key)] = std::move(read);
        }
    return map;
}

Value readValue(const TiXmlElement& element, int depth) {
    const std::string kind = element.Value();
    if (depth > kDeepest) return {};
    if (kind == "dict") return readMap(element, depth);
    if (kind == "array") {
        ValueList list;
        // Unlike in maps, an unknown item stays in the list as none, so that the later ones keep
        // their index.
        for (const TiXmlElement* item = element.FirstChildElement(); item; item = item->NextSiblingElement())
            list.push_back(readValue(*item, depth + 1));
        return list;
    }
    if (kind == "true") return true;
    if (kind == "false") return false;
    if (kind == "integer") return Value(textOf(element)).asInt();
    if (kind == "real") return Value(textOf(element)).asDouble();
    if (kind == "string") return textOf(element);
    return {};
}

void addText(TiXmlElement& parent, const char* kind, const std::string& text) {
    // Linking hands the element to its parent, which deletes it; the same holds for every node
    // made here.
    auto* element = new TiXmlElement(kind);
    if (!text.empty()) {
        auto* content = new TiXmlText(text);
        // The parser drops blank texts that are not marked as data.
        content->SetCDATA(text.find_first_not_of(" \t\r\n") == std::string::npos);
        element->LinkEndChild(content);
    }
    parent.LinkEndChild(element);
}

void addValue(TiXmlElement& parent, const Value& value);

// Sorted, so that equal maps give equal files.
template <class Map, class KeyText>
void addMap(TiXmlElement& parent, const Map& map, KeyText keyText) {
    auto* dictionary = new TiXmlElement("dict");
    // Sorted by the key's own type: whole numbers 2 and 10 stand in that order, but as text "10"
    // comes before "2".
    for (const auto& [key, value] : std::map<typename Map::key_type, Value>(map.begin(), map.end())) {
        // Skipped together with its key, since a lone key would be followed by the next key
        // instead of a value.
        if (value.isNone()) continue;
        addText(*dictionary, "key", keyText(key));
        addValue(*dictionary, value);
    }
    parent.LinkEndChild(dictionary);
}

void addValue(TiXmlElement& parent, const Value& value) {
    switch (value.kind()) {
        case Value::Kind::none:
            break;
        case Value::Kind::boolean:
            addText(parent, value.asBool() ? "true" : "false", "");
            break;
        case Value::Kind::byte:
        case Value::Kind::integer:
        case Value::Kind::unsignedInteger:
            addText(parent, "integer", value.asString());
            break;
        case Value::Kind::floating:
        case Value::Kind::doubled:
            addText(parent, "real", value.asString());
            break;
        case Value::Kind::text:
            addText(parent, "string", value.asString());
            break;
        case Value::Kind::map:
            addMap(parent, value.asMap(), [](const std::string& key) { return key; });
            break;
        case Value::Kind::intMap:
            addMap(parent, value.asIntMap(), [](int key) { return std::to_string(key); });
            break;
        case Value::Kind::list: {
            auto* list = new TiXmlElement("array");
            for (const Value& item : value.asList()) addValue(*list, item);
            parent.LinkEndChild(list);
        }
    }
}

}  // namespace

ValueMap parsePropertyList(const std::string& text, const std::string& file) {
    if (text.empty()) return {};
    TiXmlDocument document(file);
    parseXml(document, text, TIXML_ENCODING_UTF8);
    // After a fault the part of the tree that was built is not used. The root's name isn't looked
    // at.
    const TiXmlElement* root = document.Error() ? nullptr : document.RootElement();
    const TiXmlElement* top = root ? root->FirstChildElement("dict") : nullptr;
    return top ? readMap(*top, 0) : ValueMap();
}

std::string writePropertyList(const ValueMap& map) {
    TiXmlDocument document;
    document.LinkEndChild(new TiXmlDeclaration("1.0", "UTF-8", ""));
    auto* root = new TiXmlElement("plist");
    root->SetAttribute("version", "1.0");
    document.LinkEndChild(root);
    addMap(*root, map, [](const std::string& key) { return key; });
    TiXmlPrinter printer;
    // Prints without indents and line breaks.
    printer.SetStreamPrinting();
    document.Accept(&printer);
    return printer.Str();
}

}  // namespace engine
