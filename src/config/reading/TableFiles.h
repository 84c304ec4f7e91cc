#pragma once

#include <rapidjson/fwd.h>

#include <functional>
#include <string>
#include <vector>

#include "config/reading/Fields.h"
#include "core/base/FindRecord.h"

class TiXmlDocument;

namespace Orvanta {

// Visits the objects of a JSON table, an array of objects, in order.
void forEachObject(const std::string& path, const std::function<void(const rapidjson::Value&)>& visit);
void forEachObject(const rapidjson::Value& table, const std::function<void(const rapidjson::Value&)>& visit);

// Visits the children of an XML file's root element in order, those of one name or all.
void forEachElement(const std::string& path, const char* name,
                    const std::function<void(const TiXmlElement&)>& visit);

// The same for the children of an element, which may be null.
void forEachChild(const TiXmlElement* parent, const char* name,
                  const std::function<void(const TiXmlElement&)>& visit);

// The same for an element, which may be null, and those that follow it.
void forEachFrom(const TiXmlElement* first, const std::function<void(const TiXmlElement&)>& visit);

// The first child of a name, or null; so is the parent's child when there is no parent.
const TiXmlElement* firstChild(const TiXmlElement* parent, const char* name);

// Reads a record from the first child of a name. Without one it keeps the values of a fresh record, which
// may differ from the defaults of missing attributes.
template <class Record>
void readChild(const TiXmlElement* parent, const char* name, const Fields<Record>& fields, Record& record) {
    if (const TiXmlElement* child = firstChild(parent, name)) fields.read(child, record);
}

// Appends a record for each of these children.
template <class Record>
void readChildren(const TiXmlElement* parent, const char* name, const Fields<Record>& fields,
                  std::vector<Record>& list) {
    forEachChild(parent, name, [&](const TiXmlElement& child) { fields.read(&child, list.emplace_back()); });
}

// The lines of a list file; the first empty one ends it.
enum class LineEdges { trimmed, kept };
std::vector<std::string> readLineList(const std::string& path, LineEdges edges);

// Appends a record for each object.
template <class Record>
void loadJsonList(const std::string& path, const Fields<Record>& fields, std::vector<Record>& list) {
    forEachObject(path, [&](const rapidjson::Value& object) { fields.read(object, list.emplace_back()); });
}

// Adds a record for each object under its id; the first record of an id stays.
template <class Map, class Record, class Owner, class Key>
void loadJsonTable(const std::string& path, const Fields<Record>& fields, Key Owner::*id, Map& table) {
    forEachObject(path, [&](const rapidjson::Value& object) {
        Record record;
        fields.read(object, record);
        const Key key = record.*id;
        table.emplace(key, std::move(record));
    });
}

}  // namespace Orvanta
