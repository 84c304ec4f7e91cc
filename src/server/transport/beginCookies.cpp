#include "server/transport/beginCookies.h"

#include "engine/io/FileUtils.h"
#include "engine/net/HttpClient.h"

namespace Orvanta {

void beginCookies() {
    HttpClient::instance().enableCookies(FileUtils::instance().writablePath() + "cookieFile.txt");
}

}  // namespace Orvanta
