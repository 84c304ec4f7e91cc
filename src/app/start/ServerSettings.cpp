#include "app/start/ServerSettings.h"

#include "engine/io/FileUtils.h"

namespace Orvanta {
namespace {

constexpr const char* kDefaultServer = "http://127.0.0.1:8080/";

std::string s_accountServer;
std::string s_paymentServer;
std::string s_version;

const Value* find(const ValueMap& map, const std::string& key) {
    const auto found = map.find(key);
    return found == map.end() ? nullptr : &found->second;
}

std::string readServer(const char* key) {
    const ValueMap settings = FileUtils::instance().readValueMap("server_settings.xml");
    const Value* current = find(settings, "current");
    const Value* profile = current ? find(settings, current->asString()) : nullptr;
    const Value* server = profile ? find(profile->asMap(), key) : nullptr;
    return server ? server->asString() : kDefaultServer;
}

std::string readVersion() {
    std::string version = FileUtils::instance().readFile("svn_info.txt");
    version.erase(version.find_last_not_of("\r\n") + 1);
    return version.empty() ? "0.0.1" : version;
}

}  // namespace

const std::string& SERVER::GetAccountServerPre() {
    if (s_accountServer.empty()) s_accountServer = readServer("account_server_pre");
    return s_accountServer;
}

const std::string& SERVER::GetPaymentServerPre() {
    if (s_paymentServer.empty()) s_paymentServer = readServer("payment_server_pre");
    return s_paymentServer;
}

void SERVER::readSettingsAgain() {
    s_accountServer.clear();
    s_paymentServer.clear();
    s_version.clear();
}

const std::string& GetSvnVersion() {
    if (s_version.empty()) s_version = readVersion();
    return s_version;
}

}  // namespace Orvanta
