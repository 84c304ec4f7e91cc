#include "battle/actors/entity/EntityObject.h"
#include "battle/world/drama/DramaCall.h"
#include "battle/world/drama/WorldDramaCommand.h"
#include "battle/world/scene/BattleDarkness.h"
#include "battle/world/scene/BattleTalks.h"
#include "battle/world/scene/GameFrame.h"
#include "battle/world/scene/MovieCover.h"
#include "core/audio/AudioManager.h"
#include "core/base/CallLater.h"
#include "core/files/ResourceFiles.h"
#include "core/text/TextHelpers.h"
#include "engine/actions/Action.h"
#include "features/activities/tabs/gifts/GodEquipActivityUI.h"
#include "features/shop/offers/welfare/FirstChargeNoticeLayer.h"
#include "features/social/profile/RenameLayer.h"
#include "record/GameRecord.h"

namespace Orvanta {

namespace {

using Call = const DramaCall&;

constexpr float kAtOnce = -1;
constexpr float kQuick = 0.01f;
constexpr float kSlow = 1.2f;
constexpr float kWindowZ = 2000;

AudioManager& audio() {
    return *AudioManager::getInstance();
}

void stageDarkInQuick(Call c) {
    c.frame->showScreenDark(true, kAtOnce);
    c.frame->addMovieCover(kQuick);
}

void stageDarkOutQuick(Call c) {
    c.frame->delMovieCover(kQuick);
    c.frame->showScreenDark(false, kAtOnce);
}

void stageDarkInSlow(Call c) {
    c.frame->showScreenDark(true, kSlow);
    runAfter(*c.frame, kSlow, [frame = c.frame] {
        frame->addMovieCover(kQuick);
    })->setTag(MovieCover::kLateCoverTag);
}

void stageDarkOutSlow(Call c) {
    c.frame->showScreenDark(false, kSlow);
    c.frame->delMovieCover(kSlow);
}

void showAlert(Call c) {
    c.frame->showAlertBoard(c.text(0), c.text(1), c.integer(2), std::max(c.number(3) - 0.2f, 0.0f));
}

void dramaTalk(Call c) {
    c.command.startTalk(c.text(0), c.text(1));
    if (c.frame) c.frame->dramaTalk(c.text(0), c.text(1));
    if (EntityObject* speaker = c.frame ? c.frame->getNPCByName(c.text(0)) : nullptr)
        speaker->getMainRender()->enableMouseTalkAnim(c.yesOrAbsent(4));
    if (c.yes(3)) c.command.stopWhenVoiceEnds();
    c.command.playVoice(c.text(2));
}

void showChoose(Call c) {
    c.command.waitForChoice();
    if (c.frame) c.frame->showChoose(c.text(0), splitToStringVector(c.text(1), "@"));
}

void showFirstChargeUI(Call) {
    if (GameRecord::getInstance()->isFirstChargeOffered())
        showWindow(FirstChargeNoticeLayer::create(1), kWindowZ);
}

DramaBehaviorTable screenTable() {
    return {
        DramaBehaviorTable::Need::Frame,
        {
            {"addCover", [](Call c) { c.frame->addMovieCover(c.number(0)); }},
            {"delCover", [](Call c) { c.frame->delMovieCover(c.number(0)); }},
            {"showScreenDark", [](Call c) { c.frame->showScreenDark(c.number(0) != 0, c.number(1)); }},
            {"stageDarkInQuick", stageDarkInQuick},
            {"stageDarkOutQuick", stageDarkOutQuick},
            {"stageDarkInSlow", stageDarkInSlow},
            {"stageDarkOutSlow", stageDarkOutSlow},
            {"setDarkLayerIsUpUI",
             [](Call c) { c.frame->darkness().setGlobalZOrder(c.yes(0) ? 1500 : 1000); }},
            {"showCenterWord",
             [](Call c) { c.frame->showCenterWords(c.text(0), c.integer(1), c.number(2)); }},
            {"showScreenAni",
             [](Call c) { c.frame->showScreenAni(c.text(0), c.text(1), c.integer(2), c.integer(3)); }},
            {"showAlert", showAlert},
            {"hideAlert", [](Call c) { c.frame->hideAlertBoard(); }},
            {"showNoticeBoard", [](Call c) { c.frame->showNoticeBoard(c.text(0), c.number(1)); }},
            {"hideNoticeBoard", [](Call c) { c.frame->hideNoticeBoard(); }},
            {"showSkipScreen", [](Call) {}},
            {"dramaTalkEnd", [](Call c) { c.frame->endDramaTalk(); }},
            {"interactionTalkEnd", [](Call c) { c.frame->endDramaTalk(); }},
            {"setTalkFace", [](Call c) { c.frame->talks().setInteractionTalkFace(c.text(0), c.integer(1)); }},
        }};
}

DramaBehaviorTable soundAndWindowTable() {
    return {DramaBehaviorTable::Need::Nothing,
            {
                {"playMusic", [](Call c) { audio().playMusic(fullFileOfSoundBg(c.text(0), false)); }},
                {"stopMusic", [](Call) { audio().stopMusic(); }},
                {"changeBgMusic", [](Call c) { audio().playBgSound(c.text(0), false, c.yesOrAbsent(1)); }},
                {"stopBgMusic", [](Call) { audio().stopBgSound(); }},
                {"stopBossMusic", [](Call) { audio().stopBossThemeMusic(); }},
                {"playSoundEffectOnce", [](Call c) { audio().playSoundEffectOnce(c.text(0), false); }},
                {"dramaTalk", dramaTalk},
                {"showChoose", showChoose},
                {"showGodEquipUI", [](Call) { checkAndShowGodEquipHintUI(true); }},
                {"showRenameUI", [](Call) { showWindow(RenameLayer::createByDrama(), kWindowZ); }},
                {"showFirstChargeUI", showFirstChargeUI},
            }};
}

}  // namespace

const DramaBehaviorTables& storyBehaviors() {
    static const DramaBehaviorTables tables{screenTable(), soundAndWindowTable()};
    return tables;
}

}  // namespace Orvanta
