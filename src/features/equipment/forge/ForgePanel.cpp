#include "features/equipment/forge/ForgePanel.h"

#include "config/LocaleManager.h"
#include "config/tables/ShopTables.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/ChildBinder.h"
#include "core/layout/NodeHelpers.h"
#include "engine/render/Sprite.h"
#include "features/equipment/forge/ForgeRules.h"
#include "player/money/Payment.h"
#include "record/GameRecord.h"

namespace Orvanta {
namespace {

Label* addLabel(Node& parent, const std::string& text, float fontSize, int outline) {
    Label* label = TTFLabelHelper::create(text, fontSize, TextAlign::center, 0);
    label->enableOutline({0, 0, 0}, outline);
    parent.addChild(label);
    return label;
}

Sprite* addPicture(Node& parent, const std::string& file) {
    Sprite* sprite = Sprite::create();
    sprite->setPicture(file);
    parent.addChild(sprite);
    return sprite;
}

// The captions above the selectors. The layout's tabs stand on their heads.
void createTabLabels(Node& layout) {
    const ChildBinder tabs(ChildBinder(&layout).g<Node*>("leftBookNode"));
    const Vec2 place(tabs.g<Node*>("typeBookMark1")->getContentSize().width / 2, 5);
    int number = 0;
    for (const char* key : {"Weapon", "Armor", "Accessory"}) {
        Label* label =
            addLabel(*tabs.g<Node*>("typeBookMark" + std::to_string(++number)), localized(key), 33, 2);
        label->setAnchorPoint({0.5f, 1});
        label->setRotation(180);
        label->setScale(number == 1 ? 1 : 0.7f);
        label->setPosition(place);
    }
}

}  // namespace

void ForgePanel::bind(Node* layout) {
    bindChildren(layout, {
                             Orvanta::bind("rightBookNode/forgeInfoNode/nameNode", m_nameNode),
                             Orvanta::bind("rightBookNode/forgeInfoNode/probNode", m_chancesNode),
                             Orvanta::bind("rightBookNode/forgeTypeNode", m_typeNode),
                             Orvanta::bind("vipInfoLabel", m_vipLabel),
                         });
    m_button.bind(layout);
    createTabLabels(*layout);
    showButtonWaiting();
    showVipLine();
}

void ForgePanel::askForMaterial() const {
    clearInfo();
    addLabel(*m_chancesNode, localized("please put material"), 24, 2)->setTextColor({30, 255, 0});
}

void ForgePanel::showProspect(const std::string& smithTitle, const std::string& typeName,
                              int raritySum) const {
    clearInfo();
    const std::string picture = typeName == "type_Necklace" ? "type_Ring" : typeName;
    if (!picture.empty()) addPicture(*m_typeNode, "UI/FuncMenuLayerRes/ForgeUI/" + picture + "_icon2.png");
    addForgeText(*m_nameNode, localized("id_createEquip_%s_%s", smithTitle, localized(typeName)), 25, 800, 0);
    int grade = 0;
    for (const int percent : getForgeChances(raritySum)) {
        const std::string key = "id_forgeProb" + std::to_string(++grade) + "_%d%%";
        const auto linesAbove = static_cast<float>(m_chancesNode->getChildrenCount());
        if (percent > 0) addForgeText(*m_chancesNode, localized(key, percent), 20, 800, -30 * linesAbove);
    }
}

void ForgePanel::showButtonWaiting() const {
    m_button.showDull(localized("Forge"));
    m_vipLabel->setVisible(true);
}

void ForgePanel::showButtonForging() const {
    m_button.showDull(localized("Forging"));
    m_vipLabel->setVisible(false);
}

void ForgePanel::showButtonReady(int cost) const {
    if (cost < 1)
        m_button.showFree(localized("id_FreeForge"));
    else
        m_button.showCost(localized("Forge"), cost);
    m_vipLabel->setVisible(true);
}

void ForgePanel::showVipLine() const {
    const int level = GameRecord::getInstance()->getVipLev();
    const int tenths = static_cast<int>(getVipForgeFactor() * 10);
    m_vipLabel->setString(level >= 1 ? localized("id_forgeVipInfo_%d_%d", level, tenths) : "");
}

void ForgePanel::clearInfo() const {
    for (Node* node : {m_nameNode, m_chancesNode, m_typeNode}) node->removeAllChildren();
}

float getVipForgeFactor() {
    const VipInfo* vip = GameRecord::getInstance()->getCurVipInfo();
    return vip ? vip->forgeReduceCost : 1;
}

OrvantaRichLabel* addForgeText(Node& parent, const std::string& text, float fontSize, float width, float y) {
    OrvantaRichLabel* label = TTFLabelHelper::createRichLabel("", fontSize, width);
    label->setDefaultOutLineSize(2);
    label->setString(text);
    label->setPosition(0, y);
    parent.addChild(label);
    return label;
}

}  // namespace Orvanta
