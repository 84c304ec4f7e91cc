/*
 * Builds a window of three before/after rows and lets them appear in steps driven by timers on the
 * root node. init binds the rows, hides their titles and values and reports the level and power to
 * the activities. showTitles then grows the titles, showValues lights the rows and shows the
 * numbers, and its last timer brings in the info label and sets m_mayClose. Touches are heard from
 * the start, but close ignores them until that flag is set, about 1.7 seconds in (1 + 0.2 + 0.5).
 */
#include "features/characters/popups/TeamLevelUpLayer.h"

#include "config/LocaleManager.h"
#include "config/tables/ParameterTables.h"
#include "core/audio/AudioManager.h"
#include "core/base/CallLater.h"
#include "core/labels/OutlinedLabels.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/layout/ChildBinder.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/ScreenHelpers.h"
#include "core/layout/TouchHelpers.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "engine/text/Label.h"
#include "features/activities/activities/ActivityRecord.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"

namespace Orvanta {
namespace {

const FollowsRecord<TeamLevelUpLayer> kStays([](TeamLevelUpLayer&) {});

constexpr float kGrowTime = 0.2f;
constexpr float kTiny = 0.1f;

void showTouchHint(Node& root) {
    Label* hint = createOutlinedLabel(localized("id_touch_anywhere"), 30);
    hint->setPosition(phoneSize.width / 2, 30);
    root.addChild(hint);
    pulse(*hint, 0.5f);
}

// Both values come from the record, not from Params, so the record must hold the new level before
// this window is created.
void reportProgress() {
    const GameRecord& record = *GameRecord::getInstance();
    ActivityRecord& activities = *ActivityRecord::getInstance();
    activities.finishActivity(ActivityType::TeamLevel, "", record.m_teamLevel);
    activities.finishActivity(ActivityType::CharacterPower, "", record.statistics_maxCharPower);
}

}  // namespace

bool TeamLevelUpLayer::init(const Params& params, const std::function<void()>& onClose) {
    Armature* title = nullptr;
    if (!initWithLayout("UI/Common/TeamLevelUpLayer.csb",
                        {bind("TitleArm", title), bind("infoNode/infoLabel", m_infoLabel)}))
        return false;
    // The title of a victory lies right below its own.
    m_maskOpacity = 240;
    m_onClose = onClose;
    // The order matters: m_rows[0] below has to be the energy row.
    m_rows = {bindRow("energyNode", params.energyBefore, params.energyAfter),
              bindRow("levelNode", params.levelBefore, params.levelAfter),
              bindRow("infoNode", params.infoBefore, params.infoAfter)};
    // The energy row is hidden when the energy after is 0 or less, or when the parameter is 0.5 or
    // lower.
    m_rows[0].node->setVisible(params.energyAfter >= 1 && getFormulaParam("showTeamLevelUpEnergy", 1) > 0.5f);
    // Hidden and shrunk to a tenth, so that the later scaleTo 1 has something to grow from once
    // the label is shown.
    m_infoLabel->setVisible(false);
    m_infoLabel->setScale(kTiny);
    showTitleSpr(false);
    setTitleSprScale(kTiny);
    runAfter(*m_rootNode, 1, [this] { showTitles(); });

    playToEnd(*title, "", [this] { showTouchHint(*m_rootNode); });
    reportProgress();
    hearTouches(*m_rootNode, [this] { close(); });
    return true;
}

TeamLevelUpLayer::Row TeamLevelUpLayer::bindRow(const std::string& name, int before, int after) const {
    Row row;
    row.node = ChildBinder(m_rootNode).g<Node*>(name);
    Label* beforeLabel = nullptr;
    Label* afterLabel = nullptr;
    Node* arrow = nullptr;
    bindChildren(row.node,
                 {bind("beforeLabel", beforeLabel), bind("afterLabel", afterLabel), bind("arrowSpr", arrow),
                  bind("titleSpr", row.title), bind("lightArm", row.light)});
    beforeLabel->setString(std::to_string(before));
    afterLabel->setString(std::to_string(after));
    // Gathered so that the loop below can hide them and showValues can show them together.
    row.values = {beforeLabel, arrow, afterLabel};
    for (Node* value : row.values) value->setVisible(false);
    return row;
}

void TeamLevelUpLayer::visitAllTitleSpr(const std::function<void(Node*)>& visit) {
    if (!visit) return;
    for (const Row& row : m_rows) visit(row.title);
}

void TeamLevelUpLayer::showTitleSpr(bool isShown) {
    visitAllTitleSpr([isShown](Node* title) { title->setVisible(isShown); });
}

void TeamLevelUpLayer::setTitleSprScale(float scale) {
    visitAllTitleSpr([scale](Node* title) { title->setScale(scale); });
}

void TeamLevelUpLayer::showTitles() {
    showTitleSpr(true);
    visitAllTitleSpr([](Node* title) { title->runAction(actions::scaleTo(kGrowTime, 1)); });
    runAfter(*m_rootNode, kGrowTime, [this] { showValues(); });
}

void TeamLevelUpLayer::showValues() {
    for (const Row& row : m_rows) {
        row.light->getAnimation()->play("Animation2");
        for (Node* value : row.values) value->setVisible(true);
    }
    AudioManager::getInstance()->playSoundEffectOnce("light", true);
    runAfter(*m_rootNode, 0.5f, [this] {
        m_infoLabel->setVisible(true);
        m_infoLabel->runAction(actions::scaleTo(kGrowTime, 1));
        m_mayClose = true;
    });
}

void TeamLevelUpLayer::close() {
    // The order of the tests counts: a touch while another window is on top leaves the flag set
    // for a later one, while an accepted touch clears it, so m_onClose runs once at most.
    if (!isOnTop() || !std::exchange(m_mayClose, false)) return;
    closeWindow();
    if (m_onClose) m_onClose();
}

}  // namespace Orvanta
