#include "record/json/parsers/Reply.h"

#include "core/base/ClampedNumbers.h"

namespace Orvanta {
namespace {

bool s_lacksNews = false;

}  // namespace

void ReplyObject::expect(const char* key) const {
    if (m_value && !JsonReader::find(*m_value, key)) s_lacksNews = true;
}

const ReplyObject& ReplyObject::readCount(const char* key, int& out) const {
    return read(key, out, clampedSum(out, 1));
}

bool ReplyObject::hasLackedNews() {
    return std::exchange(s_lacksNews, false);
}

ReplyObject ReplyObject::object(const char* key) const {
    const JsonValue* member = m_value ? JsonReader::find(*m_value, key) : nullptr;
    return member && member->IsObject() ? ReplyObject(*member) : ReplyObject();
}

bool ReplyObject::hasNumber(const char* key) const {
    const JsonValue* member = m_value ? JsonReader::find(*m_value, key) : nullptr;
    return member && (member->IsNumber() || member->IsString() || member->IsBool());
}

Reply::Reply(const std::string& body) {
    if (parseJson(body, m_document)) m_value = &m_document;
}

JsonValue& Reply::forManagers() {
    if (!m_document.IsObject()) m_document.SetObject();
    return m_document;
}

}  // namespace Orvanta
