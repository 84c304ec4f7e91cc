/*
 * Puts announcements on the battle frame as child nodes. Centre words and full-screen animations
 * remove themselves when they end, while the round tip and the alert board stay reachable, through
 * a member and a node name, so that a newer one can replace them. Round tips are handed to the
 * frame's tips container, and a screen animation also holds the weather still while it plays.
 */
#include "battle/world/scene/BattleBoards.h"

#include "battle/ui/hints/TipsContainer.h"
#include "battle/ui/overlay/AlertBoards.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/render/BattleArmatures.h"
#include "battle/world/scene/BattleScreen.h"
#include "battle/world/scene/GameFrame.h"
#include "battle/world/scene/NoticeBoard.h"
#include "config/LocaleManager.h"
#include "core/audio/AudioManager.h"
#include "core/base/CallLater.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/OutlinedLabels.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/layout/NodeHelpers.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "engine/armature/Bone.h"
#include "engine/io/FileUtils.h"
#include "engine/render/Sprite.h"

namespace Orvanta {

namespace {

constexpr const char* kAlertNode = "alertNode";
constexpr int kMostNumberedRounds = 4;

}  // namespace

BattleBoards::BattleBoards(GameFrame& frame) : m_frame(frame), m_noticeBoard(NoticeBoard::create(kBoardZ)) {
    frame.addChild(m_noticeBoard);
}

void BattleBoards::showCenterWords(const std::string& text, int fontSize, float duration) {
    OrvantaRichLabel* words = createOutlinedRichLabel(localizedLine(text), fontSize, 99999);
    addAt(m_frame, words, screenCentre(), kCoverZ + 1);
    setAllCOE(words);
    // The words stay for the duration, then take another 0.1 seconds to fade before they are
    // removed.
    words->runAction(
        actions::sequence({actions::delay(duration), actions::fadeOut(0.1f), actions::removeSelf()}));
}

void BattleBoards::showRoundTips(int round, int total) {
    // The old tip goes first, because m_roundTipsNode can hold just one and is about to be
    // overwritten.
    removeRoundTips();
    m_roundTipsNode = Node::create();
    m_roundTipsNode->addChild(Sprite::create("UI/Common/Fg_Ing2.png"));
    m_roundTipsNode->addChild(createOutlinedRichLabel(localized("id_roundTip_%d_%d", round, total), 25, 300));
    m_roundTipsNode->setAllGlobalZOrder(kBoardZ);
    m_frame.getTipsContainer()->addTipsNode(m_roundTipsNode, 60, false);
    playRoundBanner(round, total);
}

void BattleBoards::playRoundBanner(int round, int total) {
    Armature* banner = createFightArmature("Nox");
    // With 3 rounds in total, rounds 1 and 2 show a number and round 3 plays the other movement.
    // With 6 in total, rounds 1 to 3 are numbered and those from 4 on are not.
    const bool isNumbered = round < std::min(total, kMostNumberedRounds);
    playOnceAt(m_frame, banner, isNumbered ? 0 : 1, screenCentre(), kBoardZ);
    // Rounds count from 1 but the displays of the bone from 0, so round 1 uses display 0.
    if (Bone* number = banner && isNumbered ? banner->getBone("Layer4") : nullptr)
        number->changeDisplayByIndex(round - 1, true);
}

void BattleBoards::removeRoundTips() {
    // Moving the pointer out clears the member, so a second call does nothing, and the local
    // reference keeps the node alive during its removal.
    if (const RefPtr<Node> tips = std::move(m_roundTipsNode))
        m_frame.getTipsContainer()->removeTipsNode(tips);
}

void BattleBoards::showAlertBoard(const std::string& title, const std::string& icon, int rarity,
                                  float duration) {
    AudioManager::getInstance()->playSoundEffectOnce("gacha_pay", true);
    // Taking down the old board first keeps the name unique, since hideAlertBoard finds the board
    // by that name.
    hideAlertBoard();
    Node* board = getAlertBoardWithDarkFrame(title, icon, rarity);
    m_frame.addChild(board, 0, kAlertNode);
    // A duration of 0 leaves the board up until hideAlertBoard is called or another alert replaces
    // it.
    if (duration != 0) runAfter(*board, duration, [this] { hideAlertBoard(); });
}

void BattleBoards::hideAlertBoard() {
    m_frame.removeChildByName(kAlertNode);
}

void BattleBoards::showScreenAni(const std::string& name, const std::string& movement, const Vec2& offset) {
    const std::string file = "texture/animation/" + name + ".csb";
    Armature* animation = FileUtils::instance().fileExists(file) ? createBattleArmature(file, name) : nullptr;
    // This return comes before the weather is paused; otherwise a missing animation would leave it
    // paused with no end callback to resume it.
    if (!animation) return;
    // The callback shares this reference, so the world that was paused is the one resumed, even if
    // the frame has let go of it by then.
    const RefPtr<GameWorld> world = m_frame.getWorld();
    if (world) world->pauseWeather();
    playOnceAndRemove(*animation, movement, [world] {
        if (world) world->resumeWeather();
    });
    addAt(m_frame, animation, screenCentre() + offset, kCoverZ);
}

}  // namespace Orvanta
