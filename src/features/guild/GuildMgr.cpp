#include "features/guild/GuildMgr.h"

#include "features/social/chat/ChatMgr.h"

namespace Orvanta {

void GuildMgr::loadConfigs() {
    NOT_BUILT("GuildMgr::loadConfigs");
}

void GuildMgr::setNwRoleConfigs(const std::vector<GuildRoleNodeConfig>& roles) {
    m_roleConfigs.clear();
    for (const GuildRoleNodeConfig& role : roles) m_roleConfigs[role.role] = role;
}

int GuildMgr::getCurUserMoney() const {
    return NOT_BUILT("GuildMgr::getCurUserMoney");
}

void GuildMgr::curUserCostMoney(int) {
    NOT_BUILT("GuildMgr::curUserCostMoney");
}

void GuildMgr::refreshMyGuildInfo() {
    NOT_BUILT("GuildMgr::refreshMyGuildInfo");
    notify(&IGuildObserver::OBS_OnGetMyGuildInfo, false, false, std::string("NetworkError_9999"));
}

void GuildMgr::refreshMyname() {
    NOT_BUILT("GuildMgr::refreshMyname");
}

int GuildMgr::getDonateCount() const {
    return NOT_BUILT("GuildMgr::getDonateCount");
}

GuildMgr::~GuildMgr() {
    ChatMgr::getInstance()->RemoveObserver(this);
}

bool GuildMgr::sendMessage(const std::string&) {
    return NOT_BUILT("GuildMgr::sendMessage");
}

void GuildMgr::sendChangeName() {
    NOT_BUILT("GuildMgr::sendChangeName");
}

void GuildMgr::onChatKitNotify(const ValueMap&) {
    NOT_BUILT("GuildMgr::onChatKitNotify");
}

}  // namespace Orvanta
