#include "stages/prefight/StageInfoUI.h"

#include "app/platform/analytics/umengadapter.h"
#include "battle/ui/sweep/FightSweepConfirmUI.h"
#include "battle/world/files/StageInfo.h"
#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/Places.h"
#include "core/layout/ScreenHelpers.h"
#include "core/layout/showChild.h"
#include "core/text/localizedCaption.h"
#include "core/text/markNumber.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/windows/CommonAlerts.h"
#include "core/windows/ModuleUI.h"
#include "engine/armature/Armature.h"
#include "engine/base/StepTimer.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/activities/missions/MissionManager.h"
#include "features/characters/lists/ChooseRoleNode.h"
#include "player/notices/GlobalObservableCenter.h"
#include "player/rules/DemoStage.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "record/StringDefine.h"
#include "server/functions/WebServersGrowth.h"
#include "stages/MainRoad.h"
#include "stages/chapters/SectionUI.h"
#include "stages/chapters/StageChoose.h"
#include "stages/prefight/NpcStageFace.h"
#include "stages/prefight/PrefightLoadout.h"
#include "stages/prefight/PrefightUI.h"
#include "stages/prefight/StageDrops.h"
#include "stages/prefight/StageEnergy.h"
#include "stages/prefight/StageEntries.h"
#include "stages/prefight/StageFight.h"
#include "stages/prefight/StageRoleChooseListView.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

namespace {

using Kind = StageVisit::Kind;
using Color = ButtonWithLabel::ColorType;

constexpr float kButtonFontSize = 44.4f;
constexpr char kCoinGreeting[] = "coinGreeting";

void close() {
    if (ModuleUI::s_waitingStack.empty() || !dynamic_cast<PrefightUI*>(ModuleUI::s_waitingStack.back().get()))
        return;
    umengadapter::popPage(StringDefine::FIGHT_PREFIGHT_UI);
    ModuleUI::popWindow();
    WebServersGrowth::keepMainTeam();
}

void dress(ButtonWithLabel& button, const char* textKey, Color color) {
    button.initAfterCSBLoadedByFontSize(kButtonFontSize);
    button.setBtnLabelString(localized(textKey));
    button.setColorType(color);
}

StageRecordInfo* progressOf(const std::string& stageName) {
    return StageRecordManager::getInstance()->getStageRecodeInfoByStageId(stageName);
}

}  // namespace

StageInfoUI::StageInfoUI() = default;

StageInfoUI::~StageInfoUI() {
    GlobalObservableCenter::getInstance()->RemoveObserver(this);
}

bool StageInfoUI::init() {
    const StepTimer timer("stageInfoUICreate");
    m_mainFace = layout_loader::load("UI/StageChoose/stageChooseSweepLayer.csb");
    if (!m_mainFace) return false;
    addChild(m_mainFace, 10);
    m_drops = std::make_unique<StageDrops>(*ChildBinder(m_mainFace).g<Node*>("midAllNode"));
    m_energy = std::make_unique<StageEnergy>(*m_mainFace);
    m_entries = std::make_unique<StageEntries>(*this, *m_mainFace);
    m_fight = std::make_unique<StageFight>(*this);
    m_loadout = std::make_unique<PrefightLoadout>(*this, *this, *m_mainFace);
    bindLayout();
    bindTeamRow();

    GlobalObservableCenter::getInstance()->AddObserver(this);
    scheduleUpdate();
    return true;
}

void StageInfoUI::update(float) {
    if (isEnergyHalved() != ActivityRecord::getInstance()->isHalfEnergyCostActived()) OBS_energyChanged();
}

void StageInfoUI::registerNeedToGuideNode() {
    m_parentGuideHelper->registerNodeToGuideMap(m_fightButton, "guide_enterFight", "guide_enterFight");
    m_parentGuideHelper->registerNodeToGuideMap(m_teamFightButton, "guide_groupRaidEnter",
                                                "guide_groupRaidEnter");
    m_teamRow->attachToGuideParent(m_parentGuideHelper);
}

void StageInfoUI::OBS_energyChanged() {
    m_energy->refresh(m_visit.energyCost);
}

void StageInfoUI::OBS_sweepChanged() {
    m_sweepCountLabel->setString(
        localized("LC_SWEEP_LEFT_COUNT", GameRecord::getInstance()->getSweepCount()));
}

void StageInfoUI::OBS_characterLevelChanged() {
    const StageChoose* scene = StageChoose::getInstance();
    if (scene && scene->getMap()) scene->getMap()->checkLevelLockedStage();
}

