#include "record/json/parsers/Reply.h"

namespace Orvanta {

ReplyObject ReplyObject::object(const char* key) const {
    const JsonValue* member = m_value ? JsonReader::find(*m_value, key) : nullptr;
    return member && member->IsObject() ? ReplyObject(*member) : ReplyObject();
}

Reply::Reply(const std::string& body) {
    if (parseJson(body, m_document)) m_value = &m_document;
}

JsonValue& Reply::forManagers() {
    if (!m_document.IsObject()) m_document.SetObject();
    return m_document;
}

}  // namespace Orvanta
