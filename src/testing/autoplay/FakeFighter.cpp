/*
 * Holds the driver's modes and switches them on and off: the stage tape, the test guide and mode
 * three, which plays by itself. An empty mode file keeps all three off. Mode three is decided once
 * from the account's name, and scheduleUpdate then starts the updates of the cycle. Results of
 * stages go to the cycle and the log in mode three, and otherwise to the tape while it is faking.
 */
#include "testing/autoplay/FakeFighter.h"

#include "core/layout/TouchHelpers.h"
#include "core/text/TextHelpers.h"
#include "core/windows/CommonAlerts.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"
#include "engine/io/FileUtils.h"
#include "record/GameRecord.h"
#include "record/storage/OnlineLocalStorage.h"
#include "server/ServerSession.h"
#include "testing/autoplay/DramaCommands.h"
#include "testing/autoplay/GameCycle.h"
#include "testing/autoplay/ResultLog.h"
#include "testing/autoplay/StageTape.h"

namespace Orvanta {
namespace {

bool s_isAutoTestLogin = false;

const std::string& accountName() {
    return serverSession().getAccountName();
}

}  // namespace

FakeFighter::FakeFighter()
    : m_modeList(splitToStringVector(FileUtils::instance().readFile(kModeFile), ",")),
      m_resultLog(std::make_unique<ResultLog>()),
      m_stageTape(std::make_unique<StageTape>(*this)),
      m_cycle(std::make_unique<GameCycle>()),
      m_commands(std::make_unique<DramaCommands>()) {}

FakeFighter::~FakeFighter() {
    // The scheduled lambda of the update uses `this`, so it may not outlive the driver.
    Node::scheduler().unscheduleAll(this);
}

bool FakeFighter::HasModes() {
    return !getInstance()->m_modeList.empty();
}

bool FakeFighter::IsModeThree() {
    FakeFighter& driver = *getInstance();
    // The account is looked at on the first call alone, so its name has to be known by then. With
    // the mode on, the guide is still asked about on each call, and the answer can change as the
    // player gets further.
    const bool isFirstCall = !std::exchange(driver.m_isModeDecided, true);
    if (isFirstCall) driver.decideModeThree();
    return driver.m_modeThree && GameRecord::getInstance()->getIsCompletedByGuideId(
                                     isFirstCall ? "guide_completed" : "guide_out_10");
}

void FakeFighter::decideModeThree() {
    if (m_modeList.empty()) return;
    const std::string& account = accountName();
    // The last two characters carry the settings: "ab#12" gives charge type "1" and level type
    // "2". The # may stand anywhere in the name.
    if (account.size() < 2 || account.find('#') == std::string::npos) return;
    m_modeThree = true;
    m_chargeType = account[account.size() - 2];
    m_levelType = account.back();
}

const std::string& FakeFighter::GetChargeType() {
    // Called for its effect: it makes sure that the account has been read.
    IsModeThree();
    return m_chargeType;
}

const std::string& FakeFighter::GetLevelType() {
    IsModeThree();
    return m_levelType;
}

bool FakeFighter::IsTestGuide() {
    return getInstance()->m_testGuide;
}

void FakeFighter::SetTestGuide(bool isOn) {
    if (!HasModes()) return;
    getInstance()->m_testGuide = isOn;
    showNotice(isOn ? "test guide on" : "test guide off");
    isOn ? getInstance()->speedUp() : slowDown();
}

void FakeFighter::toggleTestGuide() {
    // This switches on only when neither the test guide nor mode three is on; otherwise it
    // switches off.
    SetTestGuide(!IsTestGuide() && !IsModeThree());
}

bool FakeFighter::IsActive() {
    return getInstance()->m_faking || IsTestGuide() || IsModeThree();
}

void FakeFighter::scheduleUpdate() {
    // The flag is set before the mode is checked, so a call without mode three also rules out
    // later ones.
    if (std::exchange(m_updateScheduled, true)) return;
    IsModeThree();
    // The field is asked instead of IsModeThree's answer, so the cycle gets its updates even
    // before the guide is completed.
    if (!m_modeThree) return;
    speedUp();
    Node::scheduler().scheduleUpdate([this](float) { m_cycle->update(); }, this);
    m_resultLog->openForAccount(accountName(), serverSession().getCurrentServerId());
}

bool FakeFighter::StartFaking(const std::string& resumeName) {
    return HasModes() && !m_faking && m_stageTape->start(resumeName);
}

void FakeFighter::StopFaking() {
    slowDown();
    m_faking = false;
}

std::string FakeFighter::GetLastSaveFakingStage() {
    return OnlineLocalStorage::getInstance()->GetString(StageTape::kResumeKey, "");
}

bool FakeFighter::HandleFinishStage(const ResultDic& result) {
    if (IsModeThree()) {
        m_cycle->m_lastResult = result;
        m_resultLog->_doLog(result);
        return false;
    }
    if (m_faking) m_stageTape->finish_stage(result);
    // Read after the tape has handled the result, so a tape that stops faking there makes this
    // false.
    return m_faking;
}

void FakeFighter::FakeTouchEventAtPos(const Vec2& position, int seq) {
    constexpr float kPause = 0.1f;
    // The tap repeats itself after a pause of 0.1 seconds until m_touchSeq moves on or neither
    // mode is on.
    if (seq != getInstance()->m_touchSeq || (!IsTestGuide() && !IsModeThree())) return;
    postTap(position, [position, seq] {
        // A tap that is stale by now must not take the timer of its successor.
        if (seq != getInstance()->m_touchSeq) return;
        Node::scheduler().schedule([position, seq](float) { FakeTouchEventAtPos(position, seq); },
                                   getInstance(), 0, 0, kPause, false, "GuideHelper::FakeTouchEventAtPos");
    });
}

void FakeFighter::testAutoCreateEquip() {
    DramaCommands::forge();
}

void FakeFighter::testAutoReinforceEquip() {
    DramaCommands::reinforce();
}

void FakeFighter::testBuyEnergy(int times) {
    DramaCommands::buyEnergy(times);
}

void FakeFighter::testBuyCopper(int times) {
    DramaCommands::buyCopper(times);
}

void FakeFighter::testBuyShopItem(const std::string& productId, int count) {
    m_commands->buyProduct(productId, count);
}

void FakeFighter::_doDhammaForgePhase(bool isFresh, bool isForgeOnly) {
    m_cycle->dhamma._doDhammaForgePhase(isFresh, isForgeOnly);
}

void FakeFighter::speedUp() const {
    // The speed comes from running several updates per frame, and a fraction in m_speed is cut
    // off.
    Director::instance().setUpdatesPerFrame(static_cast<int>(m_speed));
}

void FakeFighter::slowDown() {
    Director::instance().setUpdatesPerFrame(1);
}

bool is_auto_test_login() {
    return s_isAutoTestLogin;
}

void set_auto_test_login(bool isOn) {
    s_isAutoTestLogin = isOn;
}

}  // namespace Orvanta
