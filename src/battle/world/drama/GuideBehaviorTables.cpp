#include "app/platform/analytics/umengadapter.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/world/drama/DramaCall.h"
#include "battle/world/drama/DramaManager.h"
#include "battle/world/drama/WorldDramaCommand.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/NoticeBoard.h"
#include "engine/director/Director.h"
#include "engine/scene/Scene.h"
#include "player/rules/GuideStatus.h"
#include "record/GameRecord.h"
#include "record/RecordHelper.h"
#include "server/functions/WebServersOffers.h"
#include "testing/autoplay/FakeFighter.h"
#include "town/hub/UIWorldScene.h"

namespace Orvanta {

namespace {

using Call = const DramaCall&;
using Need = DramaBehaviorTable::Need;

constexpr const char* kTestEquipIds[] = {"Sword_clo_Level5",
                                         "SWORD_Body_gaoji1",
                                         "SWORD_Body_gaoji2",
                                         "SWORD_Body_gaoji3",
                                         "Assa_chuhao_Body",
                                         "Assa_Body0_gaoji2",
                                         "Assa_jiqimao_Body",
                                         "Assa_clo_mofashi",
                                         "GIRL_linjiu_Body",
                                         "Girl_body_Level5",
                                         "Girl_clo_Liuxian",
                                         "GIRL_jiuli_Body",
                                         "Master_dijun_Body",
                                         "Master_huoshen_Body",
                                         "Master_jiasha_Body",
                                         "Master_clo_fengmi",
                                         "Hercule_Body0_gaoji1",
                                         "Hercule_Body0_gaoji2",
                                         "Hercule_Body0_gaoji3",
                                         "Hercule_jiasha",
                                         "Fist_xingchen",
                                         "Fist_gangtie",
                                         "Fist_bahuang",
                                         "Fist_clo_linggui",
                                         "Fist_bahuanghat",
                                         "Fist_xingchenhat",
                                         "Fist_gangtiehat",
                                         "ori_fist_hat2",
                                         "Assa_chuhao_hat",
                                         "Assa_Hat0_gaoji3",
                                         "ori_assa_mofamao",
                                         "Assa_mawei_hat",
                                         "GIRL_jiuli_hat",
                                         "GIRL_linjiu_hat",
                                         "ori_girl_liuxianhat",
                                         "ori_girl_hat1",
                                         "Master_danmo_hat",
                                         "Master_huoshen_hat",
                                         "Master_dijun_hat",
                                         "Master_liuhai_hat",
                                         "ori_hercules_hat2",
                                         "Hercule_Hat0_gaoji3",
                                         "Hercule_jiashahat",
                                         "Hercule_gongtinghat",
                                         "ori_sword_hat4",
                                         "Sword_doupeng_Hat",
                                         "ori_sword_hat2",
                                         "Sword_wuxia_hat",
                                         "Dagger21",
                                         "Dagger1",
                                         "Dagger8",
                                         "Fist_xingchenquan",
                                         "Fist_gangtiequan",
                                         "Fist_bahuangquan",
                                         "Dsword12",
                                         "Dsword7",
                                         "Dsword5",
                                         "rod13",
                                         "rod11",
                                         "rod9",
                                         "sp20",
                                         "sp15",
                                         "sp12",
                                         "sw17",
                                         "sw15",
                                         "sw5",
                                         "Assa_jiqimao_acc",
                                         "Assa_chuhao_acc",
                                         "Master_ring",
                                         "Sword_acc",
                                         "Hercule_acc",
                                         "GSword_linjiu_acc"};

DramaManager& dramas() {
    return *DramaManager::getGlobalDramaManager();
}

GameRecord& record() {
    return *GameRecord::getInstance();
}

// The command then waits for the driver to tell that it is done.
FakeFighter& driverUntilDone(Call c) {
    c.command.waitForEvent(c.command.getDramaData().behavior + "_end");
    return *FakeFighter::getInstance();
}

// Nothing shows while the window that it points into is missing.
void waitUnlessShown(Call c) {
    for (const GuideHelper* helper = c.guide; helper; helper = helper->m_parentGuideHelper)
        if (helper->isShowingGuide()) return;
    c.command.waitForTarget();
}

bool isHidden(const GuideHelper* guide, const std::string& guideId) {
    while (guide->m_parentGuideHelper) guide = guide->m_parentGuideHelper;
    const Node* widget = guide->getGuideWidgetById(record().getWidgetIdByGuideId(guideId));
    return widget && widget->isRunning() && !widget->isShown();
}

void showGuideById(Call c) {
    if (c.guide->isCovered(c.text(0))) return c.command.waitForUncovering();
    if (isHidden(c.guide, c.text(0))) return c.command.waitForShowing();
    c.guide->showGuideById(c.text(0), c.text(1), c.integer(2), c.integer(3), c.integer(4), c.integer(5),
                           c.text(6), c.integer(7), c.integer(8), c.text(9));
    waitUnlessShown(c);
}

void showGuideTalk(Call c) {
    c.guide->showGuideTalk(c.text(0), c.text(1), c.integer(2), c.integer(3), c.text(7), c.integer(8));
    waitUnlessShown(c);
}

void waitEventFree(Call c) {
    c.command.waitForEventOrTime();
    c.command.letTouchesThrough();
}

void showNoticeBoard(Call c) {
    Scene* scene = Director::instance().runningScene();
    if (!scene) return;
    NoticeBoard* board = NoticeBoard::create(2000);
    scene->addChild(board);
    board->showOnce(c.text(0), c.number(1));
}

void getTestData(Call) {
    for (const char* id : kTestEquipIds) RecordHelper::getInstance()->createEquip(id);
    RecordHelper::getInstance()->syncWithGameRecord();
}

void statisticsLevel(Call c) {
    if (!c.has(0)) return;
    umengadapter::startLevel(c.text(0));
    umengadapter::finishLevel(c.text(0));
}

DramaBehaviorTable overlayTable() {
    return {
        Need::Guide,
        {
            {"showGuideById", showGuideById},
            {"showGuideTalk", showGuideTalk},
            {"showIntroTalk",
             [](Call c) {
                 c.guide->showIntroTalk(c.integer(0), c.integer(1), c.text(2), c.text(3), c.integer(4));
             }},
            {"showGuidePic", [](Call c) { c.guide->showGuidePic(c.text(0), c.text(1)); }},
            {"setCircleClipArea",
             [](Call c) { c.guide->setCircleClipingArea(c.text(0), c.number(1), c.number(2), c.number(3)); }},
            {"enableLayerBlack", [](Call c) { c.guide->enableLayerBlack(); }},
            {"disableLayerBlack", [](Call c) { c.guide->disableLayerBlack(); }},
            {"moveCameraWithDis", [](Call c) { c.guide->moveCameraByDis(c.number(0), c.number(1)); }},
        }};
}

DramaBehaviorTable markerTable() {
    return {Need::World,
            {{"showGuidePoint", [](Call c) { c.world->showGuidePointArm(c.integer(0), c.integer(1)); }}}};
}

DramaBehaviorTable controlsTable() {
    return {Need::Controls,
            {
                {"unlockSkillBtnByIdx", [](Call c) { c.controls->unlockSkillBtnByIdx(c.integer(0), ""); }},
                {"unlockAidBtn", [](Call c) { c.controls->unlockAidRole(c.text(0), "", ""); }},
            }};
}

DramaBehaviorTable tutorialTable() {
    return {
        Need::Nothing,
        {
            {"guideWait", [](Call) {}},
            {"waitEvent", [](Call c) { c.command.waitForEventOrTime(); }},
            {"waitEventFree", waitEventFree},
            {"setGuideCompleted", [](Call c) { record().setGuideStatus(c.text(0), true); }},
            {"updateGuideStatus", [](Call) { saveCacheGuideStatusMap(); }},
            {"setTmpChangeRoleMode", [](Call c) { record().setIsInChangeRoleIdMode(c.number(0) != 0); }},
            {"setIsInGuideUseItem", [](Call c) { dramas().setIsInGuideUseItem(c.yes(0)); }},
            {"unloadGuideAid", [](Call) { record().setCurAidId(-1, 0); }},
            {"unloadRoleChoose", [](Call c) { record().setCurRoleId(-1, StageType::Normal, c.integer(0)); }},
            {"showNoticeBoard", showNoticeBoard},
            {"moveMainTownCamera", [](Call c) { UIWorldScene::moveCamera(c.number(0)); }},
            {"moveMainTownCameraTo", [](Call c) { UIWorldScene::moveCameraTo(c.number(0)); }},
            {"unlockMaintownFunc", [](Call) {}},
            {"unlockMaintownFuncEnv", [](Call) {}},
            {"openSevenDayTarget", [](Call) { WebServersOffers::openSevenDayTarget([](bool) {}); }},
        }};
}

DramaBehaviorTable playTestTable() {
    return {
        Need::Nothing,
        {
            {"testAutoCreateEquip", [](Call c) { driverUntilDone(c).testAutoCreateEquip(); }},
            {"testBuyEnergy", [](Call c) { driverUntilDone(c).testBuyEnergy(c.integer(0)); }},
            {"testBuyCopper", [](Call c) { driverUntilDone(c).testBuyCopper(c.integer(0)); }},
            {"testAutoReinforceEquip", [](Call c) { driverUntilDone(c).testAutoReinforceEquip(); }},
            {"testBuyShopItem", [](Call c) { driverUntilDone(c).testBuyShopItem(c.text(0), c.integer(1)); }},
            {"doDhammaForgePhase", [](Call c) { driverUntilDone(c)._doDhammaForgePhase(true, true); }},
            {"getTestData", getTestData},
        }};
}

DramaBehaviorTable managerTable() {
    return {Need::Nothing,
            {
                {"setDramaCanSkip", [](Call c) { dramas().setIsCanSkip(c.yes(0)); }},
                {"setDramaEvent",
                 [](Call c) {
                     if (c.has(0)) dramas().setDramaEvent(c.text(0));
                 }},
                {"statisticsLevel", statisticsLevel},
                {"statisticsLevelStart",
                 [](Call c) {
                     if (c.has(0)) umengadapter::startLevel(c.text(0));
                 }},
                {"statisticsLevelStop",
                 [](Call c) {
                     if (c.has(0)) umengadapter::finishLevel(c.text(0));
                 }},
                {"setAIEnable", [](Call c) { dramas().setIsEnableAI(c.yes(0)); }},
                {"SkipGuideDrama", [](Call) { setGuideDramaDone(); }},
            }};
}

}  // namespace

const DramaBehaviorTables& guideBehaviors() {
    static const DramaBehaviorTables tables{overlayTable(), markerTable(), controlsTable(), tutorialTable(),
                                            playTestTable()};
    return tables;
}

const DramaBehaviorTables& managerBehaviors() {
    static const DramaBehaviorTables tables{managerTable()};
    return tables;
}

}  // namespace Orvanta
