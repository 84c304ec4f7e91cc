/*
 * Dresses one node of a chapter map's layout as a stage, hanging title, chest, lock, level plate,
 * stars and marks on that node or on its named parts. Parts are found by the stage's name plus an
 * ending, and where an optional one is missing its decoration is left out. Progress comes from the
 * stage's record, while the access state is kept here: callers set it, and open() sets it itself.
 * isComplete() has to hold before anything that uses the button or the plate is called.
 */
#include "stages/chapters/StageSpot.h"

#include "battle/world/files/StageInfo.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/NodeHelpers.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "record/StageRecordManager.h"
#include "stages/MainRoad.h"
#include "stages/chapters/StageChestNode.h"

namespace Orvanta {

namespace {

constexpr char kLock[] = "mapLock";
constexpr char kNewMark[] = "mapNewCsbFileName";
constexpr char kLevelPlate[] = "__lev_lock_bg";
constexpr char kLevelLabel[] = "__lev_lock_label";
// Stages stand on the maps at 0.7 of their size.
constexpr float kLevelPlateScale = 1 / 0.7f;

// The point is in the node's own coordinates, so it suits children of the node, not its siblings.
Vec2 middleOf(const Node& node) {
    return {node.getContentSize().width / 2, node.getContentSize().height / 2};
}

const StageRecordInfo* recordOf(const std::string& stageName) {
    return StageRecordManager::getInstance()->getStageRecodeInfoByStageId(stageName);
}

}  // namespace

// File and armature share the name. Null comes back when loading fails, so callers test the effect
// before placing it.
Armature* createMapEffect(const std::string& name) {
    Armature* effect = loadArmature("texture/effect/common/" + name + ".csb", name);
    if (effect) effect->getAnimation()->playWithIndex(0);
    return effect;
}

// findPart() reads m_node, which is ready in time because it is declared before the button and the
// plate. Either of these may end up null, the button also when the child is of another type.
StageSpot::StageSpot(Node& node, std::string title)
    : m_node(node),
      m_title(std::move(title)),
      m_button(dynamic_cast<Button*>(findPart("_btn"))),
      m_plate(findPart("_bg")) {}

std::vector<Node*> StageSpot::findPathDots() const {
    // The next number is the count so far plus one, so the search starts at "_p1" and ends at the
    // first gap: without a "_p3", a "_p4" is not found.
    std::vector<Node*> dots;
    while (Node* dot = findPart("_p" + std::to_string(dots.size() + 1))) dots.push_back(dot);
    return dots;
}

Label* StageSpot::addTitle() {
    // Dropping the earlier title lets this be called again without stacking two texts.
    m_plate->removeChildByName("title");
    Label* title = TTFLabelHelper::create("", 30, TextAlign::center, 0);
    // The 16 leaves a margin of 8 on both sides of the centred text.
    TTFLabelHelper::setShrinkString(title, localized(m_title), m_plate->getContentSize().width - 16);
    title->setPosition(middleOf(*m_plate));
    m_plate->addChild(title, 0, "title");
    return title;
}

void StageSpot::addChest(const std::string& reward) {
    ConfigDataManager& config = *ConfigDataManager::getInstance();
    const std::string& itemId = config.getRewardInfoMapByName(reward).ItemId;
    if (itemId.empty()) return;
    const ItemDataInfo& item = *config.getItemDataByName(itemId);
    StageChestNode* chest = StageChestNode::create({item.SrcName, localized(item.ItemName), item.Rarity});
    if (!chest) return;
    const Rect plate = m_plate->getBoundingBox();
    chest->setPosition(plate.getMaxX(), plate.getMaxY());
    m_node.addChild(chest, 1000, "chest");
}

void StageSpot::addLevelPlate(int level) {
    Sprite* plate = Sprite::create();
    plate->setPicture("UI/Common/Map_Next.png");
    Label* label = TTFLabelHelper::create(localized("unlock at %d", level), 20, TextAlign::start, 0);
    label->setTextColor({255, 255, 0});
    label->enableOutline({0, 0, 0}, 3);
    m_node.addChild(plate, 1, kLevelPlate);
    m_node.addChild(label, 1, kLevelLabel);

    // With the stage plate's top edge at 40 and a picture 30 high, y is 40 + 15 + 8 = 63.
    const float y = m_plate->getBoundingBox().getMaxY() + plate->getContentSize().height / 2 + 8;
    for (Node* part : std::initializer_list<Node*>{plate, label}) {
        part->setPosition(m_plate->getPositionX(), y);
        part->setScale(kLevelPlateScale);
    }
}

void StageSpot::setPartsVisible(bool visible) {
    for (Node* part : m_node.getChildren()) part->setVisible(visible);
}

// A second call returns the lock that already hangs there. The node turns gray even if the
// armature can't be loaded and null is returned. The access state stays as it was, so the caller
// sets it.
Armature* StageSpot::lock() {
    if (auto* closed = m_node.getChild<Armature>(kLock)) return closed;
    setNodeGray(&m_node, true);
    Armature* closed = loadArmature("UI/StageChoose/Map.csb", "Map");
    if (!closed) return nullptr;
    closed->setPosition(m_button->getBoundingBox().getMidX(), m_button->getBoundingBox().getMidY());
    closed->getAnimation()->play("reset");
    m_node.addChild(closed, 0, kLock);
    return closed;
}

void StageSpot::open() {
    m_access = Access::open;
    m_button->setTouchEnabled(true);
    setNodeGray(&m_node, false);
    for (const char* part : {kLock, kLevelPlate, kLevelLabel}) m_node.removeChildByName(part);
}

void StageSpot::showProgress() {
    const StageRecordInfo* record = recordOf(getName());
    if (!record) return;
    // A stage never entered gets the mark; after that the stars count, and a pass level below 1
    // draws none.
    if (record->enterCount < 1) {
        showNewHint();
    } else {
        showStars(record->passLevel, StageStarNode::Look::still);
    }
}

void StageSpot::showNewHint() {
    const StageRecordInfo* record = recordOf(getName());
    // A stage that was entered but has a negative pass level still counts as new. An existing mark
    // ends the call before the arrow is looked at.
    if (m_node.getChildByName(kNewMark) || (record && record->enterCount >= 1 && record->passLevel >= 0))
        return;

    const Node* place = findPart("_hint");
    if (Armature* mark = place ? createMapEffect("Mapnew") : nullptr) {
        mark->setPosition(place->getPosition());
        m_node.addChild(mark, 0, kNewMark);
    }
    // The arrow doesn't depend on the mark: it appears even without a "_hint" part, and
    // m_hereArrow keeps it from being added twice.
    if (Node* above = findPart("_arrow"); above && !m_hereArrow) {
        m_hereArrow = Sprite::create();
        m_hereArrow->setPicture("UI/Common/UI_Here.png");
        // The jump has no displacement, so the arrow bobs in place and doesn't drift however often
        // it repeats.
        m_hereArrow->runAction(actions::repeatForever(actions::jumpBy(1, {0, 0}, 20, 3)));
        above->addChild(m_hereArrow);
    }
}

void StageSpot::showStars(int count, StageStarNode::Look look) {
    Node* place = findPart("_star");
    StageStarNode* stars = place ? StageStarNode::create(count, look) : nullptr;
    if (!stars) return;
    stars->setScale(0.5f);
    // Old stars go only once new ones exist; a count below 1 has returned above and leaves the
    // place untouched.
    place->removeAllChildren();
    place->addChild(stars, 10);
}

void StageSpot::showTreasureHint() {
    Node* hint = findPart("_treasureHint");
    if (!hint) return;
    const StageRecordInfo* record = recordOf(getName());
    // With 1 of 3 treasures found the hint shows, with 3 of 3 it hides. No record counts as none
    // found, and a stage without treasures gives 0 < 0, so it hides too.
    hint->setVisible((record ? record->getTreasureIds.size() : 0) < chapterStage(getName()).treasure.size());
    Armature* glow = hint->isVisible() ? createMapEffect("Mapbox") : nullptr;
    if (!glow) return;
    glow->setPosition(middleOf(*hint));
    hint->addChild(glow, -1);
}

void StageSpot::showSpecialEvent(const Vec2& position) {
    Sprite* mark = Sprite::create();
    mark->setPicture("UI/StageChoose/Map/specialEventHint.png");
    mark->setPosition(position);
    m_node.addChild(mark);
}

void StageSpot::setHereArrowVisible(bool visible) {
    if (m_hereArrow) m_hereArrow->setVisible(visible);
}

}  // namespace Orvanta
