#include "town/oldmenu/MainSceneNew.h"

#include "app/loading/LoadingUI.h"
#include "app/platform/analytics/PageEvents.h"
#include "app/platform/analytics/umengadapter.h"
#include "app/start/ModeFlags.h"
#include "battle/world/drama/DramaManager.h"
#include "battle/world/script/LuaScriptEngine.h"
#include "config/LocaleManager.h"
#include "config/PackDataMangaer.h"
#include "core/audio/audio_utils.h"
#include "core/base/CallLater.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/ChildBinder.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/ScreenHelpers.h"
#include "core/windows/CommonAlerts.h"
#include "engine/director/Director.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/TouchListener.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/render/Sprite.h"
#include "engine/render/TextureCache.h"
#include "engine/scene/Scene.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/activities/missions/achievements/AchievementUILayer.h"
#include "features/activities/signin/SignInLayer.h"
#include "features/activities/window/ActivityUI.h"
#include "features/characters/talents/TalentUI.h"
#include "features/equipment/forge/EquipCreateLayer.h"
#include "features/guild/GuildLooks.h"
#include "features/guild/GuildMgr.h"
#include "features/guild/join/GuildViewUI.h"
#include "features/guild/tabs/GuildMainUI.h"
#include "features/items/bag/BagLayer.h"
#include "features/shop/gacha/GatyaUI.h"
#include "features/shop/offers/welfare/FirstChargeNoticeLayer.h"
#include "features/shop/shops/RandomShopLayer.h"
#include "features/shop/shops/ShopLayer.h"
#include "features/social/chat/ChatUI.h"
#include "features/social/mail/MailUILayer.h"
#include "features/social/ranks/RankUI.h"
#include "modes/pve/PveMainScene.h"
#include "modes/pve/boss/PubBossPreUIV3.h"
#include "modes/pvp/arena/PvpMainScene.h"
#include "modes/pvp/live/MultiPlayDelegate.h"
#include "record/GameRecord.h"
#include "record/StringDefine.h"
#include "server/NetWorkTime.h"
#include "stages/chapters/StageChoose.h"
#include "stages/session/StageGlobalInfoManager.h"
#include "town/hub/UIWorldScene.h"
#include "town/navigation/RateLogicUI.h"
#include "town/navigation/WindowOpening.h"
#include "town/notices/MainSceneNoticeManager.h"
#include "town/oldmenu/OldMenuCharacters.h"
#include "town/oldmenu/OldMenuGifts.h"
#include "town/oldmenu/OldMenuKeys.h"
#include "town/oldmenu/OldMenuUnlocks.h"
#include "town/topbar/TopFrameNode.h"
#include "town/windows/SharedPopups.h"

