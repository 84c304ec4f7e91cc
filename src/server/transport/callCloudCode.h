#pragma once

#include <functional>
#include <string>

#include "server/transport/ServerReply.h"

namespace engine {
class HttpReply;
}

namespace Orvanta {

// Who waits for a reply. What the game asks by itself shows no indicator and no failure, and is given up
// sooner (`UnseenPatience`).
enum class Asker { player, game };

// The one way to the servers: posts a JSON text, packed and enciphered, and hands over the reply. `done` runs
// once, on the main thread; whatever happens, it gets a code, unless somebody has logged in meanwhile.
// `ServerRequest` does the rest of a request.
void callCloudCode(const std::function<void(const ServerReply&)>& done, const std::string& url,
                   const std::string& body, const std::string& functionName, Asker asker = Asker::player);

// Reads a reply that arrived with status 200; answers its body.
std::string getResponseStr(const HttpReply& response, std::string& code);

}  // namespace Orvanta
