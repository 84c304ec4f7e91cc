/*
 * Fills the loading bar while the shared armatures, the tables and the record are loaded, then
 * sends the title screen on to RecordAndConfig. initGame asks for the armature files, and the
 * callback of the last one starts a detached worker for the rest. Both stages write their percent
 * into one shared Progress, and the worker sets isDone at the very end. Functions scheduled on the
 * cover read it each frame to move the bar, change the tips and notice the end.
 */
#include "app/title/DataLoading.h"

#include <atomic>
#include <future>
#include <thread>

#include "app/start/ModeFlags.h"
#include "app/start/PreloadBackgroundThread.h"
#include "app/title/LoadingCoverScene.h"
#include "battle/actors/visuals/ArmatureCache.h"
#include "config/LocaleManager.h"
#include "core/files/ResourceFiles.h"
#include "core/layout/NodeHelpers.h"
#include "core/text/TextHelpers.h"
#include "core/windows/AlertViewUI.h"
#include "core/windows/PopupZOrder.h"
#include "engine/armature/ArmatureDataManager.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"
#include "engine/render/GLProgramCache.h"
#include "engine/ui/LoadingBar.h"
#include "record/GameRecord.h"
#include "record/commitPendingChanges.h"
#include "record/storage/CloudStorage.h"
#include "server/ServerSession.h"
#include "stages/session/StageGlobalInfoManager.h"

