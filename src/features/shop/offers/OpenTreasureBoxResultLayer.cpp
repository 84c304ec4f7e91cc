#include "features/shop/offers/OpenTreasureBoxResultLayer.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "config/PackDataMangaer.h"
#include "core/base/FindRecord.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/armature/Armature.h"
#include "engine/ui/ListView.h"
#include "features/items/bag/BagLayer.h"
#include "player/items/ItemBoxWithText.h"
#include "player/items/RewardList.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"
#include "server/functions/WebServersRewards.h"

namespace Orvanta {

namespace {

constexpr int kColumns = 4;
constexpr float kGap = 70;
constexpr float kMargin = 30;
// Below a box, for its name.
constexpr float kNameRoom = 30;
constexpr float kStepTime = 0.2f;
constexpr char kStepKey[] = "_updateListView";

// It tells what is the player's already.
const FollowsRecord<OpenTreasureBoxResultLayer> kFollows(&OpenTreasureBoxResultLayer::_refreshAgainBtn);

// Null for a reward that the tables don't know.
ItemBoxWithText* createBox(const std::string& reward) {
    ItemBoxWithText* box = ItemBoxWithText::createFromCSB();
    if (!box || !showAnyRewardInBox(*box, reward)) return nullptr;
    box->setTouchEnabled(false);
    return box;
}

void refreshBag() {
    PackDataMangaer::getInstance()->refreshCellData(ItemType::All, UITypeName::None);
    if (BagLayer* bag = BagLayer::m_self) bag->updateListByType(ItemType::Mixed, "");
}

}  // namespace

bool OpenTreasureBoxResultLayer::init(const std::string& boxId, const std::vector<std::string>& rewards) {
    m_boxId = boxId;
    const bool isMulti = rewards.size() > 1;
    ButtonWithLabel* returnBtn = nullptr;
    const bool isBuilt = initWithLayout(
        isMulti ? "UI/TreasureBoxUI/OpenMoreResultLayer.csb" : "UI/TreasureBoxUI/OpenOneResultLayer.csb",
        {
            bind("ReturnBtn", returnBtn),
            bind("AgainBtn", m_againBtn),
            onTap("ReturnBtn",
                  [this] {
                      if (m_state == State::done) closeIfOnTop();
                  }),
            onTap("AgainBtn", [this] { openAgain(); }),
        });
    if (!isBuilt) return false;
    if (isMulti)
        bindChildren(m_rootNode,
                     {bind("midNode/listView", m_listView), bind("openInfoLabel", m_openInfoLabel)});
    returnBtn->setBtnLabelString(localized("Return"));
    m_againBtn->setBtnLabelString(localized(isMulti ? "id_openAgain_more" : "id_openAgain_one"));
    m_againBtn->setColorType(ButtonWithLabel::ColorType::gold);
    takeResult(rewards);
    return true;
}

void OpenTreasureBoxResultLayer::openAgain() {
    if (m_state != State::done || !isOnTop()) return;
    WebServersRewards::openTreasureBox(
        m_boxId, m_listView ? 10 : 1,
        [this, held = RefPtr<Node>(this)](bool isOk, const std::vector<std::string>& rewards) {
            if (!isOk) return;
            takeResult(rewards);
            refreshBag();
        });
}

void OpenTreasureBoxResultLayer::takeResult(const std::vector<std::string>& rewards) {
    m_rewards = rewards;
    // All at once: the next record has them, too.
    for (const std::string& box : rewards)
        for (const std::string& reward : splitToStringVector(box, ","))
            GameRecord::getInstance()->getARewards(reward, 1);
    _refreshResultShow();
    _refreshAgainBtn();
}

void OpenTreasureBoxResultLayer::_refreshAgainBtn() {
    if (GameRecord::getInstance()->getItemInfoItemCount(m_boxId) >= std::ssize(m_rewards)) return;
    m_againBtn->setTouchEnabled(false);
    m_againBtn->setColorType(ButtonWithLabel::ColorType::gray);
}

void OpenTreasureBoxResultLayer::_refreshResultShow() {
    if (m_listView) {
        m_state = State::showing;
        m_listView->removeAllItems();
        m_rows.clear();
        m_boxIndex = m_itemIndex = m_placed = 0;
        return schedule([this](float) { _updateListView(); }, kStepTime, kStepKey);
    }
    const ChildBinder children(m_rootNode);
    children.g<Armature*>("midNode/getArm")->getAnimation()->play("Gongxihuode");
    Node& place = *children.g<Node*>("midNode/resultNode");
    place.removeAllChildren();
    place.addChild(_genRewardLayout(m_rewards.empty() ? "" : m_rewards.front()));
    m_state = State::done;
}

Node* OpenTreasureBoxResultLayer::_genRewardLayout(const std::string& rewards) {
    constexpr float kStep = 230;
    Node* row = Node::create();
    for (const std::string& reward : splitToStringVector(rewards, ",")) {
        ItemBoxWithText* box = createBox(reward);
        if (!box) continue;
        const Size size = box->getBoundingBox().size;
        const float left = kStep * row->getChildrenCount();
        box->setPosition(left + size.width / 2, size.height / 2 + kNameRoom);
        row->addChild(box);
        row->setContentSize({left + size.width, size.height + kNameRoom});
    }
    row->setPosition(-row->getContentSize().width / 2, 0);
    return row;
}

void OpenTreasureBoxResultLayer::_updateListView() {
    const std::string* entry = findRecordAt(m_rewards, m_boxIndex);
    if (!entry) {
        m_state = State::done;
        refreshBag();
        return unschedule(kStepKey);
    }
    const std::vector<std::string> rewards = splitToStringVector(*entry, ",");
    if (const std::string* reward = findRecordAt(rewards, m_itemIndex)) placeReward(*reward);
    if (++m_itemIndex < std::ssize(rewards)) return;
    m_itemIndex = 0;
    ++m_boxIndex;
}

void OpenTreasureBoxResultLayer::placeReward(const std::string& reward) {
    ItemBoxWithText* box = createBox(reward);
    if (!box) return;
    const bool isLast = m_boxIndex + 1 == std::ssize(m_rewards);
    m_openInfoLabel->setString(
        localized("id_open_box_%s", localized("LC_" + std::to_string(m_boxIndex + 1))) +
        (isLast ? localized("id_open_box_done") : ""));

    const int row = m_placed / kColumns;
    const int column = m_placed++ % kColumns;
    const Size size = box->getBoundingBox().size;
    Widget* layout = getLayout(row);
    layout->setContentSize({size.width * kColumns, size.height + (row == 0 ? kNameRoom : kGap)});
    box->setPosition(size.width / 2 + kMargin + column * (size.width + kGap), size.height / 2 + kNameRoom);
    layout->addChild(box);
    m_listView->refreshView();
    m_listView->scrollToBottom(kStepTime, false);
}

Widget* OpenTreasureBoxResultLayer::getLayout(int row) {
    if (row == std::ssize(m_rows)) m_listView->pushBackCustomItem(m_rows.emplace_back(Widget::create()));
    return m_rows[row];
}

}  // namespace Orvanta
