#pragma once

#include <string>

#include "server/transport/ReturnCodes.h"

namespace Orvanta {

// A server's answer: a code of four characters and, mostly, a JSON text.
struct ServerReply {
    std::string code;
    std::string body;

    bool isOk() const { return code == ReturnCodes::RET_OK; }
    // The account is barred, or plays on another device: the game can only end.
    bool endsTheGame() const {
        return code == ReturnCodes::RET_FORBIDDEN_PLAY || code == ReturnCodes::RET_REPEAT_LOGIN;
    }
    // No server answered: perhaps it has never heard of the request.
    bool isTransportFailure() const {
        return code == ReturnCodes::RET_NO_RESPONSE || code == ReturnCodes::RET_NETFAILED;
    }
    // Nobody knows whether the server has done what it was asked: no answer, or one that can't be read.
    bool isSilence() const;
    // It refuses now what it may accept later, or after the next login.
    bool isTrouble() const {
        return code == ReturnCodes::RET_SAVE_DATA_ERROR || code == ReturnCodes::RET_REDIS_NOT_PING ||
               code == ReturnCodes::RET_LOGIN_OUT_OF_DATA;
    }
    // A failure for the player: mostly a key of the text table; empty when the server has said nothing.
    std::string getWords() const {
        const bool isOwnCode = code == ReturnCodes::RET_DONE_UNHEARD || code == ReturnCodes::RET_OVERTAKEN;
        if (isTransportFailure() || isTrouble() || isOwnCode) return "NetworkError_" + code;
        return body.starts_with('{') ? "" : body;
    }
};

}  // namespace Orvanta
