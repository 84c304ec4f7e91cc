#include "features/activities/signin/SendVipLayer.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/FindRecord.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/OutlinedLabels.h"
#include "core/layout/showChild.h"
#include "core/lists/ListRows.h"
#include "core/widgets/ButtonBinding.h"
#include "core/widgets/HintMark.h"
#include "engine/actions/Actions.h"
#include "engine/ui/ListView.h"
#include "features/activities/signin/SendVipItem.h"
#include "features/activities/signin/SignInCalendar.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"
#include "town/hub/MainTownScene.h"

namespace Orvanta {
namespace {

const FollowsRecord<SendVipLayer> kFollows(&SendVipLayer::getOpenLevel, &SendVipLayer::openLevel);

using Color = ButtonWithLabel::ColorType;

constexpr char kMarkName[] = "TopRightNoticeSpr";

const GameRecord& record() {
    return *GameRecord::getInstance();
}

// Who has none yet is shown what the first one brings.
int getOwnLevel() {
    return std::max(record().getVipLev(), 1);
}

void addMark(Node& button) {
    if (Node* mark = addHintMark(button, kMarkName, {70, 20})) mark->setScale(1.5f);
}

// The layout's own, or one below the button.
Node* findGiftHint(Node& head, const Node& button) {
    constexpr char kName[] = "canGetLabel";
    if (Node* hint = head.getChildByName(kName)) return hint;
    Label* hint = createOutlinedLabel(localized("id_can_get_vipTequan"), 20);
    hint->setTextColor({255, 255, 0});
    hint->setPosition(button.getPosition() - Vec2(0, 35));
    head.addChild(hint, 0, kName);
    return hint;
}

}  // namespace

SendVipLayer::~SendVipLayer() {
    if (s_current == this) s_current = nullptr;
}

bool SendVipLayer::init() {
    const auto goToSignIn = [this] {
        if (isOnTop()) MainTownScene::showSignInLayer();
    };
    if (!initWithLayout("UI/ShopUI/LoadVipLayer.csb",
                        {
                            bind("sendVipNode", m_signInPage),
                            bind("vipPowerNode", m_privilegePage),
                            bind("vipNode/TequanBtn", m_privilegeBtn),
                            sizeButtonText("vipNode/TequanBtn", 46.25f),
                            labelledButton("vipNode/TequanBtn", "privilege", Color::teal,
                                           [this] {
                                               audio_utils::playUISound("click");
                                               openLevel(getOpenLevel() > 0 ? 0 : getOwnLevel());
                                           }),
                            onTap("sendVipNode/qiandaoNode", goToSignIn),
                            onTap("closeBtn", [this] { closeIfOnTop(); }),
                        }))
        return false;
    s_current = this;
    const ChildBinder children(m_rootNode);
    m_header.emplace(*children.g<Node*>("vipNode"));
    m_privileges.emplace(
        *this, *children.g<Node*>("vipPowerNode/LeftNode"),
        ShopVipPage::Hooks{.goToSignIn = goToSignIn, .bought = [this] { _refreshVipBtn(); }});
    addMark(*m_privilegeBtn);
    m_giftHint = findGiftHint(*children.g<Node*>("vipNode"), *m_privilegeBtn);

    m_header->_refreshVipInfoNode(false);
    m_privileges->_refreshVipTequanNode(getOwnLevel());
    refreshSignInInfo();
    _refreshVipBtn();
    return true;
}

int SendVipLayer::getOpenLevel() const {
    return m_privilegePage->isVisible() ? m_privileges->getLevel() : 0;
}

void SendVipLayer::openLevel(int level) {
    const bool isOfPrivileges = level > 0;
    m_privilegePage->setVisible(isOfPrivileges);
    m_signInPage->setVisible(!isOfPrivileges);
    m_privilegeBtn->setColorType(isOfPrivileges ? Color::orange : Color::teal);
    if (isOfPrivileges) m_privileges->_refreshVipTequanNode(level);
    _refreshVipBtn();
}

void SendVipLayer::refreshSignInInfo() {
    const bool isSigned = record().getTodayIsSign();
    bindChildren(m_signInPage, {showText("vipdayLabel", SignInCalendar::describeTotal())});
    auto* button = ChildBinder(m_signInPage).g<ButtonWithLabel*>("qiandaoNode");
    button->setBtnLabelString(localized(isSigned ? "alreadySignIn" : "gotoSignIn"));
    button->setAvailable(!isSigned);
    showTomorrow();
    _initListView();
}

void SendVipLayer::showTomorrow() {
    using namespace actions;
    static constexpr std::array kLevelAfterDays{1, 2, 3, 3, 4, 4, 5};
    const int days = record().getSaveSignInDays();
    const int* level = findRecordAt(kLevelAfterDays, days);
    auto* hint = ChildBinder(m_signInPage).g<OrvantaRichLabel*>("tomorrow-lev-richlabel");
    // A later month gives nothing again.
    hint->setVisible(record().getTodayIsSign() && level && !record().hasEarnedSendVip(days + 1));
    if (!hint->isVisible()) return;
    hint->setString(record().getVipLev() == *level ? localized("id_tomorrow_sd_vip_exp")
                                                   : localized("id_tomorrow_sd_vip_%d", *level));
    hint->stopAllActions();
    hint->runAction(repeatForever(sequence({scaleTo(0.2f, 1.05f), scaleTo(0.15f, 1)})));
}

void SendVipLayer::_initListView() {
    constexpr Size kRowSize{500, 130};
    auto* list = ChildBinder(m_signInPage).g<ListView*>("vipListView");
    list->removeAllItems();
    const auto& table = ConfigDataManager::getInstance()->m_signInGetVipMap;
    for (const auto& [key, gift] : std::map(table.begin(), table.end())) {
        SendVipItem* row = SendVipItem::createWithData(gift);
        if (!row) continue;
        row->m_claimedCallback = [] {
            if (s_current) s_current->onGiftClaimed();
        };
        list->pushBackCustomItem(createListCell(row, kRowSize));
    }
    showChild(*m_signInPage, "noGifts", table.empty());
}

void SendVipLayer::onGiftClaimed() {
    m_header->_refreshVipInfoNode(true);
    _refreshVipBtn();
    refreshSignInInfo();
}

void SendVipLayer::_refreshVipBtn() {
    const int level = record().getVipLev();
    const bool hasGift = level >= 1 && !record().getIsGetVipTequan(level);
    if (Node* mark = m_privilegeBtn->getChildByName(kMarkName)) mark->setVisible(hasGift);
    m_giftHint->setVisible(hasGift);
    m_privilegeBtn->showGoldArm(hasGift);
}

}  // namespace Orvanta