void StageInfoUI::setStage(const std::string& stageName) {
    m_visit = StageVisit::of(stageName);
    const StageInfo& stage = chapterStage(stageName);
    enableUItouch(true);
    removeChildByName(kCoinGreeting);
    if (refreshUseNpcUI(stage)) return;

    m_teamRow->refreshBoxsByRecord();
    m_titleLabel->setString(localized(stage.simpleInfo.stageTitle));
    m_entries->ask(m_visit);
    m_loadout->refresh();
    showKind();
    showDrops(stage);
    showTasks(stage);
    refreshSuggestPowerLabel();
    OBS_energyChanged();
    OBS_sweepChanged();
}

void StageInfoUI::enableUItouch(bool isEnabled) {
    m_isCanbeTouch = isEnabled;
    m_fightButton->setTouchEnabled(isEnabled);
    m_teamRow->setBoxTouchEnable(isEnabled);
    // A window above may have raised the power.
    if (isEnabled && isRunning()) refreshSuggestPowerLabel();
}

void StageInfoUI::setLimitHint(bool isLimited) {
    m_fightButton->setTouchEnabled(!isLimited);
}

void StageInfoUI::refreshSuggestPowerLabel() {
    const int power = GameRecord::getInstance()->getVisualBattlePoint(true);
    m_ownPowerLabel->setString("[]" + localizedCaption("playerFightScore") + "[fontColor=255#160#82]" +
                               std::to_string(power));
    const std::string suggested = "[fontColor=255#200#59]" + localizedCaption("suggestFightScore") +
                                  markNumber(m_visit.suggestedPower, power >= m_visit.suggestedPower);
    m_suggestedPowerLabel->setString(suggested);
    bindChildren(m_mainFace,
                 {showRichTextIn("fight-score-info-node", suggested, {.fontSize = 20, .anchor = {0, 0.5f}})});
}

void StageInfoUI::onRoleChooseClick() {
    const auto take = [window = RefPtr(this)](int id, CharListItemNode*) {
        if (id >= 0) window->onLeaderChosen(id);
    };
    const int leaderId = GameRecord::getInstance()->getCurRoleId(StageType::Normal, 0);
    if (auto* picker = showWindow(StageRoleChooseListView::create(
            StageType::Normal, leaderId, RoleType::Character, take, UITypeName::None)))
        picker->attachToGuideParent(m_parentGuideHelper);
}

const std::string& StageInfoUI::getChosenItemId() const {
    return m_loadout->getItemId();
}

bool StageInfoUI::isEnergyHalved() const {
    return m_energy->isHalved();
}

void StageInfoUI::bindLayout() {
    constexpr LabelLook kLine{.fontSize = 20, .anchor = {0, 0.5f}, .align = TextAlign::start};
    constexpr LabelLook kPower{
        .fontSize = 20, .outline = 3, .anchor = {0, 0.5f}, .maxWidth = 350, .align = TextAlign::start};
    bindChildren(m_mainFace, {
                                 bind("fightBtn", m_fightButton),
                                 bind("teamFightBtn", m_teamFightButton),
                                 bind("sweep-bwl", m_sweepButton),
                                 bindIn("titleAllNode/titleName", m_titleLabel,
                                        {.fontSize = 56, .color = {255, 242, 125}, .outline = 4}),
                                 bindIn("midAllNode/enemyNode", m_suggestedPowerLabel, kPower),
                                 bindIn("midAllNode/ourNode", m_ownPowerLabel, kPower),
                                 bindIn("sweep-count-node", m_sweepCountLabel, kLine),
                                 bindIn("tasks-node/task-1-node", m_taskLabels[0], kLine),
                                 bindIn("tasks-node/task-2-node", m_taskLabels[1], kLine),
                                 bindIn("tasks-node/task-3-node", m_taskLabels[2], kLine),
                                 onTap("closeBtn", close),
                                 onTap("fightBtn", [this] { m_fight->fight(); }),
                                 onTap("teamFightBtn", [this] { m_fight->fightAsTeam(); }),
                                 onTap("sweep-bwl", [this] { offerSweep(); }),
                             });
    dress(*m_fightButton, "enter", Color::orange);
    dress(*m_teamFightButton, "id_teamFight", Color::gold);
    dress(*m_sweepButton, "Sweep", Color::gold);
    m_teamFightButton->setVisible(false);
}

