#include "battle/world/drama/DramaManager.h"
#include "config/tables/getWholeParam.h"
#include "core/base/ClampedNumbers.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/labels/getRarityColor.h"
#include "core/layout/ChildBinder.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/showChild.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/StarInfoNode.h"
#include "core/windows/ModuleUI.h"
#include "engine/armature/Armature.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "engine/ui/LoadingBar.h"
#include "player/items/ItemBoxWithText.h"
#include "player/rules/GuideStatus.h"

namespace Orvanta {
namespace {

// Above whatever else the box has.
constexpr int kMarkZOrder = 9999;

int colorLevelOfRarity(int rarity) {
    return rarity < 1 || rarity > 100 ? 1 : std::min(rarity / 20 + 1, 5);
}

const char* frameFormat(ItemBoxFrameType type) {
    switch (type) {
        case ItemBoxFrameType::aid:
            return "UI/Common/UI_FrameA%d.png";
        case ItemBoxFrameType::policy:
            return "UI/Common/UI_FrameP%d.png";
        case ItemBoxFrameType::second:
            return "UI/Common/UI_Frame%db.png";
        case ItemBoxFrameType::item:
            break;
    }
    return "UI/Common/UI_Frame%d.png";
}

std::string levelPicture(const char* format, int level) {
    return replaceAllStr(format, "%d", std::to_string(level));
}

const char* badgeOf(ItemType type) {
    switch (type) {
        case ItemType::PlayRole:
            return "UI/Common/zhan.png";
        case ItemType::PolicyRole:
            return "UI/Common/zhen.png";
        case ItemType::AidRole:
            return "UI/Common/yuan.png";
        default:
            return nullptr;
    }
}

struct Arrow {
    const char* name;
    const char* movement;
    Vec2 position;
    int localZOrder;
    float scale;
};

constexpr Arrow kArrows[] = {{"chosenFrame", "Xuanzhong3", {0, -4}, -1, 1.13f},
                             {"Here", "Xuanzhong1", {0, 50}, 999999, 1}};

Node* addArrow(Node& box, const Arrow& kind) {
    Armature* arrow = loadArmature("UI/Common/UI_Jiantou.ExportJson", "UI_Jiantou");
    if (!arrow) return nullptr;
    arrow->setPosition(kind.position);
    arrow->setScale(kind.scale);
    arrow->getAnimation()->play(kind.movement, -1, 1);
    box.addChild(arrow, kind.localZOrder, kind.name);
    return arrow;
}

const Node* windowOf(const Node* node) {
    while (node->getParent() && !dynamic_cast<const ModuleUI*>(node)) node = node->getParent();
    return node;
}

}  // namespace

float ItemBoxWithText::frameWidth() const {
    return (m_frame ? *m_frame : static_cast<const Node&>(*this)).getContentSize().width;
}

void ItemBoxWithText::showInnerText(const std::string& text) {
    TTFLabelHelper::setShrinkString(m_innerLabel, text, frameWidth() - 30);
}

void ItemBoxWithText::setInnerNum(int count) {
    m_num = count;
    if (!m_innerLabel) return;
    if (count != 1) showInnerText(std::to_string(count));
    m_innerLabel->setVisible(count > 1);
}

void ItemBoxWithText::setOutNum(int count) {
    if (count == 1) return;
    m_num = count;
    if (!m_outLabel) return;
    m_outLabel->setString("X" + std::to_string(count));
    m_outLabel->setVisible(count > 0);
}

void ItemBoxWithText::setInnerNumWithTotal(int have, int need) {
    m_num = have;
    if (!m_innerLabel) return;
    const char* color = have < need ? "255#0#0" : "59#255#30";
    showInnerText(createStringFromFormat("[fontColor=%s]%d[]/%d", color, have, need));
    m_innerLabel->setVisible(need >= 0);
}

void ItemBoxWithText::setInnerString(const std::string& text, bool shrink) {
    if (!m_innerLabel) return;
    if (shrink) return showInnerText(text);
    m_innerLabel->setString(text);
}

void ItemBoxWithText::setInnerTextVisible(bool visible) {
    showIfPresent(m_innerLabel, visible);
}

void ItemBoxWithText::setInnerLabelPos(const Vec2& position) {
    if (m_innerLabel) m_innerLabel->setPosition(position);
}

void ItemBoxWithText::setOutString(const std::string& text) {
    if (!m_outLabel) return;
    m_outLabel->setString(text);
    m_outLabel->setVisible(true);
}

void ItemBoxWithText::setOutTextVisible(bool visible) {
    showIfPresent(m_outLabel, visible);
}

void ItemBoxWithText::setOutLabelPos(const Vec2& position) {
    if (m_outLabel) m_outLabel->setPosition(position);
}

int ItemBoxWithText::splitItemNum(int change) {
    const int before = m_splitNum;
    m_splitNum = clampedSum(m_splitNum, change);
    if (change > 0) m_splitNum = std::min(m_splitNum, std::max(m_num, 0));
    if (change < 0) m_splitNum = std::max(m_splitNum, 0);
    showIfPresent(m_redBtn, m_splitNum != 0);
    if (m_splitNum == 0) {
        setInnerNum(m_num);
    } else if (m_innerLabel) {
        showInnerText(createStringFromFormat("%d/%d", m_splitNum, m_num));
        m_innerLabel->setVisible(true);
    }
    return m_splitNum - before;
}

void ItemBoxWithText::setLvString(const std::string& text) {
    setShowLvLabel(!text.empty());
    if (!m_lvLabel) return;
    m_lvLabel->setString(text);
}

void ItemBoxWithText::setShowLvLabel(bool visible) {
    showIfPresent(m_lvBg, visible);
    showIfPresent(m_lvLabel, visible);
}

void ItemBoxWithText::setNameLabelToRight() {
    if (!m_nameLabel) return;
    m_nameLabel->setString("");
    const std::string name = std::exchange(m_name, "");
    if (!m_nameLabelRight) return;
    m_nameLabelRight->setDefaultFontColor(getColorByLevel(-1));
    m_nameLabelRight->setString(name, true);
}

void ItemBoxWithText::setIconWithFile(const std::string& file) {
    if (m_icon) m_icon->setPicture(file);
}

void ItemBoxWithText::setIconWithSpriteFrame(SpriteFrame* frame) {
    if (m_icon) m_icon->setFrame(frame);
}

void ItemBoxWithText::setIconWithSpriteFrameName(const std::string& name) {
    if (m_icon) m_icon->setFrameName(name);
}

void ItemBoxWithText::setIconAnchor(const Vec2& anchor) {
    if (m_icon) m_icon->setAnchorPoint(anchor);
}

void ItemBoxWithText::setIconRotation(float degrees) {
    if (m_icon) m_icon->setRotation(degrees);
}

void ItemBoxWithText::setIconInfo(const CellConfigInfo& place) {
    if (!m_icon) return;
    m_icon->setPicture(place.Path);
    m_icon->setAnchorPoint({place.AnchorX, place.AnchorY});
    m_icon->setRotation(place.Rotation);
    m_icon->setScale(place.ScaleX, place.ScaleY);
    m_icon->setPosition(place.PosX, place.PosY);
}

void ItemBoxWithText::setIconZOrderUp(bool up) {
    if (!m_icon || !m_frame) return;
    const auto [lower, upper] =
        std::minmax({std::trunc(m_frame->getGlobalZOrder()), std::trunc(m_icon->getGlobalZOrder())});
    m_icon->setGlobalZOrder(up ? upper : lower);
    m_frame->setGlobalZOrder(up ? lower : upper);
}

void ItemBoxWithText::setFrameWithFile(const std::string& file) {
    if (m_frame) m_frame->setPicture(file);
}

void ItemBoxWithText::setBgWithFile(const std::string& file) {
    if (m_bg) m_bg->setPicture(file);
}

void ItemBoxWithText::setBgWithSpriteFrame(SpriteFrame* frame) {
    if (m_bg) m_bg->setFrame(frame);
}

void ItemBoxWithText::setBgWithSpriteFrameName(const std::string& name) {
    if (m_bg) m_bg->setFrameName(name);
}

Color3B ItemBoxWithText::getColorByLevel(int level) const {
    return getLevelColor(level == -1 ? m_level : level);
}

void ItemBoxWithText::setColorLevel(int level) {
    m_level = level;
    if (!m_nameLabel) return;
    m_nameLabel->setDefaultFontColor(getColorByLevel(level));
    m_nameLabel->refresh();
}

void ItemBoxWithText::setColorLevelByRarity(int rarity, ItemBoxFrameType frame, bool highlight,
                                            ItemType type) {
    setColorLevel(colorLevelOfRarity(rarity));
    setFrameWithFile(levelPicture(frameFormat(frame), m_level));
    setBgWithFile(levelPicture("UI/Common/Framebg%d.png", m_level));
    const char* threshold = type == ItemType::Equip ? "itemHighLightRarity_b" : "itemHighLightRarity_a";
    showHighlight(highlight && getWholeParam(threshold, 1) < rarity);
}

void ItemBoxWithText::showHighlight(bool visible) {
    if (visible && !m_highlightArmature && m_frame) {
        m_highlightArmature = loadArmature("UI/Common/UI_FrameEf/UI_FrameEf.csb", "UI_FrameEf");
        if (!m_highlightArmature) return;
        const Size size = m_frame->getContentSize();
        m_highlightArmature->setPosition(size.width / 2, size.height / 2);
        m_highlightArmature->getAnimation()->play("Cheng", -1, 1);
        m_frame->addChild(m_highlightArmature);
    }
    showIfPresent(m_highlightArmature, visible);
}

void ItemBoxWithText::setStarNum(int count) {
    m_level = count;
    if (m_starNode) m_starNode->setStarLevel(count);
    showIfPresent(m_starNode, count > 0);
}

void ItemBoxWithText::setStarNumByRarity(int rarity) {
    m_level = rarity;
    if (m_starNode) m_starNode->setStarLevelByRarity(rarity);
    showIfPresent(m_starNode, rarity > 0);
}

void ItemBoxWithText::setStarNodeVisible(bool visible) {
    showIfPresent(m_starNode, visible);
}

void ItemBoxWithText::setCharAdvanceLevSpotNum(int count) {
    if (!m_spotNode) return;
    m_spotNode->removeAllChildren();
    const std::string picture = levelPicture("UI/CharUI/quality_%d.png", std::clamp(m_level, 1, 5));
    // More than a box has room for; the server may say any number.
    constexpr int kMostSpots = 20;
    std::vector<Sprite*> spots;
    for (int i = 0; i < std::min(count, kMostSpots); ++i) {
        Sprite* spot = Sprite::create(picture);
        if (!spot) break;
        m_spotNode->addChild(spot);
        spots.push_back(spot);
    }
    float x = -10 * (static_cast<float>(spots.size()) - 1);
    for (Sprite* spot : spots) {
        spot->setPositionX(x);
        x += 20;
    }
}

void ItemBoxWithText::setIsEquiped(bool equiped) {
    showIfPresent(m_equipedMark, equiped);
}

void ItemBoxWithText::setIsTZ(bool isSetPiece) {
    showIfPresent(getChildByName("tzIcon"), isSetPiece);
}

void ItemBoxWithText::setTZActive(bool active) {
    Node* light = getChildByName("innerLightArm");
    showIfPresent(light, active);
    if (light && active) light->setLocalZOrder(100);
}

void ItemBoxWithText::setIsX2(bool isDouble) {
    showIfPresent(getChildByName("x2Icon"), isDouble);
}

void ItemBoxWithText::setGetEffctShow(bool obtained) {
    m_isGetEffectShown = obtained;
    showIfPresent(m_getEffect, obtained);
}

void ItemBoxWithText::setIsCai(bool isRubbish) {
    showIfPresent(m_caiIcon, isRubbish);
}

void ItemBoxWithText::addMark(Node* mark, const Vec2& position) {
    mark->setPosition(position);
    addChild(mark, kMarkZOrder);
}

void ItemBoxWithText::showFragmentStamp(const std::string& movement) {
    if (!movement.empty() && !m_fragmentStamp) {
        m_fragmentStamp = loadArmature("UI/Common/UI_Sp/UI_Sp.csb", "UI_Sp");
        if (!m_fragmentStamp) return;
        addMark(m_fragmentStamp, {-36, 30});
    }
    showIfPresent(m_fragmentStamp, !movement.empty());
    if (!movement.empty()) m_fragmentStamp->getAnimation()->play(movement);
}

void ItemBoxWithText::showTypeIcon(ItemType type) {
    const char* picture = badgeOf(type);
    if (picture && !m_typeBadge) {
        m_typeBadge = Sprite::create();
        addMark(m_typeBadge, {36, 30});
    }
    showIfPresent(m_typeBadge, picture);
    if (picture) m_typeBadge->setPicture(picture);
}

void ItemBoxWithText::hideMarks() {
    m_splitNum = 0;
    showIfPresent(m_redBtn, false);
    setIsEquiped(false);
    setIsTZ(false);
    setShowLvLabel(false);
    showFragmentStamp("");
    showIfPresent(m_typeBadge, false);
    showHighlight(false);
    setOutTextVisible(false);
}

void ItemBoxWithText::showHpInfo(float percent) {
    if (!m_hpNode) return;
    const bool isKilled = percent < 1;
    m_hpNode->setVisible(true);
    showIfPresent(m_hpNode->getChildByName("hpBg"), !isKilled);
    showIfPresent(m_hpNode->getChildByName("hpBar"), !isKilled);
    showIfPresent(m_hpNode->getChildByName("killed"), isKilled);
    if (auto* bar = m_hpNode->getChild<LoadingBar>("hpBar")) bar->setPercent(percent);
    setNodeGray(this, isKilled);
    if (!isKilled) return;
    m_hpNode->setLocalZOrder(120);
    setNodeGray(m_hpNode, false);
}

void ItemBoxWithText::setIsChecked(bool checked, bool withHere) {
    m_isChecked = checked;
    const bool visible = checked && !isInGuide();
    showIfPresent(m_checkedEffect, visible);
    if (withHere) setHereSpriteVisible(visible);
}

void ItemBoxWithText::setHereSpriteVisible(bool visible) {
    if (!m_hereArmature) return;
    m_hereArmature->setVisible(visible);
    m_hereArmature->setPosition(0, 0);
}

void ItemBoxWithText::setBagNodeIsChecked(bool checked) {
    showArrows(checked && !DramaManager::getGlobalDramaManager()->isDramaPlaying());
    if (checked && isRunning()) takeArrowsFromOthers();
}

void ItemBoxWithText::showArrows(bool visible) {
    for (const Arrow& kind : kArrows) {
        Node* arrow = getChildByName(kind.name);
        if (arrow && !visible) arrow->removeFromParent();
        if (visible && (arrow || (arrow = addArrow(*this, kind)))) setNodeGray(arrow, false);
    }
    if (visible)
        s_withArrows.insert(this);
    else
        s_withArrows.erase(this);
}

void ItemBoxWithText::takeArrowsFromOthers() {
    for (ItemBoxWithText* box : std::set(s_withArrows))
        if (box != this && (!box->isRunning() || windowOf(box) == windowOf(this))) box->showArrows(false);
}

}  // namespace Orvanta