namespace Orvanta {
namespace {

// What every battle and most windows use.
const std::vector<std::string> kArmatureFiles{
    "UI/FightUI/Animation/eff_bati.csb",
    "UI/FightUI/Animation/eff_passive_strike.csb",
    "UI/Common/UI_Sp/UI_Sp.csb",
    "UI/Common/Jbxing.csb",
    "UI/Common/Tishi.csb",
    "UI/Common/Clickhere.csb",
    "Object/Character/SmallAnimation/Small_SWORD_Sword2.csb",
    "Object/Character/SmallAnimation/Small_MASTER_Master1.csb",
    "Object/Character/SmallAnimation/Small_ASSA_Assa1.csb",
    "Object/Character/SmallAnimation/Small_FIST_Fist2.csb",
    "Object/Character/SmallAnimation/Small_HERCULES_Hercules1.csb",
    "Object/Character/SmallAnimation/Small_GSWORD_GSword1.csb",
    "Object/Character/SmallAnimation/Small_GIRL.csb",
    "Object/Character/SmallAnimation/Small_ASSA_Bow0.csb",
    "Object/Character/SmallAnimation/Small_Scholar.csb",
    "UI/FightUI/tink_anim/Tink.ExportJson",
    "UI/Common/Gacha1light.ExportJson",
    "UI/StageSuccessUI/Win.ExportJson",
    "UI/StageSuccessUI/Winstar.ExportJson",
    "UI/Common/UI_FrameEf/UI_FrameEf.csb",
};
// Their share of the progress in percent; the tables report the rest.
constexpr float kArmaturePercent = 40;
constexpr float kTipSeconds = 0.8f;

// The worker waits for the answer: whether the copy in the cloud is the one to keep.
void showConflictAlert(const CloudStorage::HeaderInfo& cloud,
                       const std::shared_ptr<std::promise<bool>>& answer) {
    constexpr int kFontSize = 35;
    const std::string text = createStringFromFormat("%s:\n%s-%s.rd", localized("LC_CLOUD_CONFLICT").c_str(),
                                                    cloud.hostname.c_str(), cloud.time.c_str());
    AlertViewUI* alert = AlertViewUI::create({.text = text, .fontSize = kFontSize, .hasCancel = true});
    // OK answers false and Cancel answers true, so Cancel is the choice that takes the cloud's
    // copy.
    alert->onOk([answer] { answer->set_value(false); });
    alert->onCancel([answer] { answer->set_value(true); });
    showWindow(alert, kPopupZOrder);
}

// Blocks the calling thread until a button is pressed. The alert lives on the main thread, so a
// call from there would wait for itself.
bool askForCloudCopy(const CloudStorage::HeaderInfo& cloud) {
    const auto answer = std::make_shared<std::promise<bool>>();
    Director::instance().scheduler().runOnMainThread([cloud, answer] { showConflictAlert(cloud, answer); });
    return answer->get_future().get();
}

void loadSave() {
    CloudStorage& storage = GameRecord::getCloudStorage();
    std::string save;
    // Only a conflict needs the player; resolve then gets the answer together with the same string
    // that load was given.
    if (storage.load(save) == CloudStorage::LoadResult::conflict)
        storage.resolve(askForCloudCopy(storage.getCloudHeader()), save);
    GameRecord::getInstance()->load(save);
}

}  // namespace

// Shared with the worker, which the scene doesn't wait for.
struct DataLoading::Progress {
    std::atomic<int> percent = 0;
    // Set after the worker's last write, so a reader that sees true also sees the loaded data.
    std::atomic<bool> isDone = false;
};

DataLoading::DataLoading(LoadingCoverScene& cover) : m_cover(cover), m_layout(cover.getLayout()) {}

void DataLoading::initGame() {
    constexpr float kWithAccount = 0.4f;
    constexpr float kWithoutAccount = 0.2f;
    const bool hasAccount = !serverSession().getAccountName().empty();
    // Reading the flag clears it, so it counts for one loading.
    const bool isAfterPrologue = std::exchange(s_enterFromPrologue, false);
    // This loading fills the bar up to the base fraction, and the next scene fills the rest. With
    // an account, 50 percent loaded shows as 50 * 0.4 = 20. After the prologue the factor is 0, so
    // the bar stays empty here.
    m_cover.setBaseFraction(isAfterPrologue ? 0 : hasAccount ? kWithAccount : kWithoutAccount);
    // Must exist before the files are asked for, because their callback writes into it.
    m_progress = std::make_shared<Progress>();
    m_cover._showRandomTips();
    initArmatureDataSync();
    m_cover.schedule([this](float dt) { updateLoadingBar(dt); }, 0, "updateLoadingBar");
}

void DataLoading::initArmatureDataSync() {
    m_layout.progressNode->setVisible(true);
    m_layout.loginNode->setVisible(false);
    m_layout.loadingBar->setPercent(0);
    GLProgramCache::instance().addGrayScale(kGrayProgram);
    ArmatureDataManager::instance().addFilesAsync(
        kArmatureFiles,
        [this](int loaded, int all) {
            // The casts come before the division: 5 of 20 files give 0.25, where whole numbers
            // would give 0 until the last file.
            initDataCallBack(static_cast<float>(loaded) / static_cast<float>(all));
        },
        &m_cover);
}

// With 20 files each one adds 2 percent. After 8 files the fraction is 0.4 and percent is 16,
// which 8 divides, so a new tip appears.
void DataLoading::initDataCallBack(float fraction) {
    constexpr int kPercentPerTip = 8;
    const int percent = static_cast<int>(fraction * kArmaturePercent);
    m_progress->percent = percent;
    if (percent % kPercentPerTip == 0) m_cover._showRandomTips();
    if (fraction < 1) return;
    ArmatureCache::getInstance()->initHitEffectAndDamageValueCache();
    initOtherDataThreadStart();
}

void DataLoading::updateLoadingBar(float dt) {
    const auto percent = static_cast<float>(m_progress->percent);
    // The counter grows by the seconds passed and stops at percent. While it lags behind, the bar
    // is set from percent itself, not from the counter.
    m_barCounter = std::min(m_barCounter + dt, percent);
    if (m_barCounter < percent) m_layout.loadingBar->setPercent(percent * m_cover.getBaseFraction());
}

void DataLoading::initOtherDataThreadStart() {
    m_cover.schedule([this](float dt) { updateInitDataUI(dt); }, 0, "updateInitDataUI");
    // The thread keeps its own copy of the shared pointer and runs static functions, so it can go
    // on after this object is gone.
    std::thread(thread_initOtherData, m_progress).detach();
}

bool DataLoading::isThreadWorking() const {
    // The schedule is asked first, as m_progress is null until initGame has run.
    return m_cover.isScheduled("updateInitDataUI") && !m_progress->isDone;
}

void DataLoading::thread_initOtherData(const std::shared_ptr<Progress>& progress) {
    // The cast drops fractions: a report of 2.7 adds 2, so the sum may end below 100.
    initOtherData([&progress](float percent) { progress->percent += static_cast<int>(percent); });
    progress->isDone = true;
}

void DataLoading::initOtherData(const std::function<void(float)>& onProgress) {
    PreloadBackgroundThread::getInstance()->join(onProgress);
    // The save has to be in the record before initFirstData works on it. With the online version,
    // GameEntry has loaded the record before this stage.
    if (isOfflineVer()) loadSave();
    GameRecord::getInstance()->initFirstData();
    if (!isDebugMode) return;
    commitPendingChanges();
}

void DataLoading::updateInitDataUI(float dt) {
    // Both schedules end before the state changes. The bar is then set to the full base share, for
    // example 40 for 0.4, whatever the rounded reports added up to.
    if (m_progress->isDone) {
        m_cover.unschedule("updateInitDataUI");
        m_cover.unschedule("updateLoadingBar");
        m_cover.showBasePercent();
        return m_cover.setState(CoverState::RecordAndConfig);
    }
    m_tipsTimer += dt;
    if (m_tipsTimer < kTipSeconds) return;
    m_tipsTimer = 0;
    m_cover._showRandomTips();
}

}  // namespace Orvanta
