#include "modes/pve/boss/FortMainScene.h"

#include "app/platform/analytics/PageEvents.h"
#include "battle/world/drama/DramaManager.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/ScreenHelpers.h"
#include "core/windows/CommonAlerts.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/ui/Button.h"
#include "modes/pve/ModePage.h"
#include "modes/pve/boss/FortHoldInfoLayer.h"
#include "modes/pve/boss/FortPreFightUI.h"
#include "modes/pve/getGradeColor.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"
#include "server/NetWorkTime.h"
#include "server/functions/WebServersBosses.h"
#include "stages/session/OVTransitionFade.h"
#include "stages/session/StageGlobalInfoManager.h"

namespace Orvanta {

namespace {

const FollowsRecord<FortMainScene> kFollows(&FortMainScene::askForInfo);

constexpr long kTapPause = 800;

GameRecord& record() {
    return *GameRecord::getInstance();
}

}  // namespace

void FortMainScene::jumpToThisScene() {
    if (Scene* scene = createScene()) fadeToScene(scene);
}

Scene* FortMainScene::createScene() {
    return sceneOf(create());
}

bool FortMainScene::checkCanEnterFort() {
    const std::int64_t time = NetWorkTime::getTime();
    if (time >= record().getFortOpenTime() && time < record().getFortCloseTime()) return true;
    showNotice(localized(time < record().getFortOpenTime() ? "id_fort_not_open" : "id_fort_has_closed"));
    return false;
}

FortMainScene::~FortMainScene() {
    if (s_self == this) s_self = nullptr;
}

bool FortMainScene::init() {
    m_rootNode = layout_loader::load("UI/FortUI/FortMainScene.csb");
    if (!m_rootNode || !StateEnableModuleUI::init()) return false;
    s_self = this;
    addChild(m_rootNode);
    bindChildren(m_rootNode, {coverScreen("mapBg"), onTap("returnBtn", [this] { returnToGuild(); })});
    askForInfo();

    DramaManager::getGlobalDramaManager()->m_curGuideHelper = this;
    attachGuideLayer(this);
    announcePage(*this, "fortMainSceneShow");
    ModuleUI::clearAllWindow();
    ModuleUI::setParentLayer(this);
    return true;
}

void FortMainScene::askForInfo() {
    WebServersBosses::getEnterFortModuleInfo([scene = RefPtr(this)](bool isOk) {
        if (isOk) scene->onModuleInfo();
    });
}

void FortMainScene::OBS_OnGetMyGuildInfo(bool isOk, bool isInGuild, Text) {
    if (isOk && !isInGuild) GuildScene::returnToTown();
}

void FortMainScene::onModuleInfo() {
    refreshFortCityNode();
    const int left = std::max(
        clampedDifference(record().getSC_MaxEnterFortTimes(), record().getSC_CurEnterFortTimes()), 0);
    bindChildren(m_rootNode, {onTap("zlInfoBtn", [] { showWindow(FortHoldInfoLayer::create()); }),
                              showText("leftTimesLabel", localized("id_leftEnterFort_times_%d", left))});
}

void FortMainScene::refreshFortCityNode() {
    const ChildBinder children(m_rootNode);
    for (int index = 0; const FortData& fort : ConfigDataManager::getInstance()->m_fortDataVec) {
        Node* city = children.optional<Node*>("fortAllNode/fortNode" + std::to_string(index + 1));
        if (!city) return;
        showCity(*city, index++, fort);
    }
}

void FortMainScene::showCity(Node& city, int index, const FortData& fort) {
    const FortHoldGuildInfoData* holder = findRecordAt(record().m_fortHoldGuildInfoVec, index);
    const std::string guildName = holder ? holder->guildName : "";
    Label* title = nullptr;
    Node* holderPlate = nullptr;
    bindChildren(&city, {
                            onTap("enterBtn", [this, index, fort] { enterFort(index, fort); }),
                            showPicture("enterBtn/fortIcon", fort.fortIcon),
                            showText("enterBtn/fortTitle", localized(fort.title)),
                            showText("enterBtn/zlInfoNode/guildName", localized(guildName)),
                            bind("enterBtn/fortTitle", title),
                            bind("enterBtn/zlInfoNode", holderPlate),
                        });
    title->setColor(getGradeColor(fort.rarity).value_or(Color3B{255, 255, 255}));
    holderPlate->setVisible(!guildName.empty());
    city.setVisible(true);
}

void FortMainScene::enterFort(int index, const FortData& fort) {
    if (!m_enterLock.Lock(kTapPause) || !checkCanEnterFort()) return;
    const auto open = [scene = RefPtr(this), index, fort](bool isOk, int place,
                                                          const std::vector<FortScoreRankData>& ranking) {
        if (!isOk) GuildMgr::getInstance()->refreshMyGuildInfo();
        // The player may have gone on meanwhile.
        if (!isOk || ModuleUI::s_parentLayer != scene.get() || !ModuleUI::s_waitingStack.empty()) return;
        StageGlobalInfoManager::ensure()->setCurEnterFortIndex(index);
        FortPreFightUI* window = FortPreFightUI::create();
        if (!window) return;
        window->initInfo(fort);
        window->initRankInfo(ranking, place);
        showWindow(window)->attachToGuideParent(scene.get());
    };
    WebServersBosses::getFortPreFightInfo(index, 0, FortPreFightUI::kRankRows, open);
}

void FortMainScene::returnToGuild() {
    audio_utils::playUISound(SoundID::SD_COMMON_CLOSE);
    ChildBinder(m_rootNode).g<Button*>("returnBtn")->setEnabled(false);
    StageGlobalInfoManager::ensure()->enterUIStage("gang", UIWorldSceneType::Guild, false);
    logEnterGuildPage("FortScene");
}

}  // namespace Orvanta
