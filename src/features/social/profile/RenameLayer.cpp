/*
 * Takes a new name from the player, typed or rolled, and puts it into force once the server
 * agrees. `confirm` checks the text with `findFault`, then the price, and sends the request;
 * `onAnswer` hears the reply and lets `takeName` write the record and tell the rest of the game.
 * While a drama plays, the window opens with a rolled name and no close button, and its closing is
 * reported as "changeNameHide".
 */
#include "features/social/profile/RenameLayer.h"

#include "app/platform/channels/PlayerNames.h"
#include "app/platform/channels/PublisherRoleData.h"
#include "battle/world/drama/DramaManager.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "config/tables/getWholeParam.h"
#include "core/audio/audio_utils.h"
#include "core/text/EmojiFilter.h"
#include "core/text/KeywordStringVerifier.h"
#include "core/widgets/ButtonBinding.h"
#include "core/windows/CommonAlerts.h"
#include "engine/ui/TextField.h"
#include "features/guild/GuildMgr.h"
#include "features/social/friends/FriendMgr.h"
#include "player/money/CoinShortage.h"
#include "player/money/DeedPrice.h"
#include "player/money/Payment.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"
#include "server/ServerSession.h"
#include "server/functions/WebServersCustom.h"
#include "town/hub/MainTownScene.h"
#include "town/topbar/TopFrameNode.h"

namespace Orvanta {
namespace {

const FollowsRecord<RenameLayer> kFollows(&RenameLayer::showPrice);

DramaManager& dramas() {
    return *DramaManager::getGlobalDramaManager();
}

// Both the price on the button and the sum charged come from here, so they follow the same config
// entry.
int getPrice() {
    return getWholeParam("changeName_a", 1);
}

// The record is written before the views refresh and before friends and guild are told, because
// none of those calls is handed the name.
void takeName(const std::string& name) {
    GameRecord& record = *GameRecord::getInstance();
    logTovixRoleCreate();
    showNotice(localized("id_setName_ok"));
    record.setPlayerName(name);
    // Any value but 0 ends the free change in `isFreeChangeName`, unless the name is empty or
    // still the account's.
    record.setChangedPlayerName(1);
    TopFrameNode::getInstance()->refreshPlayerName();
    MainTownScene::refreshPlayerNameShow();
    FriendMgr::getInstance()->sendChangeName();
    GuildMgr::getInstance()->sendChangeName();
}

}  // namespace

bool RenameLayer::init() {
    const auto roll = [this] {
        audio_utils::playUISound("duisaizi");
        rollName();
    };
    if (!initWithLayout(
            "UI/PlayerProfileUI/NameNode.csb",
            {
                bind("closeBtn", m_closeBtn),
                bind("rename", m_field),
                bind("okNode", m_okBtn),
                onTap("closeBtn", [this] { popWindowAndFireEvent(); }),
                onTap("diceBtn", roll),
                labelledButton("okNode", "Ok", ButtonWithLabel::ColorType::gold, [this] { confirm(); }),
            }))
        return false;
    appendFixedEmojiListener(m_field);
    m_field->setString(getNoname(GameRecord::getInstance()->getPlayerName()));
    // In a drama the player can't back out at first, so a rolled name stands ready to be
    // confirmed.
    if (dramas().isDramaPlaying()) {
        rollName();
        m_closeBtn->setVisible(false);
    } else {
        showPrice();
    }
    return true;
}

void RenameLayer::showPrice() {
    // A free change leaves the plain "Ok" label that `init` gave the button.
    if (!isFreeChangeName())
        m_okBtn->setImageAndCast(localized("Confirm"), "UI/Common/UI_Money2.png", std::to_string(getPrice()));
}

// One of three cases is enough: no name yet, a name that is still the account's, or no change
// counted. An empty name is free even when the count is 1.
bool RenameLayer::isFreeChangeName() {
    const GameRecord& record = *GameRecord::getInstance();
    const std::string& name = record.getPlayerName();
    return name.empty() || name == serverSession().getAccountName() || record.getChangedPlayerName() == 0;
}

void RenameLayer::popWindowAndFireEvent() {
    closeWindow();
    dramas().onUserEvent("changeNameHide");
}

void RenameLayer::rollName() {
    m_field->setString(ConfigDataManager::getInstance()->getRandomName(""));
}

// The first fault found wins. Only a forbidden word also empties the field; after the other faults
// the text stays for the player to correct. "Al Bo" that gets through the first three tests still
// fails for its space.
const char* RenameLayer::findFault(const std::string& name) {
    if (name.empty()) return "name too short";
    if (name == GameRecord::getInstance()->getPlayerName()) return "name repeat";
    if (!KeywordStringVerifier::getInstance()->isStringOk(name)) {
        m_field->setString("");
        return "id_illegal_words";
    }
    return name.find(' ') == std::string::npos ? nullptr : "id_illegal_have_space";
}

void RenameLayer::confirm() {
    const std::string name = m_field->getString();
    if (const char* fault = findFault(name)) {
        showNotice(localized(fault));
    } else if (isFreeChangeName() || checkCanPayCost(getPrice(), CoinType::Gold, false)) {
        // The `RefPtr` keeps the window alive until the answer comes, and the copied name is the
        // one that was sent, even if the field is edited meanwhile.
        const auto show = [window = RefPtr(this), name](bool isOk, const Value&) {
            window->onAnswer(isOk, name);
        };
        WebServersCustom::sendCustomMsg(
            "on_nick_name", Value(name),
            afterPaying(isFreeChangeName() ? 0 : getPrice(), CoinType::Gold, show));
    } else if (dramas().isDramaPlaying()) {
        popWindowAndFireEvent();
    } else {
        showNoCoinAlert(CoinType::Gold, "RenameUI");
    }
}

void RenameLayer::onAnswer(bool isOk, const std::string& name) {
    // A refusal leaves the window open for another try. In a drama the hidden close button can
    // come back here, if the config value is above 0.5, so that the player has a way out.
    if (!isOk) {
        if (dramas().isDramaPlaying() && getFormulaParam("skipChangeProfileName", 0) > 0.5f)
            m_closeBtn->setVisible(true);
        return;
    }
    takeName(name);
    closeWindow();
    // Still valid after `closeWindow`, since the callback made in `confirm` holds a reference to
    // this window.
    if (m_onRenamed) m_onRenamed();
    dramas().onUserEvent("changeNameHide");
}

}  // namespace Orvanta
