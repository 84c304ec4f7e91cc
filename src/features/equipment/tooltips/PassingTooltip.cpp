/*
 * Puts one box of icon, name and description on the running scene and takes it off again. A
 * derived tooltip loads its layout with initWithLayout, fills it with showItem or showName, and
 * then calls showAt, which adds it to the scene and notes the window in front. From then on either
 * update or a tap removes it, and onExit clears the note, so the same object can be shown again.
 */
#include "features/equipment/tooltips/PassingTooltip.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "engine/director/Director.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/TouchListener.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/scene/Scene.h"
#include "engine/text/Label.h"
#include "player/items/ItemBoxWithText.h"
#include "record/GameRecord.h"

namespace Orvanta {

// Starts at 1500 and rises above each waiting window, so one at 1600 gives 1601. A tooltip that
// waits in the stack itself is skipped, or each call would lift it above its own last order.
float getTooltipZOrder(const Node& tooltip) {
    float order = 1500;
    for (const ModuleUI* window : ModuleUI::s_waitingStack)
        if (window != &tooltip) order = std::max(order, window->getGlobalZOrder() + 1);
    return order;
}

// The box hangs down and to the right of the returned corner, with y growing upwards. On a screen
// 960 wide, a finger at x 700 with a box 300 wide needs 1010, so the corner moves to 400. At y 150
// a box 200 high doesn't fit below, so the corner rises to 350.
Vec2 placeTooltip(Vec2 finger, const Size& size) {
    constexpr float kMargin = 10;
    const Size screen = Director::instance().getWinSize();
    if (screen.width < size.width + finger.x + kMargin) finger.x -= size.width;
    if (finger.y - size.height - kMargin < 0) finger.y += size.height;
    if (finger.y > screen.height) finger.y = screen.height - 8;
    return finger;
}

bool PassingTooltip::initWithLayout(const std::string& file) {
    if (!Layer::init()) return false;
    m_rootNode = layout_loader::load(file);
    if (!m_rootNode) return false;
    addChild(m_rootNode);
    bindChildren(m_rootNode, {bind("bg-sprite", m_background), bind("name-label", m_nameLabel),
                              bind("desc-richlabel", m_descLabel), bind("num-richlabel", m_numLabel),
                              bind("icon-ib", m_icon)});
    m_icon->setTouchEnabled(false);
    listenForTap();
    scheduleUpdate();
    return true;
}

void PassingTooltip::showItem(const ItemDataInfo& item, const std::string& stampStem) {
    m_icon->setIconWithFile(item.SrcName);
    m_icon->setColorLevelByRarity(item.Rarity);
    m_descLabel->setString(localized(item.description.empty() ? item.Introduction : item.description));
    showName(localized(item.ItemName));
    // Comes before the early returns: a box that last showed a fragment would otherwise keep its
    // count and stamp for a plain item.
    clearFragmentMarks();
    if (item.Type != ItemType::Fragment) return m_icon->showTypeIcon(item.Type);

    const FragmentDataInfo* fragment = ConfigDataManager::getInstance()->getFragmentInfoByName(item.ItemID);
    if (!fragment) return;
    const int owned = GameRecord::getInstance()->getItemInfoItemCount(item.ItemID);
    const bool isEnough = owned >= fragment->requiredCount;
    m_icon->showTypeIcon(fragment->type);
    m_icon->showFragmentStamp(stampStem + (isEnough ? "2" : "1"));
    m_numLabel->setString(localized(isEnough ? "id_fg_have_green_%d_%d" : "id_fg_have_red_%d_%d", owned,
                                    fragment->requiredCount));
}

void PassingTooltip::showName(const std::string& name) {
    m_nameLabel->setString(name);
    m_nameLabel->setColor(m_icon->getColorByLevel(-1));
}

void PassingTooltip::clearFragmentMarks() {
    m_numLabel->setString("");
    m_icon->showFragmentStamp("");
    m_icon->showTypeIcon(ItemType::All);
}

void PassingTooltip::showAt(const Vec2& world) {
    Scene* scene = Director::instance().runningScene();
    if (scene && getParent() != scene) {
        // A touch left over from an earlier showing must not count, or the release of the finger
        // that opened the tooltip could close it at once.
        m_isTouchedWhileShown = false;
        scene->addChild(this);
    }
    // The conversion depends on the parent, so it follows addChild.
    m_rootNode->setPosition(convertToNodeSpace(world));
    setAllGlobalZOrder(getTooltipZOrder(*this));
    m_windowBelow.emplace();
}

void PassingTooltip::update(float) {
    if (!m_windowBelow || !m_windowBelow->isStillInFront()) removeFromParent(false);
}

void PassingTooltip::onExit() {
    Layer::onExit();
    m_windowBelow.reset();
}

void PassingTooltip::listenForTap() {
    TouchListener* listener = TouchListener::create();
    listener->setSwallowTouches(true);
    listener->onTouchBegan = [this](Touch*, Event*) { return m_isTouchedWhileShown = true; };
    listener->onTouchEnded = [this](Touch*, Event*) {
        if (std::exchange(m_isTouchedWhileShown, false)) removeFromParent(false);
    };
    events().addListener(listener, this);
}

}  // namespace Orvanta
