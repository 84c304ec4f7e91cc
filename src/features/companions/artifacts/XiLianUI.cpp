#include "features/companions/artifacts/XiLianUI.h"

#include "config/LocaleManager.h"
#include "config/tables/getWholeParam.h"
#include "core/base/LockClick.h"
#include "core/layout/ChildBinder.h"
#include "core/widgets/ButtonBinding.h"
#include "core/windows/CommonAlerts.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Button.h"
#include "features/companions/CompanionWindows.h"
#include "features/companions/artifacts/PropertyRows.h"
#include "features/companions/artifacts/XiLianTenUI.h"
#include "features/equipment/WindowParts.h"
#include "player/money/DeedPrice.h"
#include "player/notices/RecordViews.h"
#include "server/functions/WebServersCompanions.h"

namespace Orvanta {

namespace {

// A result is paid for, and nobody could see it again.
const FollowsRecord<XiLianUI> kFollows(&XiLianUI::refreshPropNode);

constexpr float kRowDistance = 60;
constexpr float kLiftForEachRow = 25;

std::string getLockName(int property) {
    return "btn" + std::to_string(property + 1);
}

}  // namespace

bool XiLianUI::init(int artifactIndex, int slotIndex) {
    using enum ButtonWithLabel::ColorType;
    std::vector<ChildBinding> children{
        bind("rightNode", m_rightNode),
        bind("rightNode/emptyNode", m_emptyNode),
        labelledButton("xlBtn", m_refineBtn, "id_xlOne", onceInHaste([this] { refine(); })),
        labelledButton("xlTenBtn", "id_xlTen", gold, [this] { openTenTimes(); }),
        labelledButton("replaceBtn", m_replaceBtn, "id_xlReplace", onceInHaste([this] { replace(); }), blue),
    };
    for (int property = 0; property < std::ssize(m_isLocked); ++property)
        children.push_back(onTap(getLockName(property), [this, property] { toggleLock(property); }));
    if (!initForSlot("UI/ShenqiUI/xilianLayer.csb", {artifactIndex, slotIndex}, children)) return false;
    _refreshXlBtn();
    refreshPropNode();
    return true;
}

void XiLianUI::registerNeedToGuideNode() {
    registerGuideTarget(*this, m_refineBtn, "shenqiSlotLvlUpOne");
    registerGuideTarget(*this, m_replaceBtn, "shenqiSlotReplace");
    registerGuideTarget(*this, m_closeBtn, "shenqiSlotClose");
}

void XiLianUI::refreshPropNode() {
    showPropRows(m_rootNode, m_place.read());
}

void XiLianUI::refreshRightPropDataNode(const PropSlotData& result) {
    setRightNodeToEmpty();
    m_emptyNode->setVisible(false);
    if (Sprite* arrow = Sprite::create("UI/ShenqiUI/Sq_Jiantou.png")) {
        arrow->setScale(0.3f);
        arrow->setPosition(-130, 0);
        m_rightNode->addChild(arrow, 0, "arrowSpr");
    }
    Node* rows = Node::create();
    for (int property = 0; property < std::ssize(m_isLocked); ++property) {
        Node* row = m_isLocked[property] ? nullptr : layout_loader::load("UI/ShenqiUI/propNode.csb");
        if (!row) continue;
        setPropNodeUI(row, property, result);
        row->setPosition(0, -kRowDistance * static_cast<float>(rows->getChildrenCount()));
        rows->addChild(row);
    }
    rows->setPosition(0, kLiftForEachRow * static_cast<float>(rows->getChildrenCount()));
    m_rightNode->addChild(rows, 0, "resultPropNode");
}

void XiLianUI::setRightNodeToEmpty() {
    m_rightNode->removeChildByName("resultPropNode");
    m_rightNode->removeChildByName("arrowSpr");
    m_emptyNode->setVisible(true);
}

int XiLianUI::getPrice() const {
    return getWholeParam("shenqiBaptizePrice_" + std::to_string(std::ranges::count(m_isLocked, true) + 1),
                         10);
}

void XiLianUI::_refreshXlBtn() {
    m_refineBtn->setImageAndCast(localized("id_xlOne"), CoinType::Gold, std::to_string(getPrice()));
}

void XiLianUI::toggleLock(int property) {
    if (m_hasResult) return showNotice(localized("id_alert_xl_result"));
    bool& isLocked = m_isLocked[property];
    if (!isLocked && std::ranges::count(m_isLocked, false) == 1)
        return showNotice(localized("id_cant_lock_all"));
    isLocked = !isLocked;
    auto* button = ChildBinder(m_rootNode).g<Button*>(getLockName(property));
    button->loadTextureNormal(isLocked ? "UI/ShenqiUI/Sq_Suo2.png" : "UI/ShenqiUI/Sq_Suo1.png");
    _refreshXlBtn();
}

void XiLianUI::refine() {
    if (m_hasResult) return showNotice(localized("id_no_replace_Alert"));
    if (std::ranges::count(m_isLocked, false) == 0) return showNotice(localized("id_no_prop_Alert"));
    if (!checkGold(getPrice())) return;
    std::string changes;
    for (const bool isLocked : m_isLocked)
        changes += std::string(changes.empty() ? "" : ",") + (isLocked ? "0" : "1");
    const auto show = [window = RefPtr(this)](bool isOk, const PropSlotData& result) {
        if (!isOk) return;
        window->m_hasResult = true;
        window->refreshRightPropDataNode(result);
    };
    WebServersCompanions::xilianShenqi(m_place.artifact, m_place.slot, changes,
                                       afterPaying(getPrice(), CoinType::Gold, show));
    finishGuideStep();
}

void XiLianUI::replace() {
    if (!m_hasResult) return showNotice(localized("id_no_xlProp"));
    WebServersCompanions::xilianReplace(m_place.artifact, m_place.slot,
                                        [window = RefPtr(this)](bool isOk, const PropSlotData& slot) {
                                            if (isOk) window->store(slot);
                                        });
    finishGuideStep();
}

void XiLianUI::openTenTimes() {
    if (m_hasResult) return showNotice(localized("id_no_replace_Alert"));
    if (XiLianTenUI* choice = showWindow(XiLianTenUI::create(m_place.artifact, m_place.slot)))
        choice->m_pickCallback = [window = RefPtr(this)](int property, float share) {
            window->commitPick(property, share);
        };
}

void XiLianUI::commitPick(int property, float share) {
    WebServersCompanions::xilianReplaceTen(property, [window = RefPtr(this), property, share](bool isOk) {
        if (!isOk) return;
        PropSlotData slot = window->m_place.read();
        slot.*kSlotProperties.at(property).share = share;
        window->store(slot);
    });
}

// No result outlives a change of the slot that it was rolled from.
void XiLianUI::store(const PropSlotData& slot) {
    m_hasResult = false;
    setRightNodeToEmpty();
    m_place.write(slot);
    if (m_refreshCallback) m_refreshCallback();
    refreshPropNode();
}

}  // namespace Orvanta
