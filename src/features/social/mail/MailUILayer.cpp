#include "features/social/mail/MailUILayer.h"

#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/FindRecord.h"
#include "core/lists/ListRows.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/ButtonBinding.h"
#include "core/windows/AlertViewUI.h"
#include "core/windows/PopupZOrder.h"
#include "engine/ui/ListView.h"
#include "features/social/mail/MailContentNode.h"
#include "features/social/mail/MailNode.h"
#include "modes/pve/boss/PubBossMgr.h"
#include "player/items/RewardNotices.h"
#include "player/money/CurrencyReports.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"
#include "server/ServerSession.h"
#include "server/functions/WebServersPlayer.h"
#include "server/record/RecordWatch.h"
#include "server/transport/AskedUnseen.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {
namespace {

// Mails aren't in the record: the list follows what is heard of them.
const FollowsRecord<MailUILayer> kStays([](MailUILayer&) {});

using Ids = std::vector<std::string>;

constexpr const char* kNewMailNotice = "notify_newMail";

GameRecord& record() {
    return *GameRecord::getInstance();
}

void updateRedDot() {
    NoticeManager::getInstance()->updateMail();
}

template <class IsWanted>
Ids findMails(IsWanted isWanted) {
    Ids ids;
    for (const auto& [id, mail] : record().m_mailDataMap)
        if (isWanted(mail)) ids.push_back(id);
    return ids;
}

// Only what is still unclaimed: a single claim and one for all may overlap.
void creditAttachments(const Ids& ids) {
    constexpr BonusSource kMailBonus = 7;
    std::vector<std::string> rewards;
    for (const std::string& id : ids) {
        const MailData* mail = findRecord(record().m_mailDataMap, id);
        if (!mail || mail->hasGetReward) continue;
        for (const std::string& reward : splitToStringVector(mail->reward, ","))
            if (!reward.empty()) rewards.push_back(reward);
        record().setMailDataStatus(id, true, mail->hasDelete);
        record().setMailDataRewardHasGot(id);
    }
    audio_utils::playUISound(SoundID::SD_MAIL_GET_REWARDS);
    grantFormatRewards(rewards);
    updateRedDot();
    for (const std::string& reward : rewards) analyseRewardBonus(reward, kMailBonus, "Get_MailCoin");
}

void showAnew(MailUILayer& former) {
    MailUILayer* window = MailUILayer::create();
    replaceWindow(former, window, [&] { window->choose(former.getChosen()); });
}

// The record has what they paid, so it must not be credited again.
void takeClaims(const ServerSession::MailMap& mails) {
    bool isNews = false;
    for (const auto& [id, mail] : mails) {
        const auto [place, isNew] = record().m_mailDataMap.emplace(id, mail);
        MailData& own = place->second;
        isNews |= isNew || own.hasRead < mail.hasRead || own.hasGetReward < mail.hasGetReward;
        own.hasRead |= mail.hasRead;
        own.hasGetReward |= mail.hasGetReward;
    }
    // An open list would jump to its start.
    if (!isNews) return;
    updateRedDot();
    const std::deque<RefPtr<ModuleUI>> windows = ModuleUI::s_waitingStack;
    for (const auto& window : windows)
        if (auto* mails = dynamic_cast<MailUILayer*>(window.get())) showAnew(*mails);
}

const AsksWithRecord kAsks([] {
    const bool hasUnclaimed = !findMails([](const MailData& mail) { return !mail.hasGetReward; }).empty();
    if (hasUnclaimed)
        ServerSession::getMailDataForLogin(
            [](bool, const ServerSession::MailMap& mails) { takeClaims(mails); });
});

}  // namespace

bool MailUILayer::init() {
    using Color = ButtonWithLabel::ColorType;
    if (!initWithLayout(
            "UI/MailUI/MailLayer.csb",
            {
                onTap("closeBtn", [this] { closeIfOnTop(); }),
                labelledButton("getAllBtn", "Get all", Color::gold, [this] { _getAllMail(); }),
                labelledButton("deleteBtn", "id_delAllMail", Color::blue, [this] { askToDeleteAll(); }),
                bind("getOneBtn", m_getOneBtn),
                bind("itemListView", m_list),
                bind("contentNode", m_content),
                bind("kongNode", m_emptyTip),
            }))
        return false;
    m_getOneBtn->setColorType(Color::gold);
    m_getOneBtn->setVisible(false);
    m_list->setSwallowTouches(false);
    if (PubBossMgr::getInstance()->checkAndFetchGetMailInfo() ||
        record().getWebserverNotifyInfoByType(kNewMailNotice) == "yes")
        fetchMails();
    else
        refreshList();
    return true;
}

void MailUILayer::fetchMails() {
    ServerSession::getMailData([window = RefPtr(this)](bool, const ServerSession::MailMap& mails) {
        // Not before: after a failure the next opening asks again.
        record().removeNotifyByType(kNewMailNotice);
        if (!mails.empty()) record().m_mailDataMap = mails;
        record().save();
        const std::string chosen = window->m_chosen;
        window->refreshList();
        window->choose(chosen);
        updateRedDot();
    });
}

