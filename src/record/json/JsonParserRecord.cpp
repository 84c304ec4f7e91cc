#include "features/policy/PolicyMgr.h"
#include "record/json/JsonParser.h"
#include "record/json/Reply.h"

namespace Orvanta {

void JsonParser::parsePolicyProps(const JsonValue& value) {
    const JsonValue* props = JsonReader::find(value, "policyProps");
    if (props && props->IsArray()) {
        ReplyObject(value).read("policyProps", PolicyMgr::getInstance()->m_policyProps, {});
    }
}

}  // namespace Orvanta
