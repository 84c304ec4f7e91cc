#include "testing/server/ChineseTexts.h"

#include "core/text/CheckedFormat.h"
#include "testing/server/JsonText.h"
#include "testing/server/ServerTables.h"

namespace Orvanta {
namespace {

constexpr std::string_view kAnything = "%s";

// The game has the Chinese for it.
bool isKeyOfTheGame(const std::string& text) {
    return !ServerTables::findRow("data/LocalTextInfo/LocalTextInfo.json", "ID", text).isNone();
}

std::string translate(const std::string& text, const ValueMap& texts) {
    if (const auto known = texts.find(text); known != texts.end()) return known->second.asString();
    // Some replies carry JSON in a text.
    if (text.starts_with("{\"")) return jsonOfValue(inChinese(valueOfJson(text)));
    for (const auto& [english, chinese] : texts) {
        const std::size_t gap = english.find(kAnything);
        if (gap == std::string::npos) continue;
        const std::string before = english.substr(0, gap);
        const std::string after = english.substr(gap + kAnything.size());
        if (text.size() > before.size() + after.size() && text.starts_with(before) && text.ends_with(after) &&
            !isKeyOfTheGame(text))
            return formatChecked(chinese.asString(),
                                 {text.substr(gap, text.size() - before.size() - after.size())});
    }
    return text;
}

Value translate(const Value& value, const ValueMap& texts) {
    if (value.kind() == Value::Kind::text) return translate(value.asString(), texts);
    if (value.kind() == Value::Kind::list) {
        ValueList list = value.asList();
        for (Value& element : list) element = translate(element, texts);
        return list;
    }
    if (value.kind() != Value::Kind::map) return value;
    ValueMap map = value.asMap();
    for (auto& [name, member] : map) member = translate(member, texts);
    return map;
}

}  // namespace

Value inChinese(const Value& reply) {
    return translate(reply, ServerTables::readJson("stand-in/chinese.json").asMap());
}

}  // namespace Orvanta
