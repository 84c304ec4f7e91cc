/*
 * Shows a chain of talents as pages of ten slots and moves from one page to the next. redraw works
 * out the page from TalentManager's current index and fills its slots on m_curPage, placing the
 * caller's marker on the next talent. For a page change the calls go in this order: swapPages,
 * redraw, slideIn. The two page nodes merely trade roles, so nothing is built anew but the
 * contents of the slots.
 */
#include "features/characters/talents/TalentPages.h"

#include "config/LocaleManager.h"
#include "core/base/FindRecord.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/Places.h"
#include "core/text/NumberTexts.h"
#include "core/text/TextHelpers.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "engine/render/Sprite.h"
#include "engine/ui/LayoutPanel.h"
#include "features/characters/growth/TalentManager.h"
#include "record/types/TalentNodeConfig.h"

namespace Orvanta {
namespace {

constexpr float kPageWidth = 800;
constexpr int kFutureOpacity = 60;
constexpr int kNameWidth = 84;
// Lifts the slot with the marker above its neighbours, which stay at 0.
constexpr int kNextZOrder = 100;

Label* createNameLabel(const TalentNodeConfig& node) {
    Label* label = TTFLabelHelper::create(localized(node.name), 20, TextAlign::center, kNameWidth);
    label->enableOutline({0, 0, 0}, 3);
    return label;
}

Sprite* createRing(bool isReached) {
    Sprite* ring = Sprite::create();
    ring->setPicture("UI/TalentUI/Jm_Quan.png");
    if (!isReached) ring->setOpacity(kFutureOpacity);
    setNodeGray(ring, !isReached);
    return ring;
}

}  // namespace

// The x of the first page is kept as the resting place for both pages, and slideIn measures its
// moves from it.
TalentPages::TalentPages(Node& layout) {
    Node* titlePlace = nullptr;
    bindChildren(
        &layout,
        {bind("talent-nodes-layout", m_nodesLayout), bind("talent-nodes-layout/talent-nodes-node", m_curPage),
         bind("talent-nodes-layout/2-talent-nodes-node", m_otherPage), bind("title-arm", m_titleArm),
         bind("title-node", titlePlace), bindIn("title-rate-node", m_stageRateLabel, {.fontSize = 20})});
    m_pageX = m_curPage->getPositionX();
    // Chinese stands in one column of letters, English in one of words.
    m_titleLabel = Label::createWithBMFont("fonts/talent_fnt.fnt", "", TextAlign::center, 1);
    const bool isChinese = LocaleManager::getInstance()->isChinese();
    // The line width of 1 forces a break wherever one is allowed. Breaking without spaces
    // therefore puts each letter on its own line, and otherwise each word gets one.
    m_titleLabel->setLineBreakWithoutSpace(isChinese);
    m_titleLabel->setScale(isChinese ? 1 : 0.8f);
    // Anchored at its top, the title grows downwards with its text; showTitle counts on this when
    // it places the rate below.
    m_titleLabel->setAnchorPoint({0.5f, 1});
    titlePlace->addChild(m_titleLabel);
}

// With 25 talents and current index 13 the page is 1, titled 2 of 3. Once the chain is finished,
// index 25 is clamped to 24, so the last page stays and no slot takes the marker. An empty list
// gives page 0, titled 1 of 1.
void TalentPages::redraw(Node& nextMark) {
    const TalentManager& talents = *TalentManager::getInstance();
    const int count = static_cast<int>(talents.getNodes().size());
    const int page = std::max(std::min(talents.getCurNodeIndex(), count - 1), 0) / kNodesPerPage;
    showTitle(page + 1, std::max((count + kNodesPerPage - 1) / kNodesPerPage, 1));

    m_nodesLayout->setClippingEnabled(false);
    m_curPage->setPositionX(m_pageX);
    // The marker may still hang on a slot of the other page and must be free before drawSlot adds
    // it again. The caller has to hold its own reference meanwhile.
    nextMark.removeFromParent();
    for (int slot = 0; slot < kNodesPerPage; ++slot) drawSlot(slot, page * kNodesPerPage + slot, nextMark);
}

void TalentPages::showTitle(int stage, int stageCount) {
    m_stageRateLabel->setString(
        createStringFromFormat("[fontColor=0#255#0]%d[fontColor=255#255#255]/%d", stage, stageCount));
    m_titleLabel->setString(localized("id_talent_jiejm_%s", getHanNum2BitStr(stage)));
    // The height is read after the new text is set, because the title's length decides how far
    // down the rate goes.
    m_stageRateLabel->setPositionY(m_titleLabel->getParent()->getPositionY() -
                                   m_titleLabel->getContentSize().height + 16);
}

void TalentPages::drawSlot(int slot, int nodeIndex, Node& nextMark) {
    const TalentManager& talents = *TalentManager::getInstance();
    const TalentNodeConfig* node = findRecordAt(talents.getNodes(), nodeIndex);
    // The next talent counts as reached too, so it gets its name and a coloured line. With current
    // index 13, slots 0 to 2 of page 1 have full rings, slot 3 the marker and slots 4 to 9 faint
    // rings. A slot past the end of the list has no record and looks like a future one.
    const bool isReached = node && nodeIndex <= talents.getCurNodeIndex();
    const bool isNext = node && nodeIndex == talents.getCurNodeIndex();

    const ChildBinder children(m_curPage);
    const std::string number = std::to_string(slot + 1);
    Node* place = children.g<Node*>("talent-node-" + number);
    place->removeAllChildren();
    place->setLocalZOrder(isNext ? kNextZOrder : 0);
    place->addChild(isNext ? &nextMark : createRing(isReached));
    if (isReached) place->addChild(createNameLabel(*node));
    setNodeGray(children.g<Node*>("lean-sprite-" + number), !isReached);
}

void TalentPages::swapPages() {
    m_titleArm->getAnimation()->play("Jm_Word");
    // An unfinished move would otherwise go on pulling this page while slideIn moves it out.
    m_curPage->stopAllActions();
    std::swap(m_curPage, m_otherPage);
}

// The new page travels from m_pageX + 800 to m_pageX, while the former one goes from m_pageX to
// m_pageX - 800 and is hidden there. Clipping is on just for the slide, to cut off what lies
// outside the frame. redraw switches it off and resets the position, so it has to come before this
// call.
void TalentPages::slideIn(float seconds, const std::function<void()>& arrived) {
    m_nodesLayout->setClippingEnabled(true);
    m_curPage->setVisible(true);
    m_curPage->setPositionX(m_pageX + kPageWidth);
    m_otherPage->setPositionX(m_pageX);
    const float y = m_curPage->getPositionY();
    const auto finish = [frame = m_nodesLayout, arrived] {
        // The frame is back at rest before arrived runs, since that callback may start the next
        // activation.
        frame->setClippingEnabled(false);
        arrived();
    };
    m_curPage->runAction(actions::moveTo(seconds, {m_pageX, y}));
    m_otherPage->runAction(actions::sequence(
        {actions::moveTo(seconds, {m_pageX - kPageWidth, y}), actions::hide(), actions::call(finish)}));
}

}  // namespace Orvanta
