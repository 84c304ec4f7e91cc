#include "features/activities/signin/SendVipItem.h"

#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "core/layout/ChildBinder.h"
#include "core/windows/CommonAlerts.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "features/shop/shops/ShopVipHeader.h"
#include "record/GameRecord.h"
#include "server/functions/WebServersShop.h"

namespace Orvanta {

bool SendVipItem::init(const SignInGetVipData& gift) {
    m_gift = gift;
    m_root = layout_loader::load("UI/ShopUI/LoadVipNode.csb");
    if (!m_root) return false;
    addChild(m_root);
    bindChildren(m_root, {
                             showPicture("titleImg", "UI/ShopUI/Svip_D" + std::to_string(gift.day) + ".png"),
                             showText("moneyNumberLabel", std::to_string(gift.amount)),
                             bind("lingquBtn", m_claimButton),
                             onTap("lingquBtn", [this] { claim(); }),
                         });
    showLevel();
    _refreshInfo();
    return true;
}

// Two days give VIP experience in the place of a level.
void SendVipItem::showLevel() {
    static constexpr std::array kLevelOfDay{1, 2, 3, 4, 4, 5, 5};
    const ChildBinder children(m_root);
    if (const int* level = findRecordAt(kLevelOfDay, clampedDifference(m_gift.day, 1)))
        ShopVipHeader::addLevelLabel(*children.g<Node*>("FileNode/levLabelNode"))
            ->setString(std::to_string(*level));
    if (m_gift.day != 4 && m_gift.day != 6) return;
    bindChildren(m_root, {showPicture("Sv_word3", "UI/ShopUI/Sv_word4.png")});
    Node* word = children.g<Node*>("Sv_word3");
    word->setPositionX(word->getPositionX() + 30);
    children.g<Node*>("FileNode")->setVisible(false);
}

void SendVipItem::_refreshInfo() {
    const GameRecord& record = *GameRecord::getInstance();
    const bool isEarned = record.hasEarnedSendVip(m_gift.day);
    if (isEarned && !record.getIsGetSendVip(m_gift.day)) return;
    m_claimButton->loadTextureNormal(isEarned ? "UI/Common/Yilingqu.png" : "UI/ShopUI/Svip_Weidao.png");
    m_claimButton->setEnabled(false);
    ChildBinder(m_root).g<Node*>("lightArm")->setVisible(false);
}

void SendVipItem::claim() {
    audio_utils::playUISound("click");
    WebServersShop::getSendVip(m_gift.day, [this, held = RefPtr(this)](bool isOk) {
        if (isOk) {
            audio_utils::playUISound("get_vip_tequan");
            GameRecord::getInstance()->setGetVipStatus(m_gift.day, true);
            if (m_claimedCallback) m_claimedCallback();
        } else {
            showNotice(localized("err"));
        }
        _refreshInfo();
    });
}

}  // namespace Orvanta
