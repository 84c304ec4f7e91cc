#include "features/characters/lists/RoleItemNode.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "config/SkillInfoReader.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/RichTextMarkup.h"
#include "core/layout/showChild.h"
#include "core/text/TextHelpers.h"
#include "engine/text/Label.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/LoadingBar.h"
#include "features/characters/collection/EntBagData.h"
#include "player/rules/RuleNames.h"
#include "record/GameRecord.h"

namespace Orvanta {

namespace {

constexpr float kScrollDistance = 50;
constexpr Size kShortDescription{260, 30};
constexpr int kShownPower = 100;
const Vec2 kLeft{0, 0.5f};

}  // namespace

void RoleItemNode::initAfterCSBLoaded() {
    if (m_isCsbInited) return;
    OVUIProtocol::initAfterCSBLoaded();
    bindChildren(this, {bind("icon", m_icon), bind("bg", m_bg)});
    m_icon->setTouchEnabled(false);
    const Node* outline = getChildByName("checkeBg") ? getChildByName("checkeBg") : m_bg;
    const Rect ground = outline->getBoundingBox();
    setContentSize(ground.size);
    // The middle of the ground stands on the card's position, wherever the layout draws it.
    if (ground.size.width > 0 && ground.size.height > 0)
        setAnchorPoint({ground.getMidX() / ground.size.width, ground.getMidY() / ground.size.height});
    setTouchEnabled(true);
    setSwallowTouches(false);
    scheduleUpdate();
}

void RoleItemNode::settypeAndInfo(RightViewType type, const CellItemDataInfo& cell) {
    m_type = type;
    m_icon->setData(cell);
    m_icon->setItemName("");
    m_icon->setInnerTextVisible(false);
    if (type == RightViewType::Items) showItem(cell);
    if (type == RightViewType::Aids) showAid(cell.equipInstanceId);
    if (type == RightViewType::Roles) showCharacter(cell.equipInstanceId);
}

void RoleItemNode::setJobStr(const std::string& name) {
    if (m_type == RightViewType::Items)
        setText("jobLabel", name, {.fontSize = 22, .outline = 3, .anchor = kLeft});
    else
        setText("jobLabel", name, {.fontSize = 27});
}

void RoleItemNode::setMainRoleJob(const std::string& job) {
    setText("realJobNode", job, {.fontSize = 20, .fitWidth = 85});
}

void RoleItemNode::setSkillStr(const std::string& skill) {
    setText("power", skill, {.fontSize = 35, .anchor = kLeft, .fitWidth = 200});
}

void RoleItemNode::setDescription(const std::string& text) {
    Node* place = getChildByName("desLabel");
    if (!place) return;
    const LabelLook item{.fontSize = 18, .anchor = {0, 1}, .maxWidth = 270, .align = TextAlign::start};
    const LabelLook role{
        .fontSize = 25, .outline = 1, .anchor = kLeft, .maxWidth = 380, .align = TextAlign::start};
    richLabelIn(*place, m_type == RightViewType::Items ? item : role)->setString(text);
}

void RoleItemNode::setPower(int power) {
    if (Node* place = getChildByName("power"))
        richLabelIn(*place, {.fontSize = 35, .outline = 3, .anchor = kLeft, .position = {-100, 0}})
            ->setString(getPowerRichStr({255, 0, 0}, power));
}

void RoleItemNode::setIsChecked(bool isChecked) {
    m_checked = isChecked;
    showChild(*this, "arm_bg", isChecked);
    showChild(*this, "arm_here", isChecked);
}

void RoleItemNode::setCanTouch(bool canTouch) {
    m_canTouch = canTouch;
    setColor(canTouch ? Color3B{255, 255, 255} : Color3B{166, 166, 166});
}

Rect RoleItemNode::getBoundingBox() const {
    return m_bg ? m_bg->getBoundingBox() : Widget::getBoundingBox();
}

Vec2 RoleItemNode::convertToNodeSpace(const Vec2& world) const {
    if (!m_bg) return Widget::convertToNodeSpace(world);
    const Size size = m_bg->getContentSize();
    return m_bg->convertToNodeSpace(world) - Vec2(size.width / 2, size.height / 2);
}

Vec2 RoleItemNode::convertTouchToNodeSpace(Touch* touch) const {
    return convertToNodeSpace(touch->getLocation());
}

bool RoleItemNode::hitTest(const Vec2& world) const {
    const Vec2 place = convertToNodeSpace(world);
    const Size size = m_bg->getContentSize();
    return std::abs(place.x) <= size.width / 2 && std::abs(place.y) <= size.height / 2;
}

bool RoleItemNode::onTouchBegan(Touch* touch, Event* event) {
    if (!m_canTouch || !Widget::onTouchBegan(touch, event)) return false;
    m_touchMoved = false;
    m_pressTime = 0;
    return true;
}

void RoleItemNode::onTouchMoved(Touch* touch, Event* event) {
    Widget::onTouchMoved(touch, event);
    const Vec2 place = touch->getLocation();
    if (std::abs(place.y - getTouchBeganPosition().y) > kScrollDistance || !hitTest(place))
        m_touchMoved = true;
}

void RoleItemNode::onTouchEnded(Touch* touch, Event* event) {
    const RefPtr<RoleItemNode> held(this);
    endPressTime();
    Widget::onTouchEnded(touch, event);
}

void RoleItemNode::onTouchCancelled(Touch* touch, Event* event) {
    const RefPtr<RoleItemNode> held(this);
    endPressTime();
    Widget::onTouchCancelled(touch, event);
}

void RoleItemNode::update(float dt) {
    if (m_pressTime < 0 || m_touchMoved) return;
    m_pressTime += dt;
    if (m_pressTime >= m_longPressTime && !std::exchange(m_longPressed, true))
        report(ItemBoxTouchEventType::longPressBegan);
}

void RoleItemNode::showItem(const CellItemDataInfo& cell) {
    const ItemDataInfo* item = cell.getItemData();
    if (!item) return;
    m_icon->setInnerNum(cell.count);
    setJobStr(localized(item->ItemName));
    if (Node* name = getChildByName("jobLabel")) labelIn(*name)->setColor(m_icon->getColorByLevel(-1));
    setDescription(localized(item->description.empty() ? item->Introduction : item->description));
    centreShortDescription();
}

void RoleItemNode::centreShortDescription() {
    const Node* middle = getChildByName("desc-center-node");
    Node* place = getChildByName("desLabel");
    if (!middle || !place) return;
    OrvantaRichLabel* description = richLabelIn(*place);
    const Size size = description->getContentSize();
    if (size.width >= kShortDescription.width || size.height >= kShortDescription.height) return;
    description->setAnchorPoint({0.5f, 0.5f});
    // The row counts its own space from its middle.
    const Vec2 centre = middle->convertToWorldSpace({});
    description->setPosition(description->getParent()->Node::convertToNodeSpace(centre));
}

void RoleItemNode::showAid(int instanceId) {
    const AidEntInfo* aid =
        EntBagData{.m_type = ItemType::AidRole, .m_instanceId = instanceId}.getAidEntInfo();
    if (!aid) return;
    if (auto* ground = getChild<ImageView>("bg")) ground->loadTexture("UI/Common/UI_RoleCyanBg.png");
    setJobStr(localized(aid->visual.Title));
    setDescription(localized(aid->visual.Desc));
    if (const auto* skill = findSkill(aid->SkillId)) setSkillStr(localized(skill->title));
}

void RoleItemNode::showCharacter(int instanceId) {
    GameRecord& record = *GameRecord::getInstance();
    const EntBagData entry{.m_instanceId = instanceId};
    const CharacterEntInfo* info = entry.getCharEntInfo();
    if (!info) return;
    for (const char* name : {"Sprite_ink", "Sprite_nameBg"}) showChild(*this, name, false);
    showChild(*this, "SpriteJobBg", true);
    showChild(*this, "LevelLodingBar", true);
    setIsChecked(entry.getCharEntData() == record.getCurRoleData(StageType::Normal, 0));
    setJobStr(localized(info->visual.Title));
    setPower(kShownPower);
    setMainRoleJob(getStringByJobType(info->CharacterType));
    if (auto* bar = ChildBinder(this).optional<LoadingBar*>("LevelLodingBar/bg/loadingBar"))
        bar->setPercent(record.getTeamLevelExpPercentage() * 100);
    setText("LevelLodingBar/level", localized("Lv%d", record.m_teamLevel), {.fontSize = 20, .outline = 1});
}

void RoleItemNode::setText(const std::string& place, const std::string& text, const LabelLook& look) {
    if (Node* node = ChildBinder(this).optional<Node*>(place)) labelIn(*node, look)->setString(text);
}

void RoleItemNode::onTapped() {
    if (!m_touchMoved) report(ItemBoxTouchEventType::clicked);
}

void RoleItemNode::endPressTime() {
    m_pressTime = -1;
    if (!std::exchange(m_longPressed, false)) return;
    m_touchMoved = true;
    report(ItemBoxTouchEventType::longPressEnded);
}

void RoleItemNode::report(ItemBoxTouchEventType event) {
    if (const auto callback = m_clickCallback) callback(this, event);
}

std::string getPowerRichStr(const Color3B& color, int power) {
    std::string caption = localized("power:%d");
    if (caption.ends_with("%d")) caption.resize(caption.size() - 2);
    return "[]" + caption + fontColorTag(color) + std::to_string(power);
}

}  // namespace Orvanta