namespace Orvanta {
namespace {

constexpr float kOnlineTimePeriod = 60;
constexpr char kOpeningGuide[] = "guide_win_10";

// An armature is no widget: it is pressed by a listener of its own.
struct ArmatureButton {
    std::function<void(bool isDown)> onPress;
    std::function<void()> onTap;
    bool yieldsToDrag = false;
};

void listenTo(Node& armature, const ArmatureButton& button) {
    constexpr float kPressedScale = 1.1f;
    constexpr float kLongestStep = 20;
    const auto press = [&armature, button](bool isDown) {
        const bool wasDown = armature.getScale() == kPressedScale;
        armature.setScale(isDown ? kPressedScale : 1);
        if (button.onPress) button.onPress(isDown);
        return wasDown;
    };
    TouchListener* listener = TouchListener::create();
    listener->setSwallowTouches(true);
    listener->onTouchBegan = [&armature, press](Touch* touch, Event*) {
        const bool isHit =
            armature.getBoundingBox().containsPoint(armature.getParent()->convertTouchToNodeSpace(touch));
        if (isHit) press(true);
        return isHit;
    };
    listener->onTouchMoved = [press, button](Touch* touch, Event*) {
        const Vec2 step = touch->getDelta();
        if (button.yieldsToDrag && std::max(std::abs(step.x), std::abs(step.y)) > kLongestStep) press(false);
    };
    listener->onTouchEnded = [press, button](Touch*, Event*) {
        if (press(false)) button.onTap();
    };
    listener->onTouchCancelled = [press](Touch*, Event*) { press(false); };
    Node::events().addListener(listener, &armature);
}

void signIn() {
    if (NetWorkTime::isTimeOk()) return MainSceneNew::showSignInLayer();
    showCommonAlert(localized("Notice"), localized("please check your network!"), nullptr, false);
}

void showTower() {
    PveMainScene::jumpToThisScene(PVE_TOWER_TAG);
    logEnterTowerPage("MainTownPage");
}

void showGuided(auto* window, GuideHelper& menu) {
    if (window) window->attachToGuideParent(&menu);
    ModuleUI::addModuleUI(window);
}

}  // namespace

void MainSceneNew::jumpToThisScene() {
    StageGlobalInfoManager::ensure()->enterUIStage("zhucheng", UIWorldSceneType::Town, false);
}

Scene* MainSceneNew::createScene() {
    return sceneOf(create());
}

void MainSceneNew::jumpToThisSceneAndShowEquipUI() {
    if (Scene* scene = createScene()) Director::instance().replaceScene(scene);
}

bool MainSceneNew::_isLockOtherFunc() {
    return !GameRecord::getInstance()->getIsCompletedByGuideId(kOpeningGuide) && !isDebugMode;
}

void MainSceneNew::showPolicyLayer() {
    umengadapter::pushPage(StringDefine::MAIN_POLICY_UI);
}

void MainSceneNew::showSignInLayer() {
    umengadapter::pushPage(StringDefine::MAIN_SIGNIN_UI);
    showWindow(withSound(SignInLayer::create(), "sign_open"));
}

void MainSceneNew::showActivityLayer() {
    umengadapter::pushPage(StringDefine::MAIN_ACTIVITY_UI);
    showWindow(withSound(ActivityUI::create(-1), "activity_open"));
}

void MainSceneNew::showGatyaLayer() {
    umengadapter::pushPage(StringDefine::MAIN_GACHA_UI);
    GatyaUI::jumpToThisScene();
}

void MainSceneNew::showMailLayer() {
    showWindow(MailUILayer::create());
}

void MainSceneNew::showRandomShopLayer() {
    showWindow(RandomShopLayer::getInstance(RandomShopType::Town));
}

void MainSceneNew::showGuildLayer() {
    if (GuildMgr::getInstance()->m_memberMap.empty())
        showWindow(GuildViewUI::create());
    else
        showWindow(GuildMainUI::create());
}

MainSceneNew::MainSceneNew() {
    s_self = this;
}

MainSceneNew::~MainSceneNew() {
    LuaScriptEngine::deleteInstance();
    if (s_self == this) {
        s_self = nullptr;
        MainSceneNoticeManager::getInstance()->detachMenuKeys();
    }
    removeAllChildren();
    TextureCache::instance().removeUnused();
}

bool MainSceneNew::init() {
    constexpr float kRatePause = 0.3f;
    m_rootNode = layout_loader::load("UI/MainScene/MainScene.csb");
    if (!m_rootNode || !StateEnableModuleUI::init()) return false;
    umengadapter::restartPageStack(StringDefine::MAIN_MAIN_UI);
    addChild(m_rootNode);
    attachGuideLayer(this);
    createWaitNotice();
    wireButtons();
    wireArmatures();
    addSharedNodes();
    offerFirstCharge();
    listenToDeveloperKeys(*this);

    ModuleUI::clearAllWindow();
    ModuleUI::setParentLayer(this);
    UIWorldScene::playHubMusic();
    m_characters = std::make_unique<OldMenuCharacters>(*ChildBinder(m_rootNode).g<Node*>("scrollView"));
    refreshEntShow();
    scheduleUpdate();
    DramaManager::getGlobalDramaManager()->onUserEvent("mainSceneShow");
    scheduleOnce([](float) { RateLogicUI::showRateLogicUI(); }, kRatePause, "showRateLogicUI");
    return true;
}

void MainSceneNew::createWaitNotice() {
    m_waitNotice = Node::create();
    if (Sprite* picture = Sprite::create("UI/Common/waiting1.png")) m_waitNotice->addChild(picture);
    Label* text = TTFLabelHelper::create(localized("Please Wait"), 30, TextAlign::center, 0);
    text->enableOutline(Color4B(0, 0, 0), 2);
    m_waitNotice->addChild(text);
    m_waitNotice->setPosition(phoneSize.width / 2, phoneSize.height / 2);
    m_waitNotice->setVisible(false);
    m_waitNotice->setAllGlobalZOrder(1500);
    addChild(m_waitNotice);
}

// clang-format off
std::vector<ButtonRig::Row> MainSceneNew::getFirstButtons() {
    using namespace StringDefine;
    const auto showForge = [this] {
        openWhenBuilt(GameRecord::getInstance()->m_forgeWindowBuilt, &MainSceneNew::showForgeLayer);
        MainSceneNoticeManager::getInstance()->minusNotice(NOTICE_FORGE_UI);
    };
    const auto showCharacters = [this] { if (!GameRecord::getInstance()->m_charWindowLoaded) _showWaitNotice(); };
    const auto showBag = [this] { openWhenBuilt(GameRecord::getInstance()->m_bagWindowBuilt, &MainSceneNew::showPackLayer); };
    return {
        {.path = "topButtonNode/achBtn", .action = [this] { showAchLayer(); }, .dot = NOTICE_ACH_UI,
         .guides = {{"guide_achEnter", "achUI"}}},
        {.path = "topButtonNode/mailBtn", .action = showMailLayer},
        {.path = "topButtonNode/arenaBtn", .action = PvpMainScene::jumpToThisScene},
        {.path = "botButtonNode/charBtn", .action = showCharacters, .dot = NOTICE_CHAR_UI,
         .guides = {{"guide_charUIEnter", "charUI"}}},
        {.path = "botButtonNode/policyBtn", .action = showPolicyLayer, .dot = NOTICE_POLICY_UI,
         .guides = {{"guide_policyUIEnter", "policyUI"}}},
        {.path = "botButtonNode/forgeBtn", .action = showForge, .guides = {{"guide_forgeUIEnter", "forgeUI"}}},
        {.path = "botButtonNode/bagBtn", .action = showBag, .dot = NOTICE_BAG_UI,
         .guides = {{"guide_packageUIEnter", "packageUI"}}},
        {.path = "feedBackBtn", .action = composeFeedbackMail},
    };
}

std::vector<ButtonRig::Row> MainSceneNew::getLaterButtons() {
    return {
        {.path = "topButtonNode/signBtn", .action = signIn},
        {.path = "topButtonNode/questBtn", .dot = StringDefine::NOTICE_DM_UI},
        {.path = "topButtonNode/actBtn", .action = showActivityLayer, .dot = StringDefine::NOTICE_ACTIVITY_UI},
        {.path = "topButtonNode/shopBtn", .action = [this] { if (!ShopLayer::m_self) _showWaitNotice(); }},
        {.path = "topButtonNode/friendBtn"},
        {.path = "topButtonNode/guildBtn", .action = [this] { askForGuild(); }},
        {.path = "topButtonNode/worldBossBtn", .action = [this] { showGuided(PubBossPreUIV3::create(0), *this); },
         .guides = {{"guide_worldBossEnter", "worldBossUI"}}},
        {.path = "topButtonNode/pvpBtn", .action = [] { MultiPlayDelegate::getInstance()->ON_UI_PvpEntryClick(); }},
        {.path = "topButtonNode/rankBtn", .action = openNew<RankUI>},
        {.path = "botButtonNode/towerBtn", .action = showTower, .guides = {{"guide_towerEnter", "towerUI"}}},
        {.path = "botButtonNode/talentBtn", .action = [this] { showGuided(TalentUI::create(), *this); },
         .guides = {{"guide_talentEnter", "talentUI"}}},
        {.path = "botButtonNode/teamBtn", .guides = {{"guide_teamEnter", "teamUI"}}},
        {.path = "botButtonNode/dhammaBtn", .guides = {{"guide_dhammaEnter", "dhammaUI"}}},
    };
}
// clang-format on

void MainSceneNew::wireButtons() {
    const ChildBinder children(m_rootNode);
    std::vector<ButtonRig::Row> rows = getFirstButtons();
    for (const ButtonRig::Row& row : getLaterButtons()) {
        children.g<Node*>(row.path)->setVisible(!_isLockOtherFunc());
        rows.push_back(row);
    }
    for (ButtonRig::Row& row : rows) {
        row.lockMilliseconds = 0;
        row.clicks = true;
    }
    m_buttons = std::make_unique<ButtonRig>(*m_rootNode, *this, [this] { return m_isTouchEnabled; });
    m_buttons->wire(rows);
    m_gifts = std::make_unique<OldMenuGifts>(*m_rootNode, *m_buttons);
    m_unlocks = std::make_unique<OldMenuUnlocks>(*this, *m_rootNode);

    MainSceneNoticeManager& notices = *MainSceneNoticeManager::getInstance();
    notices.attach(StringDefine::NOTICE_FORGE_UI, children.g<Node*>("botButtonNode/forgeBtn"));
    notices.attach(StringDefine::NOTICE_SIGNIN_UI, children.g<Node*>("topButtonNode/signBtn"));
    if (!GameRecord::getInstance()->getTodayIsSign()) notices.addNotice(StringDefine::NOTICE_SIGNIN_UI);
}

void MainSceneNew::wireArmatures() {
    const auto pressGacha = [this](bool isDown) {
        if (isDown) audio_utils::playUISound("click");
        if (m_unlocks->isLocked(UnlockType::Gacha)) m_unlocks->_showLockTips(UnlockType::Gacha, isDown);
    };
    const auto tapGacha = [this] {
        if (!m_isTouchEnabled || m_unlocks->isLocked(UnlockType::Gacha)) return;
        showGatyaLayer();
        finishGuideStep();
    };
    Node* gacha = ChildBinder(m_rootNode).g<Node*>("topButtonNode/gacBtn");
    listenTo(*gacha, {pressGacha, tapGacha});
    registerNodeToGuideMap(gacha, "guide_gatyaEnter", "gatyaUI");
    registerNodeLayerCallBack("guide_gatyaEnter", showGatyaLayer);

    const auto fight = [this] {
        audio_utils::playUISound("mainScene_fight");
        enterStageChoose(nullptr);
    };
    Node* swords = ChildBinder(m_rootNode).g<Node*>("botButtonNode/fightArm");
    listenTo(*swords, {.onTap = fight, .yieldsToDrag = true});
    registerNodeToGuideMap(swords, "guide_stageChooseEnter", "stageChoose");
    registerNodeLayerCallBack("guide_stageChooseEnter", fight);
}

void MainSceneNew::addSharedNodes() {
    ChatUI* chat = ChatUI::getInstance();
    chat->processBroadcastCache();
    addChild(chat, 100);
}

void MainSceneNew::offerFirstCharge() {
    const GameRecord& record = *GameRecord::getInstance();
    if (record.statistics_chargeTimes != 0 || !record.getIsCompletedByGuideId(kOpeningGuide)) return;
    runAfter(*this, 1, [] { ModuleUI::addWithoutMask(FirstChargeNoticeLayer::create(1)); });
}

void MainSceneNew::onEnter() {
    StateEnableModuleUI::onEnter();
    TopFrameNode* bar = TopFrameNode::getInstance();
    bar->setPosition(phoneSize.width / 2, phoneSize.height - 100);
    addChild(bar);
    m_isGuildInfoPending = false;
    GuildMgr::getInstance()->AddObserver(this);
}

void MainSceneNew::onExit() {
    GuildMgr::getInstance()->RemoveObserver(this);
    StateEnableModuleUI::onExit();
}

void MainSceneNew::update(float dt) {
    m_characters->update(dt);
    if ((m_onlineSeconds += dt) < kOnlineTimePeriod) return;
    m_onlineSeconds = 0;
    ActivityRecord::getInstance()->finishActivity(ActivityType::Meal, "", 0);
}

void MainSceneNew::askForGuild() {
    if (GuildMgr::getInstance()->m_isInfoLoaded) return showGuildLayer();
    m_isGuildInfoPending = true;
    _showWaitNotice();
    GuildMgr::getInstance()->refreshMyGuildInfo();
}

void MainSceneNew::OBS_OnGetMyGuildInfo(bool isOk, bool, const std::string& error) {
    if (!std::exchange(m_isGuildInfoPending, false)) return;
    _hideWaitNotice();
    if (isOk) return showGuildLayer();
    showGuildNotice(error);
}

void MainSceneNew::openWhenBuilt(bool isBuilt, void (MainSceneNew::*open)()) {
    if (isBuilt) return (this->*open)();
    _showWaitNotice();
    runAfter(*this, 0.05f, [this, open] { (this->*open)(); });
}

void MainSceneNew::showForgeLayer() {
    umengadapter::pushPage(StringDefine::MAIN_FORGE_UI);
    EquipCreateLayer* forge = withSound(EquipCreateLayer::getInstance(), "forge_open");
    ModuleUI::addWithoutMask(forge);
    forge->attachToGuideParent(this);
    _hideWaitNotice();
}

void MainSceneNew::showPackLayer() {
    umengadapter::pushPage(StringDefine::MAIN_BAG_UI);
    PackDataMangaer::getInstance()->refreshCellData(ItemType::All, UITypeName::None);
    BagLayer* bag = withSound(BagLayer::getInstance(), "package_open");
    bag->setName("MainSceneBagLayer");
    showWindow(bag)->attachToGuideParent(this);
    _hideWaitNotice();
}

void MainSceneNew::showAchLayer() {
    umengadapter::pushPage(StringDefine::MAIN_MISSION_UI);
    AchievementUILayer* window = AchievementUILayer::getInstance();
    showGuided(window, *this);
    window->updateView();
}

void MainSceneNew::enterStageChoose(const std::function<void()>& done) {
    LoadingUI* loading = LoadingUI::getInstance();
    addChild(loading);
    loading->setCompleteFunc([done] {
        umengadapter::restartPageStack(StringDefine::FIGHT_STAGECHOOSE_UI);
        StageChoose::jumpToThisScene(-1);
        if (s_self) s_self->finishGuideStep();
        if (done) done();
    });
    loading->showStaticUI();
}

void MainSceneNew::showFuncUnlockEffect(UnlockType type) {
    m_unlocks->announce(type);
}

void MainSceneNew::refreshEntShow() {
    m_characters->refresh();
}

}  // namespace Orvanta
