#include "record/json/JsonReader.h"

#include <algorithm>
#include <cctype>
#include <cstdlib>
#include <limits>

#include "config/ConfigDataManager.h"
#include "core/files/NameLookups.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Numbers.h"

namespace Orvanta {

namespace {

const std::string kNothing = "null";

const JsonValue* findText(const JsonValue& value, const char* key) {
    const JsonValue* member = JsonReader::find(value, key);
    return member && member->IsString() ? member : nullptr;
}

const JsonValue* findNumber(const JsonValue& value, const char* key) {
    if (NameLookups::listener) NameLookups::listener->onMember(key, NameLookups::Kind::number);
    return JsonReader::find(value, key);
}

std::string inCase(std::string key, int (*convert)(int)) {
    for (char& character : key) {
        if (static_cast<unsigned char>(character) < 0x80) character = static_cast<char>(convert(character));
    }
    return key;
}

std::string textOf(const JsonValue& value) {
    return std::string(value.GetString(), value.GetStringLength());
}

int truncated(double number) {
    return engine::Value(number).asInt();
}

}  // namespace

const JsonValue* JsonReader::find(const JsonValue& value, const char* key) {
    if (NameLookups::listener) NameLookups::listener->onMember(key, NameLookups::Kind::text);
    if (!value.IsObject()) return nullptr;
    const auto member = value.FindMember(key);
    return member == value.MemberEnd() ? nullptr : &member->value;
}

int JsonReader::getInt(const JsonValue& value, const char* key, int fallback) {
    getValueByKey(value, key, fallback);
    return fallback;
}

float JsonReader::getFloat(const JsonValue& value, const char* key, float fallback) {
    getValueByKey(value, key, fallback);
    return fallback;
}

std::string JsonReader::getString(const JsonValue& value, const char* key, std::string fallback) {
    getValueByKey(value, key, fallback);
    return fallback;
}

bool JsonReader::getBool(const JsonValue& value, const char* key, bool fallback) {
    getValueByKey(value, key, fallback);
    return fallback;
}

bool JsonReader::isUInt64(const char* key, const JsonValue& value) {
    const JsonValue* member = find(value, key);
    return member && member->IsUint64();
}

std::uint64_t JsonReader::getUInt64(const JsonValue& value, const char* key, std::uint64_t fallback) {
    getValueByKey(value, key, fallback);
    return fallback;
}

int JsonReader::getConfigInt(const JsonValue& value, const char* key, int fallback) {
    const JsonValue* text = findText(value, key);
    return text && textOf(*text) == kNothing ? fallback : getInt(value, key, fallback);
}

std::string JsonReader::getConfigString(const JsonValue& value, const char* key,
                                        const std::string& fallback) {
    const JsonValue* member = find(value, key);
    if (!member) return fallback;
    if (member->IsInt()) return std::to_string(member->GetInt());
    if (member->IsDouble()) return createStringFromFormat("%g", member->GetFloat());
    return member->IsString() && textOf(*member) != kNothing ? textOf(*member) : fallback;
}

void JsonReader::getValueByKey(const JsonValue& value, const char* key, int& out) {
    const JsonValue* member = findNumber(value, key);
    if (!member) return;
    if (member->IsInt()) {
        out = member->GetInt();
    } else if (member->IsDouble()) {
        out = truncated(member->GetDouble());
    } else if (member->IsString()) {
        out = toInt(member->GetString());
    } else if (member->IsBool()) {
        out = member->GetBool() ? 1 : 0;
    }
}

void JsonReader::getValueByKey(const JsonValue& value, const char* key, float& out) {
    if (const JsonValue* member = findNumber(value, key)) autoConvert(*member, out);
}

void JsonReader::getValueByKey(const JsonValue& value, const char* key, bool& out) {
    if (const JsonValue* member = find(value, key)) autoConvert(*member, out);
}

void JsonReader::getValueByKey(const JsonValue& value, const char* key, std::string& out) {
    const JsonValue* text = findText(value, key);
    if (!text && shouldParseStrUpperLowerCheck) text = findText(value, inCase(key, std::tolower).c_str());
    if (!text && shouldParseStrUpperLowerCheck) text = findText(value, inCase(key, std::toupper).c_str());
    if (text) out.assign(text->GetString(), text->GetStringLength());
}

void JsonReader::getValueByKey(const JsonValue& value, const char* key, std::uint64_t& out) {
    const JsonValue* member = find(value, key);
    if (!member) return;
    if (member->IsUint64()) {
        out = member->GetUint64();
    } else if (member->IsInt()) {
        out = static_cast<std::uint64_t>(member->GetInt64());
    }
}

void JsonReader::autoConvert(const JsonValue& value, int& out) {
    if (value.IsInt()) out = value.GetInt();
}

void JsonReader::autoConvert(const JsonValue& value, float& out) {
    if (value.IsDouble() || value.IsInt()) {
        out = static_cast<float>(value.GetDouble());
    } else if (value.IsString()) {
        out = static_cast<float>(readNumber(value.GetString()));
    }
}

void JsonReader::autoConvert(const JsonValue& value, bool& out) {
    if (value.IsBool()) out = value.GetBool();
}

void JsonReader::autoConvert(const JsonValue& value, std::string& out) {
    if (value.IsString()) out.assign(value.GetString(), value.GetStringLength());
}

void JsonReader::autoConvert(const JsonValue& value, std::uint64_t& out) {
    if (value.IsUint64()) {
        out = value.GetUint64();
    } else if (value.IsInt64()) {
        out = static_cast<std::uint64_t>(value.GetInt64());
    } else if (value.IsDouble()) {
        constexpr double kEnd = 18446744073709551616.0;
        const double number = value.GetDouble();
        out = number >= kEnd ? std::numeric_limits<std::uint64_t>::max()
                             : static_cast<std::uint64_t>(std::max(number, 0.0));
    } else if (value.IsString()) {
        out = static_cast<std::uint64_t>(std::strtoll(value.GetString(), nullptr, 10));
    } else if (value.IsBool()) {
        out = value.GetBool() ? 1 : 0;
    }
}

void JsonReader::autoConvert(const JsonValue& value, std::map<int, int>& out) {
    std::map<int, int> places;
    getIntKeyValueMap(value, kBoxKey<std::map<int, int>>, places);
    out.merge(places);
}

void JsonReader::autoConvert(const JsonValue& value, std::list<std::string>& out) {
    const JsonValue* texts = value.IsArray() ? &value : find(value, kBoxKey<std::list<std::string>>);
    if (!texts || !texts->IsArray()) return;
    for (const JsonValue& text : texts->GetArray()) {
        if (text.IsString()) out.push_back(textOf(text));
    }
}

void JsonReader::getSetList(const JsonValue& value, const char* key, std::set<std::string>& out) {
    const JsonValue* texts = find(value, key);
    if (!texts || !texts->IsArray()) return;
    out.clear();
    for (const JsonValue& text : texts->GetArray())
        out.insert(text.IsString() ? textOf(text) : std::string());
}

void JsonReader::getVectorAsMap(const JsonValue& value, const char* key,
                                std::vector<std::pair<std::string, int>>& out) {
    const JsonValue* numbers = find(value, key);
    if (!numbers || !numbers->IsObject()) return;
    std::map<std::string, std::size_t> places;
    for (const auto& member : numbers->GetObject()) {
        const auto [place, isNew] = places.emplace(textOf(member.name), out.size());
        if (isNew) out.emplace_back(place->first, 0);
        autoConvert(member.value, out[place->second].second);
    }
}

void JsonReader::getCustomValue(const JsonValue& value, engine::Value& out) {
    if (value.IsBool()) {
        out = value.GetBool();
    } else if (value.IsUint64()) {
        out = static_cast<int>(value.GetUint64());
    } else if (value.IsInt64()) {
        out = static_cast<int>(value.GetInt64());
    } else if (value.IsDouble()) {
        out = value.GetDouble();
    } else if (value.IsString()) {
        out = textOf(value);
    } else if (value.IsArray()) {
        engine::ValueList list(value.Size());
        for (rapidjson::SizeType i = 0; i < value.Size(); ++i) getCustomValue(value[i], list[i]);
        out = std::move(list);
    } else if (value.IsObject()) {
        engine::ValueMap map;
        for (const auto& member : value.GetObject()) getCustomValue(member.value, map[textOf(member.name)]);
        out = std::move(map);
    } else {
        out = {};
    }
}

std::string JsonReader::translateNetworkHeadIconToLocalIcon(const std::string& icon) {
    const bool isPicture = !icon.empty() && !(icon[0] >= '0' && icon[0] <= '9');
    return isPicture ? icon : getHeadIcon(toInt(icon.c_str()));
}

std::string JsonReader::getHeadIcon(int index) {
    const std::vector<std::string>& icons = ConfigDataManager::getInstance()->getHeadIconVec();
    const bool isKnown = index >= 0 && index < static_cast<int>(icons.size());
    return isKnown ? icons[index] : "UI/ActivityUI/Hd_Wenhao.png";
}

int JsonReader::toInt(const char* text) {
    constexpr long kLowest = std::numeric_limits<int>::min();
    constexpr long kHighest = std::numeric_limits<int>::max();
    return static_cast<int>(std::clamp(std::strtol(text, nullptr, 10), kLowest, kHighest));
}

}  // namespace Orvanta
