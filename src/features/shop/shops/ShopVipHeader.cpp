#include "features/shop/shops/ShopVipHeader.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/layout/Places.h"
#include "engine/armature/Armature.h"
#include "engine/text/Label.h"
#include "engine/ui/LoadingBar.h"
#include "record/GameRecord.h"

namespace Orvanta {

namespace {

constexpr int kPointsOfMoney = 10;

int getNextLevel() {
    return clampedSum(GameRecord::getInstance()->getVipLev(), 1);
}

// -1 at the highest level.
int getNeededExp() {
    return ConfigDataManager::getInstance()->getVipGrowExpByLevel(getNextLevel());
}

}  // namespace

ShopVipHeader::ShopVipHeader(Node& vipNode) {
    const ChildBinder children(&vipNode);
    m_expLabel = labelIn(&vipNode, "expShowNode");
    children(&m_bar, "LoadingBar")(&m_glow, "jinguangarm");
    children(&m_nextInfo, "nextInfoNode")(&m_chargeLabel, "nextInfoNode/upChargeNumberLaber");
    m_levelLabel = addLevelLabel(*children.g<Node*>("FileNode_5/levLabelNode"));
    m_nextLevelLabel = addLevelLabel(*children.g<Node*>("nextInfoNode/FileNode_4/levLabelNode"));
}

Label* ShopVipHeader::addLevelLabel(Node& place) {
    Label* label = Label::createWithBMFont("fonts/number.fnt", "");
    label->setScale(0.2f);
    label->setAnchorPoint({0, 0.5f});
    place.addChild(label);
    return label;
}

void ShopVipHeader::_refreshVipInfoNode(bool withGlow) {
    const GameRecord& record = *GameRecord::getInstance();
    m_levelLabel->setString(std::to_string(record.getVipLev()));
    withGlow ? playToEnd(*m_glow, 0, [this] { showExperience(); }) : showExperience();

    const int missing = clampedDifference(getNeededExp(), record.getVipExp());
    m_nextInfo->setVisible(missing >= kPointsOfMoney);
    m_chargeLabel->setString(localized("$%d", missing / kPointsOfMoney));
    m_nextLevelLabel->setString(std::to_string(getNextLevel()));
}

void ShopVipHeader::showExperience() {
    const int experience = GameRecord::getInstance()->getVipExp();
    const int needed = getNeededExp();
    m_expLabel->setString(needed == -1 ? "max" : std::to_string(experience) + "/" + std::to_string(needed));
    m_bar->setPercent(needed > 0 ? 100.f * experience / needed : 100);
}

}  // namespace Orvanta
