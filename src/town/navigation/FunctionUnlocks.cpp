#include "town/navigation/FunctionUnlocks.h"

#include "battle/world/model/GameUIWorld.h"
#include "battle/world/model/scenery/EnvObject.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/text/TextHelpers.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Button.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "stages/MainRoad.h"
#include "town/hub/MainTownScene.h"
#include "town/navigation/TownFunctions.h"
#include "town/navigation/UnlockNoticeLayer.h"

namespace Orvanta {
namespace {

bool isUnlocked(FuncUIType type) {
    return GameRecord::getInstance()->getFuncIsUnlock(type);
}

bool isLevelBound(const FuncUnlockData& condition) {
    return condition.unlockLevel >= 1;
}

bool isStageBeforeWon(const std::string& stage) {
    const int number = numberOfStage(stage);
    // Nothing lies before the first one.
    if (number < 2) return number == 1;
    return StageRecordManager::getInstance()->checkStageIsPassWithDif("stage" + std::to_string(number - 1),
                                                                      SectionDifficulty::Normal);
}

bool isStageReached(const std::string& stage) {
    return StageRecordManager::getInstance()->checkStageIsUnlockWithDif(stage, SectionDifficulty::Normal);
}

// What has no entry in the town lies behind another function, or in a window.
void openUnseen(const FuncUnlockData& condition) {
    const FuncUIType type = condition.functionType;
    if (!isLevelBound(condition) && !isUnlocked(type) && isStageReached(condition.unlockStage))
        GameRecord::getInstance()->setFuncIsUnlock(type);
}

void showLevelPlate(const FuncUnlockData& condition, Node& button) {
    constexpr float kReinforceDrop = 6;
    const FuncUIType type = condition.functionType;
    const std::string name = "lockedNode" + std::to_string(static_cast<int>(type));
    Node& parent = *button.getParent();
    if (isUnlocked(type)) return parent.removeChildByName(name);
    Node* plate = parent.getChildByName(name) ? nullptr : layout_loader::load("UI/PveUI/lockedNode.csb");
    if (!plate) return;
    ChildBinder(plate).g<OrvantaRichLabel*>("Text_1")->setString(
        localized("unlock at %d", condition.unlockLevel));
    plate->setPosition(button.getPosition() -
                       Vec2(0, type == FuncUIType::EquipReinforce ? kReinforceDrop : 0));
    parent.addChild(plate, 0, name);
}

}  // namespace

FunctionUnlocks::FunctionUnlocks(MainTownScene& town, Node& layoutRoot)
    : m_town(town),
      m_root(layoutRoot),
      m_forecast(ChildBinder(&layoutRoot).g<Node*>("yugaoNode")),
      m_announcer(town, layoutRoot) {}

void FunctionUnlocks::check() {
    // The first town of a login is checked before it is entered.
    GameRecord::getInstance()->checkLevelFuncUnlock();
    for (const auto& [type, condition] : ConfigDataManager::getInstance()->getFuncUnlockMap()) {
        const TownFunction& function = getTownFunction(condition.functionType);
        if (function.kind == TownFunction::Kind::none) openUnseen(condition);
        if (Node* button = function.findButton(m_root)) checkButton(condition, *button);
        if (Node* title = m_town.getWorld() ? function.findTitle(*m_town.getWorld()) : nullptr)
            checkBuilding(condition, *title);
    }
    refreshForecast();
}

void FunctionUnlocks::checkButton(const FuncUnlockData& condition, Node& button) {
    if (isLevelBound(condition)) return showLevelPlate(condition, button);
    const FuncUIType type = condition.functionType;
    const bool isReached = isStageReached(condition.unlockStage);
    button.setVisible(isReached && isUnlocked(type));
    if (!isReached || isUnlocked(type)) return;
    m_announcer.announceButton(type);
    GameRecord::getInstance()->setFuncIsUnlock(type);
}

void FunctionUnlocks::checkBuilding(const FuncUnlockData& condition, Node& title) {
    const FuncUIType type = condition.functionType;
    UnlockAnnouncer::showPadlock(title, !isUnlocked(type));
    if (isUnlocked(type) || isLevelBound(condition) || !isStageBeforeWon(condition.unlockStage)) return;
    m_announcer.announceBuilding(type);
    GameRecord::getInstance()->setFuncIsUnlock(type);
}

void FunctionUnlocks::refreshForecast() {
    if (!m_forecast) return;
    m_forecast->setVisible(false);
    for (const int number : splitToIntVector(getStringParam("unlockFunctionList"), "_")) {
        const auto type = static_cast<FuncUIType>(number);
        if (!isUnlocked(type)) return _showForecastNode(type);
    }
}

void FunctionUnlocks::_showForecastNode(FuncUIType type) {
    constexpr float kScale = 0.5f;
    m_forecast->setVisible(true);
    m_forecast->removeAllChildren();
    Button* button = Button::create(getFuncIconFile(type));
    button->setScale(kScale);
    button->addClickEventListener([this, type](Ref*) {
        if (m_town.isEnableMainTownBtn()) showWindow(UnlockNoticeLayer::create(type));
    });
    m_forecast->addChild(button, 0, "__yugao_btn");
    if (Sprite* caption = Sprite::create("UI/MainScene/enterSrc/UI_Enter_A_Title.png")) {
        caption->setPosition(0, -30);
        caption->setScale(kScale);
        m_forecast->addChild(caption);
    }
}

}  // namespace Orvanta
