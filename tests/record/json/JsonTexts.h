#pragma once

#include <gtest/gtest.h>

#include <string>

#include "record/json/JsonCreator.h"
#include "record/json/JsonReader.h"
#include "record/json/JsonWriter.h"

namespace Orvanta {

inline JsonDocument parsed(const std::string& text) {
    JsonDocument document;
    EXPECT_TRUE(parseJson(text, document)) << text;
    return document;
}

// The record after a reply was read over it.
template <class T>
T readOver(T record, const std::string& text) {
    JsonReader::autoConvert(parsed(text), record);
    return record;
}

template <class T>
T readNew(const std::string& text) {
    return readOver(T(), text);
}

// As a request carries it.
template <class T>
std::string written(const T& record) {
    JsonDocument document;
    JsonValue value;
    getJsonObj(record, value, document.GetAllocator());
    return JsonCreator::getStringFromJson(value);
}

// All members that a record type knows, whatever their use.
template <class T>
std::string content(const T& record) {
    JsonDocument document;
    document.SetObject();
    for (const RecordField<T>& field : recordFields<T>().fields()) {
        field.write(record, document, document.GetAllocator());
    }
    return JsonCreator::getStringFromJson(document);
}

}  // namespace Orvanta
