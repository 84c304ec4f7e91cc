#pragma once

#include <functional>
#include <vector>

#include "config/reading/Fields.h"
#include "record/json/JsonReader.h"

namespace Orvanta {

// A record's members as the server sends them: texts are found in any case of their key, numbers are no
// texts.
class OnlineFields final : public FieldSource {
public:
    explicit OnlineFields(const JsonValue& object) : m_object(object) {}

    int getInt(const char* name, int missing) const override;
    float getFloat(const char* name, float missing) const override;
    bool getBool(const char* name, bool missing) const override;
    std::string getString(const char* name, const std::string& missing) const override;

private:
    const JsonValue& m_object;
};

// The JSON form of a record that the server sends with the members of the package's table.
template <class Source, class Record>
RecordFields<Record> describeBy(const Fields<Record>& fields) {
    return RecordFields<Record>{}.then(
        [&fields](const JsonValue& object, Record& record) { fields.read(Source(object), record); });
}

// Visits the objects of the list `key`, in order; whatever else stands in it is skipped.
void forEachObject(const JsonValue& parent, const char* key,
                   const std::function<void(const JsonValue&)>& visit);

template <class Record>
std::vector<Record> readRecords(const JsonValue& parent, const char* key) {
    std::vector<Record> records;
    forEachObject(parent, key,
                  [&](const JsonValue& object) { JsonReader::autoConvert(object, records.emplace_back()); });
    return records;
}

// A list without records changes nothing.
template <class Record>
void updateRecords(const JsonValue& parent, const char* key, std::vector<Record>& records) {
    std::vector<Record> online = readRecords<Record>(parent, key);
    if (!online.empty()) records = std::move(online);
}

}  // namespace Orvanta
