#include "features/guild/members/GuildMemberInfoUI.h"

#include "config/LocaleManager.h"
#include "core/widgets/ButtonBinding.h"
#include "core/windows/CommonAlerts.h"
#include "core/windows/ConfirmNoticeLayer.h"
#include "engine/ui/CheckBox.h"
#include "features/guild/GuildLooks.h"
#include "server/ServerSession.h"

namespace Orvanta {

namespace {

using Color = ButtonWithLabel::ColorType;

constexpr char kPlainLayout[] = "UI/GuildUI/GangMembersLayer_noBtns.csb";
constexpr char kOfficerLayout[] = "UI/GuildUI/GangMembersLayer1.csb";
constexpr char kMasterLayout[] = "UI/GuildUI/GangMembersLayer_bz.csb";

GuildMgr& guild() {
    return *GuildMgr::getInstance();
}

}  // namespace

bool GuildMemberInfoUI::init(Text memberId) {
    m_memberId = memberId;
    if (!loadCSB()) return false;
    bindActions();
    if (const GuildMemberData* member = findMember()) showMember(*member);
    return true;
}

bool GuildMemberInfoUI::loadCSB() {
    return initWithLayout(chooseLayout(), {onTap("close-btn", [this] { closeIfOnTop(); })});
}

const char* GuildMemberInfoUI::chooseLayout() const {
    if (m_memberId == serverSession().getAccountName()) return kPlainLayout;
    if (!findMember()) return kOfficerLayout;
    if (!isOutranked() || !guild().isPermitted("role")) return kPlainLayout;
    return guild().getRoleConfig()->role == kMasterRole ? kMasterLayout : kOfficerLayout;
}

// Each layout has some of them.
void GuildMemberInfoUI::bindActions() {
    const ChildBinder children(m_rootNode);
    const auto bindButton = [&](const char* name, const char* key, Color color,
                                void (GuildMemberInfoUI::*action)()) {
        const auto act = [this, action] {
            if (findMember()) (this->*action)();
        };
        if (children.optional<Node*>(name)) labelledButton(name, key, color, act)(children);
    };
    bindButton("kick-bwl", "Kick", Color::blue, &GuildMemberInfoUI::kick);
    bindButton("save-bwl", "Save", Color::gold, &GuildMemberInfoUI::saveRole);
    bindButton("give-master-bwl", "id_give_master", Color::gold, &GuildMemberInfoUI::giveMaster);
    for (const std::string role : {"r2", "r3", "r4"}) {
        auto* box = children.optional<CheckBox*>(role + "-checkbox");
        if (!box) continue;
        m_roleBoxes[role] = box;
        box->addEventListener([this, role](Ref*, CheckBox::EventType event) {
            if (event == CheckBox::EventType::selected) setCurRole(role);
        });
    }
}

void GuildMemberInfoUI::showMember(const GuildMemberData& member) {
    bindChildren(m_rootNode, {
                                 showText("name-label", member.name),
                                 showText("role-label", getRoleName(member.role)),
                                 showNumber("level-label", member.level),
                                 showNumber("give-label", member.give),
                                 showNumber("power-label", member.power),
                                 showMemberIcon("icon-ib", member.icon),
                             });
    setCurRole(member.role);
}

void GuildMemberInfoUI::setCurRole(Text role) {
    m_chosenRole = role;
    for (const auto& [key, box] : m_roleBoxes) box->setSelected(key == role);
}

const GuildMemberData* GuildMemberInfoUI::findMember() const {
    return guild().getMemberData(m_memberId);
}

// A smaller key is a higher rank.
bool GuildMemberInfoUI::isOutranked() const {
    const GuildRoleNodeConfig* own = guild().getRoleConfig();
    return own && own->role < guild().getRoleConfig(findMember()->role).role;
}

void GuildMemberInfoUI::kick() {
    if (!isOutranked()) return showGuildNotice("permission denied");
    askToConfirm("tishi", "be sure kick this people", [id = m_memberId] {
        if (guild().getMemberData(id)) guild().kickMember(id);
    });
}

void GuildMemberInfoUI::saveRole() {
    if (m_chosenRole == findMember()->role) return;
    if (!isOutranked() || !guild().isPermitted("role")) return showGuildNotice("permission denied");
    askToConfirm("tishi", "be sure change the role", [id = m_memberId, role = m_chosenRole] {
        if (guild().getMemberData(id)) guild().changeRole(id, role);
    });
}

void GuildMemberInfoUI::giveMaster() {
    const GuildRoleNodeConfig* own = guild().getRoleConfig();
    if (!own || own->role == findMember()->role) return;
    ConfirmNoticeLayer* question = ConfirmNoticeLayer::create(localized("be sure change the master"));
    if (!question) return;
    question->m_confirmBtn->setBtnLabelString(localized("id_zr"));
    question->m_confirmBtn->setColorType(Color::gold);
    question->m_confirmCallback = [id = m_memberId] {
        if (guild().getMemberData(id)) guild().giveMaster(id);
    };
    showWindow(question);
}

void GuildMemberInfoUI::OBS_OnChangeRole(bool isOk, Text memberId, Text error) {
    if (memberId != m_memberId) return;
    if (!isOk) return showGuildNotice(error);
    if (const GuildMemberData* member = findMember())
        bindChildren(m_rootNode, {showText("role-label", getRoleName(member->role))});
}

void GuildMemberInfoUI::OBS_OnKickMember(bool isOk, Text memberId, Text error) {
    if (memberId != m_memberId) return;
    isOk ? closeIfOnTop() : showGuildNotice(error);
}

void GuildMemberInfoUI::OBS_OnGiveMaster(bool isOk, Text error) {
    if (isOk) return closeWindow();
    // Without a text the request has shown its own notice.
    if (!error.empty()) showNotice(error);
}

}  // namespace Orvanta
