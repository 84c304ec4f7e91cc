#include "server/transport/ServerReply.h"

#include "record/json/parsers/Reply.h"

namespace Orvanta {

bool ServerReply::isSilence() const {
    const bool isCutOff = isOk() && body.starts_with('{') && !Reply(body);
    return isTransportFailure() || code == ReturnCodes::RET_EMPTY_CODE || isCutOff;
}

}  // namespace Orvanta