void StageInfoUI::bindTeamRow() {
    bindChildren(m_mainFace, {bind("botAllNode/chooseRoleNode", m_teamRow)});
    m_teamRow->m_roleChangeCallback = [this](int id, int slot, int, int) {
        if (slot == 0) onLeaderChosen(id);
        // A leader's own aid leaves its slot.
        m_loadout->refresh();
        refreshSuggestPowerLabel();
    };
    m_teamRow->initWithInfo(RoleType::Character, StageType::Normal, false);
}

void StageInfoUI::onLeaderChosen(int charInstanceId) {
    GameRecord& record = *GameRecord::getInstance();
    if (record.getIsInChangeRoleIdMode()) {
        record.m_changeRoleCharId = charInstanceId;
    } else {
        record.setCurRoleId(charInstanceId, StageType::Normal, 0);
    }
}

void StageInfoUI::offerSweep() {
    if (starsOfStage(m_visit.stageName) < kMaxStars) {
        showNotice(localized("LC_NEED_THREE_STAR_PASS_LEVEL_FOR_SWEEP"));
        return;
    }
    FightSweepConfirmUI* question = FightSweepConfirmUI::create();
    if (!question) return;
    question->setStage(m_visit.recordId, "", 0);
    question->sweptHandler = [window = RefPtr(this), visit = m_visit](int rounds) {
        if (window->m_visit == visit) window->m_entries->use(rounds);
        window->OBS_sweepChanged();
        window->OBS_energyChanged();
    };
    showWindow(question);
}

bool StageInfoUI::refreshUseNpcUI(const StageInfo& stage) {
    const bool hasNpc = !m_visit.stageName.empty() && getStageSetPlayerInfo(m_visit.stageName);
    if (hasNpc && !m_npcFace) {
        m_npcFace = NpcStageFace::create([this] { m_fight->fightAsNpc(); }, close);
        addChild(m_npcFace);
    }
    if (!m_npcFace) return false;
    m_npcFace->setVisible(hasNpc);
    m_mainFace->setVisible(!hasNpc);
    if (hasNpc) m_npcFace->show(stage.simpleInfo);
    return hasNpc;
}

void StageInfoUI::showKind() {
    const bool isCoin = m_visit.kind == Kind::coin;
    const ChildBinder children(m_mainFace);
    children.g<Sprite*>("titleAllNode/titleBg")
        ->setPicture(isCoin ? "UI/StageChoose/coinStage_titleBg.png" : "UI/StageChoose/Deploy_Headbg.png");
    auto* light = children.g<Armature*>("titleAllNode/lightBg");
    light->setVisible(m_visit.isLimited());
    if (m_visit.isLimited()) light->getAnimation()->play(isCoin ? "Jblight" : "Jylight");
    children.g<Node*>("midAllNode/skillListBg_5")->setVisible(!isCoin);
    children.g<Node*>("midAllNode/coin-title-node")->setVisible(isCoin);
    children.g<Node*>("tasks-node")->setVisible(!isCoin);
    m_sweepButton->setTouchEnabled(!isCoin);
    m_sweepButton->setColorType(isCoin ? Color::gray : Color::gold);
    if (isCoin) greetCoinStage();
}

void StageInfoUI::greetCoinStage() {
    audio_utils::playUISound("gold_open");
    Armature* stars = loadArmature("UI/Common/Jbxing.csb", "Jbxing");
    if (!stars) return;
    stars->setPosition(phoneSize.width / 2, phoneSize.height / 2);
    addChild(stars, 20, kCoinGreeting);
    playOnceAndRemove(*stars);
}

void StageInfoUI::showDrops(const StageInfo& stage) {
    if (m_visit.kind == Kind::coin) return m_drops->show({}, 1);
    const StageRecordInfo* progress = progressOf(m_visit.stageName);
    const bool isFirstWin = !progress || progress->passLevel <= 0;
    m_drops->show(StageDrops::choose(stage.simpleInfo, isFirstWin), isFirstWin ? 1 : m_visit.dropFactor());
}

void StageInfoUI::showTasks(const StageInfo& stage) {
    MissionManager::getInstance()->prepareStageTasks(m_visit.stageName, stage);

    std::vector<std::string> texts;
    if (StageRecordInfo* progress = progressOf(m_visit.stageName))
        for (auto& [index, task] : progress->m_tasks)
            texts.push_back(task.hasMission ? task.mission.getDesc() : "");
    texts.resize(m_taskLabels.size());
    for (std::size_t i = 0; i < texts.size(); ++i) m_taskLabels[i]->setString(texts[i]);
    showChild(*ChildBinder(m_mainFace).g<Node*>("tasks-node"), "no-task-label",
              std::ranges::all_of(texts, &std::string::empty));
}

}  // namespace Orvanta