void MailUILayer::onExit() {
    const AskedUnseen nobodyWaits;
    WebServersPlayer::updateMailDataMap([](bool) { updateRedDot(); });
    ModuleUI::onExit();
}

void MailUILayer::refreshList() {
    Ids ids = findMails([](const MailData& mail) { return !mail.hasDelete; });
    std::ranges::stable_partition(ids, [](const std::string& id) {
        const MailData& mail = record().m_mailDataMap.at(id);
        return !mail.hasRead && !mail.hasGetReward;
    });
    fillListGradually(*m_list, static_cast<int>(ids.size()),
                      [this, ids](int index) { return _createItemNodeByData(ids[index]); });
    m_emptyTip->setVisible(ids.empty());
    m_content->removeAllChildren();
    m_getOneBtn->setVisible(false);
    if (!ids.empty()) choose(ids.front());
}

MailNode* MailUILayer::_createItemNodeByData(const std::string& id) {
    const MailData* mail = findRecord(record().m_mailDataMap, id);
    MailNode* row = mail ? MailNode::createByData(*mail) : nullptr;
    if (!row) return nullptr;
    row->setName("itemNode");
    row->m_clickCallback = [this](MailNode& tapped) {
        audio_utils::playUISound("youjianqiehuan");
        choose(tapped.getMailData().id);
    };
    row->setChecked(id == m_chosen);
    return row;
}

std::vector<MailNode*> MailUILayer::getRows() const {
    std::vector<MailNode*> rows;
    for (Widget* row : m_list->getItems()) rows.push_back(static_cast<MailNode*>(row));
    return rows;
}

// Its row may still have to come.
void MailUILayer::choose(const std::string& id) {
    const MailData* mail = findRecord(record().m_mailDataMap, id);
    if (!mail || mail->hasDelete) return;
    m_chosen = id;
    for (MailNode* row : getRows()) row->setChecked(row->getMailData().id == id);
    m_content->removeAllChildren();
    if (MailContentNode* content = MailContentNode::create(*mail)) m_content->addChild(content);
    _refreshGetBtn(*mail);
}

void MailUILayer::_refreshGetBtn(const MailData& mail) {
    const bool canClaim = !mail.hasGetReward && !mail.reward.empty();
    m_getOneBtn->setVisible(true);
    m_getOneBtn->setBtnLabelString(localized(canClaim ? "get reward" : "delete"));
    bindChildren(
        m_rootNode,
        {onTap("getOneBtn", [this, canClaim, id = mail.id] { canClaim ? claimOne(id) : deleteOne(id); })});
}

void MailUILayer::claimOne(const std::string& id) {
    WebServersPlayer::getOneMailReward(id, [window = RefPtr(this), id](bool isOk) {
        if (!isOk) return;
        creditAttachments({id});
        window->refreshList();
    });
}

void MailUILayer::_getAllMail() {
    const Ids ids = findMails([](const MailData& mail) { return !mail.hasGetReward; });
    if (ids.empty()) return;
    WebServersPlayer::getAllMailReward([window = RefPtr(this), ids](bool isOk, bool isHeard) {
        if (!isOk) return;
        if (isHeard) window->creditLateMails();
        creditAttachments(ids);
        for (MailNode* row : window->getRows()) {
            row->afterHasRead();
            row->afterHasGetReward();
        }
        window->m_getOneBtn->setVisible(false);
    });
}

// The server has also paid those that came since the game's last look.
void MailUILayer::creditLateMails() {
    ServerSession::getMailDataForLogin(
        [window = RefPtr(this)](bool isOk, const ServerSession::MailMap& mails) {
            if (!isOk) return RecordWatch::getInstance()->noteOld();
            Ids paid;
            for (const auto& [id, mail] : mails) {
                const auto [late, isNew] = record().m_mailDataMap.emplace(id, mail);
                if (isNew && std::exchange(late->second.hasGetReward, false)) paid.push_back(id);
            }
            if (paid.empty()) return;
            creditAttachments(paid);
            window->refreshList();
        });
}

void MailUILayer::deleteOne(const std::string& id) {
    record().setMailDataStatus(id, true, true);
    refreshList();
}

void MailUILayer::askToDeleteAll() {
    if (record().m_mailDataMap.empty()) return;
    AlertViewUI* question = showWindow(
        AlertViewUI::create({.title = "tishi", .text = localized("id_delAllMail_notice"), .hasCancel = true}),
        kPopupZOrder);
    if (question) question->onOk([window = RefPtr(this)] { window->_deleteAllMail(); });
}

void MailUILayer::_deleteAllMail() {
    const Ids ids = findMails([](const MailData& mail) { return mail.mailType != 1 || mail.hasGetReward; });
    for (const std::string& id : ids) record().setMailDataStatus(id, true, true);
    WebServersPlayer::updateMailDataMap([ids](bool) {
        for (const std::string& id : ids) record().removeMailDataFromMap(id);
        updateRedDot();
        // A new record may have put another window in this one's place while it asked.
        for (const auto& window : ModuleUI::s_waitingStack)
            if (auto* mails = dynamic_cast<MailUILayer*>(window.get())) mails->refreshList();
    });
}

}  // namespace Orvanta
