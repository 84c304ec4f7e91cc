/*
 * Loads the game's data behind the title screen's progress bar, in two stages that share one
 * DataProgress. The armature files come first and bring the percent up to 40 through a callback;
 * then a detached worker thread prepares the record and adds its own progress. The scene polls the
 * shared percent and the done flag with scheduled callbacks, so the worker leaves the bar alone.
 * Once the flag is set, the polling stops and the state moves on to RecordAndConfig.
 */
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
#include "engine/armature/ArmatureDataManager.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"
#include "engine/render/GLProgramCache.h"
#include "engine/ui/LoadingBar.h"
#include "record/GameRecord.h"
#include "record/commitPendingChanges.h"
#include "record/storage/CloudStorage.h"
#include "server/WebServers.h"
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
    constexpr float kZOrder = 1500;
    constexpr int kFontSize = 35;
    const std::string text = createStringFromFormat("%s:\n%s-%s.rd", localized("LC_CLOUD_CONFLICT").c_str(),
                                                    cloud.hostname.c_str(), cloud.time.c_str());
    AlertViewUI* alert = AlertViewUI::create({.text = text, .fontSize = kFontSize, .hasCancel = true});
    // OK answers false, so the cloud's copy isn't the one kept; cancel answers true. A promise
    // takes a single value, so just one of the two handlers may run.
    alert->onOk([answer] { answer->set_value(false); });
    alert->onCancel([answer] { answer->set_value(true); });
    showWindow(alert, kZOrder);
}

// Must be called on the worker: it blocks until the player has answered, and the alert is opened
// by the main thread, which would otherwise wait for itself. The promise is shared because both
// handlers of the alert need it after this lambda has ended.
bool askForCloudCopy(const CloudStorage::HeaderInfo& cloud) {
    const auto answer = std::make_shared<std::promise<bool>>();
    Director::instance().scheduler().runOnMainThread([cloud, answer] { showConflictAlert(cloud, answer); });
    return answer->get_future().get();
}

void loadSave() {
    CloudStorage& storage = GameRecord::getCloudStorage();
    std::string save;
    if (storage.load(save) == CloudStorage::LoadResult::conflict)
        storage.resolve(askForCloudCopy(storage.getCloudHeader()), save);
    GameRecord::getInstance()->load(save);
}

}  // namespace

// Shared with the worker, which the scene doesn't wait for.
struct LoadingCoverScene::DataProgress {
    std::atomic<int> percent = 0;
    // Set last by the worker, so whoever reads true also sees what the worker wrote before it.
    std::atomic<bool> isDone = false;
};

// m_data has to exist before the armature files are asked for, because their callback stores the
// percent in it. The fraction is the part of the whole bar that lies before the target scene's
// loading: 0.4 leaves the other 60 percent to showTargetProgress().
void LoadingCoverScene::initGame() {
    constexpr float kWithAccount = 0.4f;
    constexpr float kWithoutAccount = 0.2f;
    m_baseFraction = WebServers::getInstance()->getAccountName().empty() ? kWithoutAccount : kWithAccount;
    // The flag counts for one start. With a fraction of 0 the bar stays empty here and belongs
    // wholly to the scene loaded next.
    if (std::exchange(s_enterFromPrologue, false)) m_baseFraction = 0;
    m_data = std::make_shared<DataProgress>();
    _showRandomTips();
    initArmatureDataSync();
    schedule([this](float dt) { updateLoadingBar(dt); }, 0, "updateLoadingBar");
}

void LoadingCoverScene::initArmatureDataSync() {
    m_progressNode->setVisible(true);
    m_loginNode->setVisible(false);
    m_loadingBar->setPercent(0);
    GLProgramCache::instance().addGrayScale(kGrayProgram);
    ArmatureDataManager::instance().addFilesAsync(
        kArmatureFiles,
        [this](int loaded, int all) {
            initDataCallBack(static_cast<float>(loaded) / static_cast<float>(all));
        },
        this);
}

// A call with 4 of 20 files gives 0.2 * 40 = 8, which changes the tip; 5 of 20 gives 10, which
// doesn't.
void LoadingCoverScene::initDataCallBack(float fraction) {
    constexpr int kPercentPerTip = 8;
    const int percent = static_cast<int>(fraction * kArmaturePercent);
    m_data->percent = percent;
    if (percent % kPercentPerTip == 0) _showRandomTips();
    if (fraction < 1) return;
    ArmatureCache::getInstance()->initHitEffectAndDamageValueCache();
    // The worker starts after the percent was stored above, so its additions aren't overwritten by
    // that store.
    initOtherDataThreadStart();
}

void LoadingCoverScene::updateLoadingBar(float dt) {
    const auto percent = static_cast<float>(m_data->percent);
    m_barCounter = std::min(m_barCounter + dt, percent);
    // With a percent of 40 and a fraction of 0.4 the bar stands at 16. Once the counter has caught
    // up with the percent, the bar is left as it is until the percent grows.
    if (m_barCounter < percent) m_loadingBar->setPercent(percent * m_baseFraction);
}

void LoadingCoverScene::initOtherDataThreadStart() {
    schedule([this](float dt) { updateInitDataUI(dt); }, 0, "updateInitDataUI");
    // The thread gets its own copy of the pointer, so the progress outlives the scene if it has
    // to.
    std::thread(thread_initOtherData, m_data).detach();
}

bool LoadingCoverScene::isDataThreadWorking() const {
    // The polling callback shows that the worker was started. It is tested first, so m_data isn't
    // touched before initGame() has made it.
    return isScheduled("updateInitDataUI") && !m_data->isDone;
}

void LoadingCoverScene::thread_initOtherData(const std::shared_ptr<DataProgress>& data) {
    // The cast drops the fraction of a step: 2.7 adds 2.
    initOtherData([&data](float progress) { data->percent += static_cast<int>(progress); });
    data->isDone = true;
}

void LoadingCoverScene::initOtherData(const std::function<void(float)>& onProgress) {
    PreloadBackgroundThread::getInstance()->join(onProgress);
    // Offline, checkUpdate() skips the login and with it _enterGame(), which loads the record
    // otherwise. So the save is read here, before initFirstData() works on the record.
    if (isOfflineVer()) loadSave();
    GameRecord::getInstance()->initFirstData();
    if (!isDebugMode) return;
    commitPendingChanges();
}

void LoadingCoverScene::updateInitDataUI(float dt) {
    if (m_data->isDone) {
        unschedule("updateInitDataUI");
        // Stopped before showBasePercent(), so that the bar's callback doesn't write over it.
        unschedule("updateLoadingBar");
        showBasePercent();
        return setState(CoverState::RecordAndConfig);
    }
    m_dataTipsTimer += dt;
    if (m_dataTipsTimer < kTipSeconds) return;
    m_dataTipsTimer = 0;
    _showRandomTips();
}

}  // namespace Orvanta
