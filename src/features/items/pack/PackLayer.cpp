#include "features/items/pack/PackLayer.h"

#include "core/windows/releaseKeptWindow.h"
#include "engine/actions/Actions.h"
#include "engine/ui/Button.h"
#include "features/items/bag/ItemInfoItem.h"
#include "record/PlayerScoped.h"

namespace Orvanta {

namespace {

const PlayerScoped kForget(releaseKeptWindow<PackLayer>);

constexpr float kSlideTime = 0.14f;

}  // namespace

PackLayer::PackLayer() {
    PackLayer::init();
}

bool PackLayer::init() {
    if (!initWithLayout("UI/PackLayerRes/PackLayer.csb",
                        {
                            bind("PackItem", m_packItem),
                            bind("ItemInfo", m_details),
                            bind("touch-swallow-region", m_swallowRegion),
                            onTap("PackItem/ButtonBack", [this] { onBackBtnClicked(); }),
                        }))
        return false;
    m_details->setVisible(false);
    m_packItem->m_tabCallback = [this](ItemType type) {
        setPackItemsWithPackListByType(type, "", PackDataSortType::None, false);
    };
    resetItemClickedCallback();

    m_panelPosition = m_packItem->getPosition();
    m_regionPosition = m_swallowRegion->getPosition();
    m_detailsPosition = m_details->getPosition();
    const Rect region = m_swallowRegion->getBoundingBox();
    m_slideOffset.x = kDesignSize.width - (region.origin.x + region.size.width) + 40;

    setInOutMode(InOutType::Left, kSlideTime);
    return true;
}

void PackLayer::onEnter() {
    ModuleUI::onEnter();
    m_isVisited = true;
}

void PackLayer::onExit() {
    ModuleUI::onExit();
    endVisit();
}

void PackLayer::tellWhetherOnTop(bool isOnTop) const {
    if (m_onTopCallback) m_onTopCallback(isOnTop);
}

void PackLayer::endVisit() {
    if (!std::exchange(m_isVisited, false)) return;
    tellWhetherOnTop(false);
    ItemScrollView& list = *getItemScrollView();
    list.m_rowCreatedCallback = nullptr;
    list.m_rowAddedCallback = nullptr;
    list.m_filledCallback = nullptr;
    resetItemClickedCallback();
    m_closeCallback = nullptr;
    m_onTopCallback = nullptr;
    m_ownerUI = nullptr;
}

void PackLayer::setPackItemsWithPackListByType(ItemType type, const std::string& filter,
                                               PackDataSortType sortType, bool slidesRight) {
    const Vec2 offset = slidesRight ? m_slideOffset : Vec2();
    m_packItem->setPosition(m_panelPosition + offset);
    m_swallowRegion->setPosition(m_regionPosition + offset);
    m_packItem->setPackItemsWithPackListByType(type, filter, sortType);
    m_details->setVisible(false);
    m_hasShownDetails = false;
    setInOutMode(slidesRight ? InOutType::Right : InOutType::Left, kSlideTime);
}

void PackLayer::setIsPackRight(bool isRight) {
    m_packItem->setPositionX(kDesignSize.width * (isRight ? 0.75f : 0.25f));
}

void PackLayer::resetItemClickedCallback() {
    getItemScrollView()->m_clickCallback = std::bind_front(&PackLayer::onRowTapped, this);
}

void PackLayer::setTouchEnabled(bool isEnabled) {
    m_packItem->setTouchEnabled(isEnabled);
    m_details->setCanTouch(isEnabled);
}

void PackLayer::onRowTapped(PackListItemNode* row, ItemBoxWithText* box, ItemBoxTouchEventType event) {
    if (event == ItemBoxTouchEventType::rowChosen) return finishGuideStep();
    if (event != ItemBoxTouchEventType::clicked) return;
    getItemScrollView()->uncheckAllRows();
    row->setIsChecked(true);
    m_details->showCell(box->m_cellData);
    if (!std::exchange(m_hasShownDetails, true)) {
        constexpr Vec2 kWay{500, 0};
        m_details->stopAllActions();
        m_details->setPosition(m_detailsPosition - kWay);
        m_details->runAction(actions::moveBy(0.2f, kWay));
    }
    finishGuideStep();
}

void PackLayer::onBackBtnClicked() {
    if (!isOnTop()) return;
    const auto onClosed = m_closeCallback;
    popWindowWithoutReInit();
    finishGuideStep();
    if (onClosed) onClosed();
    if (!isOnTop()) endVisit();
}

void PackLayer::registerNeedToGuideNode() {
    GuideHelper* guide = m_parentGuideHelper;
    if (!guide) return;
    m_details->attachToGuideParent(guide);
    guide->registerNodeToGuideMap(m_packItem->getCloseButton(), "guide_charUIEquipListClose",
                                  "charUIEquipListClose");
    PackListItemNode* first = getItemScrollView()->getFirstListNode();
    guide->registerNodeToGuideMap(first, "guide_charUIEquipList", "charUIEquipList");
    guide->registerNodeToGuideMap(ChildBinder(first).optional<Node*>("npx-node/npx-btn"),
                                  "guide_charUIEquipButton", "charUIEquipButton");
}

}  // namespace Orvanta
