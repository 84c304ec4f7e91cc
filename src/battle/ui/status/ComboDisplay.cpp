/*
 * Shows the running combo and rewards long ones with new colours and, at the last threshold, a
 * fever that slows the world. `_updateComboNodeUI` compares the fighter's combo with the count on
 * screen and either ends the display or lets `countUp` go one step further. Each step may change
 * the grade, start the fever and record the best combo. `end` resets the count and undoes the
 * fever, and it has to run before a new combo is counted.
 */
#include "battle/ui/status/ComboDisplay.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/ui/controls/ControlsLayout.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/render/BattleArmatures.h"
#include "battle/world/scene/GameFrame.h"
#include "config/tables/ParameterTables.h"
#include "core/audio/AudioManager.h"
#include "core/labels/OutlinedLabels.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/ScreenHelpers.h"
#include "core/text/TextHelpers.h"
#include "engine/actions/Actions.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/ui/LoadingBar.h"
#include "features/activities/missions/MissionManager.h"
#include "player/rules/DemoStage.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {
namespace {

// The look of one stage of the combo. A null `movement` means that the armature is hidden;
// `pictureMark` goes into the picture names, so "_G" gives `combo_G.png`.
struct Grade {
    const char* movement;
    const char* pictureMark;
    const char* font;
};

constexpr std::array<Grade, 5> kGrades{{
    {nullptr, "", "fonts/number.fnt"},
    {"Green", "_G", "fonts/number1.fnt"},
    {"Yellow", "_Y", "fonts/number2.fnt"},
    {"Orange", "_O", "fonts/number3.fnt"},
    {"Red", "_R", "fonts/number4.fnt"},
}};
// The index of the last grade, 4, is also the number of thresholds needed, since grade 0 starts at
// the first hit without one.
constexpr std::size_t kFeverGrade = kGrades.size() - 1;
constexpr float kFeverTimeScale = 0.95f;
constexpr int kComboAchievements = 4600;

void setWorldTimeScale(float scale) {
    if (GameWorld* world = GameFrame::currentWorld()) world->setAllUpdateTimeScaleWithTime(-1, scale);
}

}  // namespace

ComboDisplay::ComboDisplay(Node& layer, const ControlsLayout& layout)
    : m_layer(layer),
      m_comboNode(layout.find("ComboNode")),
      m_comboProgressBar(layout.find<LoadingBar>("ComboNode/ComboProgressBar")),
      m_comboArmature(layout.find<Armature>("ComboNode/ComboArm")),
      m_comboLabel(createNumberLabel("", 0.9f, {1, 0})),
      m_comboSprite(createSprite("UI/FightUI/combo.png")),
      m_thresholds(splitToIntVector(getStringParam("comboSection"), "_")) {
    // A setting with fewer than four numbers is replaced as a whole; numbers after the fourth are
    // not used.
    if (m_thresholds.size() < kFeverGrade) m_thresholds = {20, 50, 100, 200};
    m_comboLabel->setPosition(layout.find("ComboNode/ComboLabel")->getPosition());
    m_comboNode->addChild(m_comboLabel, 0, "comboCount");
    m_comboSprite->setScale(0.8f);
    m_comboSprite->setPosition(150, 80);
    m_comboNode->addChild(m_comboSprite);
    m_comboNode->setVisible(false);
}

void ComboDisplay::_updateComboNodeUI(EntityObject& fighter) {
    const int combo = fighter.getCurComboNum();
    if (combo < 1) return end();
    // One combo has ended and the next begun between two frames.
    if (combo < m_comboShownCount) end();
    m_comboNode->setVisible(true);
    m_comboProgressBar->setPercent(fighter.getCurComboSlotTotalVal());
    // Goes up by one for each call, not straight to the value: from 2 to a combo of 5 takes three
    // calls, showing 3, 4 and 5.
    if (combo > m_comboShownCount) countUp(fighter);
}

void ComboDisplay::countUp(EntityObject& fighter) {
    const int count = ++m_comboShownCount;
    m_comboLabel->setString(std::to_string(count));
    m_comboLabel->runAction(actions::jumpBy(0.05f, {}, 30, 1));
    if (count == 1) showGrade(0);
    // The count passes through every number, so testing for equality misses no threshold. With the
    // defaults, 20 gives grade 1, green, and 50 gives grade 2, yellow.
    for (std::size_t grade = 1; grade < kGrades.size(); ++grade)
        if (count == m_thresholds[grade - 1]) showGrade(grade);
    // Reached once in a combo, as the count only rises until `end`; with the defaults this is at
    // 200.
    if (count == m_thresholds[kFeverGrade - 1]) beginFever(fighter);

    StageGlobalInfoManager* session = findStageSession();
    // Without a session neither the best combo nor the achievement is recorded; the display is
    // already up to date.
    if (!session) return;
    session->m_bestCombo = std::max(session->m_bestCombo, count);
    if (!isInDemoStage()) MissionManager::getInstance()->finishAchievementRow(kComboAchievements, count);
}

void ComboDisplay::showGrade(std::size_t grade) {
    const auto& [movement, mark, font] = kGrades[grade];
    m_comboSprite->setPicture(createStringFromFormat("UI/FightUI/combo%s.png", mark));
    m_comboProgressBar->loadTexture(createStringFromFormat("UI/FightUI/comboProgress%s.png", mark));
    m_comboLabel->setBMFontFile(font);
    // The pointer serves as the condition: grade 0 has no movement, so the armature disappears and
    // is stopped below.
    m_comboArmature->setVisible(movement);
    if (movement)
        playThen(*m_comboArmature, movement, std::string(movement) + "_Idle");
    else
        m_comboArmature->getAnimation()->stop();
}

void ComboDisplay::beginFever(EntityObject& fighter) {
    ParticleSystem* flames = ParticleSystem::create("UI/FightUI/Particle/Fvever.plist");
    flames->setGlobalZOrder(fighter.getRealEffectZOrder());
    // The flames hang on the fighter and the lines on the layer, so hiding the combo node would
    // remove neither; `m_fever` remembers both for `end`.
    fighter.getNoChangeDirInfoNode()->addChild(flames, 0, "feverPar");
    m_fever.pushBack(flames);
    AudioManager::getInstance()->playSoundEffectOnce("lianjichaoshen", true);
    setWorldTimeScale(kFeverTimeScale);

    Armature* lines = createBattleArmature("texture/effect/common/speedline.csb", "speedline");
    // If the armature cannot be made, the fever goes on with the flames and the slower time
    // already set.
    if (!lines) return;
    lines->getAnimation()->playWithIndex(0);
    lines->setPosition(phoneSize.width / 2, phoneSize.height / 2);
    lines->setScale(getScreenScale());
    m_layer.addChild(lines, -1, "speedLineAr");
    lines->setAllGlobalZOrder(kBattleUiZOrder);
    m_fever.pushBack(lines);
}

void ComboDisplay::end() {
    m_comboShownCount = 0;
    m_comboNode->setVisible(false);
    // `end` also runs on updates without a combo, so the time scale is set back only if a fever
    // has changed it.
    if (m_fever.empty()) return;
    for (Node* effect : m_fever) effect->removeFromParent();
    m_fever.clear();
    setWorldTimeScale(1);
}

}  // namespace Orvanta
