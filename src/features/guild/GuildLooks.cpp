/*
 * Turns guild data into what the guild's windows show: colours, names, picture files, counts and
 * dialogs. Picture names are checked against the existing files, and a badge or head that isn't
 * found is replaced by another.
 */
#include "features/guild/GuildLooks.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/text/TextHelpers.h"
#include "core/windows/AlertViewUI.h"
#include "core/windows/CommonAlerts.h"
#include "core/windows/PopupZOrder.h"
#include "engine/io/FileUtils.h"
#include "engine/ui/ListView.h"
#include "features/guild/GuildMgr.h"
#include "player/items/ItemBoxWithText.h"
#include "record/GameRecord.h"

namespace Orvanta {

namespace {

// The name comes from other players.
bool isPicture(const std::string& file) {
    return (file.ends_with(".png") || file.ends_with(".jpg")) && FileUtils::instance().fileExists(file);
}

}  // namespace

Color4B getRoleTextColor(const std::string& role) {
    if (role == "r1") return {255, 0, 0, 255};
    if (role == "r2") return {255, 0, 255, 255};
    if (role == "r3") return {0, 255, 255, 255};
    return {255, 255, 255, 255};
}

std::string getRoleName(const std::string& role) {
    return localized(GuildMgr::getInstance()->getRoleConfig(role).role_name);
}

// "3" first tries bangpaitubiao3.png in the folder and then a file called "3", which fails for its
// missing ending; a full picture name can succeed at the second try. The first badge is returned
// unchecked.
std::string getGuildBadgeFile(const std::string& iconId) {
    const std::string folder = "UI/GuildUI/icons/bangpaitubiao";
    for (const std::string& file : {folder + iconId + ".png", iconId})
        if (isPicture(file)) return file;
    return folder + "1.png";
}

// A player without a leading character, or whose character has no configuration, gets an empty
// name.
std::string getMemberIconFile(const std::string& icon) {
    if (isPicture(icon)) return icon;
    const CharacterData* leader = GameRecord::getInstance()->getCurRoleData(StageType::Normal, 0);
    const CharacterEntInfo* info =
        leader ? ConfigDataManager::getInstance()->getCharacterEntInfoById(leader->m_infoId) : nullptr;
    return info ? info->visual.HeadIcon : "";
}

ChildBinding showMemberIcon(const std::string& name, const std::string& icon) {
    // Both strings are captured by copy, since the binding may run when those of the caller are
    // gone.
    return [=](const ChildBinder& children) {
        if (auto* box = children.g<ItemBoxWithText*>(name))
            box->setIconWithFile(avatar2AvatarSmall(getMemberIconFile(icon)));
    };
}

std::string getMemberCountText(int count, int guildLevel) {
    return createStringFromFormat("%d/%d", count,
                                  GuildMgr::getInstance()->getLevelConfig(guildLevel).member_count);
}

void showGuildNotice(const std::string& key) {
    showNotice(localized(key.empty() ? "NetworkError_1001" : key));
}

// The title is shown as given, while the question is a key for the locale. On null no window was
// opened, and confirmed never runs.
ModuleUI* askToConfirm(const std::string& title, const std::string& questionKey,
                       std::function<void()> confirmed) {
    AlertViewUI* alert = AlertViewUI::create(
        {.title = title, .text = localized(questionKey), .fontSize = 25, .hasCancel = true});
    if (!alert) return nullptr;
    alert->onOk(std::move(confirmed));
    showWindow(alert, kPopupZOrder)->getListView()->setTouchEnabled(false);
    return alert;
}

}  // namespace Orvanta
