/*
 * Runs one aid button from the choice of the aid to the end of its cool-down. The aid is named
 * either by a table id or by an owned instance, and setting one clears the other before the button
 * is redrawn. `playAssistSkill` summons the aid, darkens the button and starts the count;
 * `updateUI` must then be called with the passing time to brighten it and open it for touches
 * again. `updateAssitEnt` watches the summoned entity, and lets go of it and fades it out once it
 * has died.
 */
#include "battle/ui/controls/HelpBtnMV.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/ui/controls/ControlsLayout.h"
#include "battle/world/scene/GameFrame.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/base/FindRecord.h"
#include "core/base/SelfPlay.h"
#include "core/labels/OutlinedLabels.h"
#include "core/layout/NodeHelpers.h"
#include "core/text/TextHelpers.h"
#include "engine/actions/Actions.h"
#include "engine/text/Label.h"
#include "engine/ui/ImageView.h"
#include "player/rules/DemoStage.h"
#include "record/GameRecord.h"
#include "record/types/AidEntData.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {
namespace {

constexpr int kUsualCoolDown = 5;

void fadeAway(EntityObject& aid) {
    setAllCOE(&aid);
    if (Node* shadow = aid.getShadowNode()) {
        setAllCOE(shadow);
        // The shadow gets a fade of its own, slightly longer than the body's one second.
        shadow->runAction(actions::fadeOut(1.2f));
    }
    aid.runAction(actions::blink(0.2f, 2));
    // This runs beside the blinking. Removal is the last step of the sequence, so the entity stays
    // until its fade is complete.
    aid.runAction(actions::sequence({actions::fadeOut(1), actions::removeSelf()}));
}

}  // namespace

HelpBtnMV::HelpBtnMV(const ControlsLayout& layout, int number)
    : m_countdownLabel(createOutlinedLabel("", 28)) {
    const std::string n = std::to_string(number);
    // The number is part of the button's name and of its children's names: 2 leads to HelpBtn2
    // with HeadIcon2 and titleLabel2.
    const std::string path = "OperateNode/HelpBtn" + n;
    m_button = layout.find<Widget>(path);
    m_headImage = layout.find<ImageView>(path + "/HeadIcon" + n);
    m_titleLabel = layout.find<Label>(path + "/titleLabel" + n);
    // The name stays readable while the rest darkens.
    m_button->setCascadeColorEnabled(false);
    // The label hangs beside the button and not inside it, so `moveTo` has to move both.
    m_button->getParent()->addChild(m_countdownLabel, 300);
    moveTo(m_button->getPositionX());
}

HelpBtnMV::~HelpBtnMV() = default;

Node& HelpBtnMV::headImage() const {
    return *m_headImage;
}

void HelpBtnMV::setOffered(bool isOffered) {
    m_button->setEnabled(isOffered);
    m_button->setVisible(isOffered);
}

// The button does not pass its colour on to its children, so the head is tinted separately.
void HelpBtnMV::shade(int brightness) {
    const Color3B grey(brightness, brightness, brightness);
    m_button->setColor(grey);
    m_headImage->setColor(grey);
}

void HelpBtnMV::moveTo(float x) {
    m_button->setPositionX(x);
    m_countdownLabel->setPosition(x - 10, m_button->getPositionY() + m_button->getContentSize().height / 2);
}

void HelpBtnMV::setAidId(const std::string& aidId) {
    m_aidInst = -1;
    m_aidId = aidId;
    refreshBtn();
}

void HelpBtnMV::setAidInst(int instanceId) {
    m_aidId.clear();
    m_aidInst = instanceId;
    refreshBtn();
}

const AidEntInfo* HelpBtnMV::getAidInfo() const {
    // An owned instance that is found decides the table id; otherwise `m_aidId` does.
    const AidEntData* own = findRecord(GameRecord::getInstance()->m_aidEntDataMap, m_aidInst);
    return ConfigDataManager::getInstance()->getAidEntInfoById(own ? own->m_infoId : m_aidId);
}

void HelpBtnMV::refreshBtn() {
    constexpr float kLeastSide = 10;
    const AidEntInfo* aid = getAidInfo();
    if (!aid) return;
    m_titleLabel->setString(localized(aid->visual.Title));
    // The height must be read before the new picture replaces the size. It is kept and the width
    // follows the picture: at height 80 a picture of 120 by 100 becomes 96 wide. A picture of 10
    // or less on a side counts as none and gives a square.
    const float height = m_headImage->getContentSize().height;
    m_headImage->loadTexture(aid->visual.HeadIcon);
    m_headImage->usePictureSize();
    const Size picture = m_headImage->getContentSize();
    const bool isPicture = picture.width > kLeastSide && picture.height > kLeastSide;
    m_headImage->setContentSize({isPicture ? height * picture.width / picture.height : height, height});
}

int HelpBtnMV::coolDownSeconds() const {
    // The stage's own cool-down holds for an owned aid on a stage that sets the player's info.
    // Otherwise the aid's table value counts, or 5 seconds if the aid is unknown.
    if (m_aidInst >= 0 && getStageSetPlayerInfo(""))
        return static_cast<int>(currentStageInfo().simpleInfo.useNpcAidCD);
    const AidEntInfo* aid = getAidInfo();
    return aid ? aid->cdTime : kUsualCoolDown;
}

bool HelpBtnMV::playAssistSkill() {
    GameFrame* battle = GameFrame::s_pCurFrame;
    // A second aid can't be called while the first is still held. A running count refuses the call
    // only if `playsWholeGame` holds.
    if (!battle || m_assistEnt || (m_isCounting && playsWholeGame())) return false;
    m_assistEnt =
        m_aidInst >= 0 ? battle->summonAssistEnt(m_aidInst) : battle->summonAssistEntByInfoId(m_aidId);
    if (!m_assistEnt) return false;
    m_cdSeconds = static_cast<float>(coolDownSeconds());
    m_isCounting = true;
    shade(0);
    m_button->setTouchEnabled(false);
    ++stageSession().m_assistSkillUses;
    return true;
}

void HelpBtnMV::updateAssitEnt() {
    // The exchange empties the member first, so the same aid is not faded twice, and its temporary
    // reference keeps the entity alive during the call.
    if (m_assistEnt && m_assistEnt->getIsDie()) fadeAway(*std::exchange(m_assistEnt, nullptr));
}

void HelpBtnMV::updateUI(float dt) {
    if (!m_isCounting) return;
    updateAssitEnt();
    m_elapsed += dt;
    const float left = m_cdSeconds - m_elapsed;
    // A cool-down of zero ends here at once, which also keeps the division below from dividing by
    // zero.
    m_isCounting = left >= 0 && m_cdSeconds > 0;
    // Brightness grows with the time passed: 2 of 5 seconds give 102 of 255, with "3.0" on the
    // label. From 10 seconds upwards the label shows no decimals.
    shade(m_isCounting ? static_cast<int>(m_elapsed / m_cdSeconds * 255) : 255);
    m_countdownLabel->setString(m_isCounting ? createStringFromFormat("%.*f", left < 10 ? 1 : 0, left) : "");
    if (m_isCounting) return;
    m_elapsed = 0;
    m_button->setTouchEnabled(true);
}

}  // namespace Orvanta
