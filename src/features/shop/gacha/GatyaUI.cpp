#include "features/shop/gacha/GatyaUI.h"

#include "app/platform/analytics/umengadapter.h"
#include "app/title/AntiAddictionUI.h"
#include "battle/world/drama/DramaManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/Logging.h"
#include "core/files/ResourceFiles.h"
#include "core/layout/NodeHelpers.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/windows/FrontWindow.h"
#include "core/windows/ModuleUI.h"
#include "engine/actions/Actions.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/ui/Button.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/activities/missions/MissionManager.h"
#include "features/shop/gacha/GachaDetailUI.h"
#include "features/shop/gacha/GachaKind.h"
#include "features/shop/gacha/GachaPresentation.h"
#include "features/shop/gacha/GatyaResultLayer.h"
#include "features/shop/shops/CopperGoldBannerWrap.h"
#include "player/money/CoinShortage.h"
#include "player/money/CurrencyReports.h"
#include "player/money/DeedPrice.h"
#include "player/notices/RecordNotices.h"
#include "player/notices/RecordViews.h"
#include "player/time/countDown.h"
#include "record/FreeDraws.h"
#include "record/GameRecord.h"
#include "record/StringDefine.h"
#include "record/commitPendingChanges.h"
#include "server/ServerSession.h"
#include "server/functions/WebServersActivities.h"
#include "server/record/RecordWatch.h"
#include "server/transport/ReturnCodes.h"
#include "stages/session/OVTransitionFade.h"
#include "town/hub/UIWorldScene.h"
#include "town/notices/NoticeManager.h"
#include "town/windows/HelpDetailLayer.h"

namespace Orvanta {

namespace {

const FollowsRecord<GatyaUI> kFollows(&GatyaUI::askForFreeDraws);

constexpr char kTutorialEnd[] = "guide_out_gacha";
constexpr char kReturnWidget[] = "gatyaReturnBtn";

// Rare and VIP draws are counted together.
int getDrawCount(GachaType type) {
    const GameRecord& record = *GameRecord::getInstance();
    return type == GachaType::Normal ? record.statistics_normalGatyaTimes : record.statistics_rareGatyaTimes;
}

FreeDraws& freeDraws() {
    return *FreeDraws::getInstance();
}

void updateDots() {
    NoticeManager::getInstance()->updateFreeGacha(freeDraws().getWait(GachaType::Normal),
                                                  freeDraws().getWait(GachaType::Rare));
}

bool isCompleted(const char* guideId) {
    return GameRecord::getInstance()->getIsCompletedByGuideId(guideId);
}

void fetchFreeDraws(const std::function<void()>& done) {
    freeDraws().isHeard = false;
    WebServersActivities::getGachaFreeTimeInfo([done](bool isOk, int normalWait, int rareWait, int vipWait,
                                                      int leftFree, int maxFree, int rareDraws,
                                                      int vipDraws) {
        if (!isOk) return;
        freeDraws().isHeard = true;
        freeDraws().setWait(GachaType::Normal, normalWait);
        freeDraws().setWait(GachaType::Rare, rareWait);
        freeDraws().setWait(GachaType::Vip, vipWait);
        freeDraws().left = leftFree;
        freeDraws().most = maxFree;
        freeDraws().counted = {0, rareDraws, vipDraws};
        updateDots();
        done();
    });
}

}  // namespace

void GatyaUI::jumpToThisScene() {
    fetchFreeDraws(ifStillHere([] {
        if (Scene* scene = createScene()) fadeToScene(scene);
    }));
}

void GatyaUI::askForFreeDraws() {
    fetchFreeDraws([scene = RefPtr(this)] { scene->showFreeDraws(); });
}

Scene* GatyaUI::createScene() {
    LogDebug("createScene", "start createScene");
    Scene* scene = sceneOf(create());
    LogDebug("createScene", "finish createScene");
    return scene;
}

GatyaUI::GatyaUI() = default;
GatyaUI::~GatyaUI() = default;

bool GatyaUI::init() {
    LogDebug("init", "start init");
    if (!StateEnableModuleUI::init()) return false;
    Node* root = layout_loader::load("UI/GatyaUI/GatyaScene.csb");
    if (!root) {
        LogError("init", "m_rootLayer create fail");
        return false;
    }
    addChild(root);
    bindChildren(
        root, {
                  bind("btnClose", m_closeBtn),
                  bind("changeUpArm", m_changeUpArm),
                  onTap("btnClose", [this] { leave(); }),
                  onClick("whatbtn", [] { HelpDetailLayer::presentByFile("data/gacha/gachaExplain.txt"); }),
              });
    const ChildBinder children(root);
    m_banner = std::make_unique<CopperGoldBannerWrap>();
    m_banner->Init(children.g<Node*>("MoneyNode/MoneyNode2"), children.g<Node*>("MoneyNode/MoneyNode1"));

    attachGuide(*m_closeBtn);
    for (const GachaType type : {GachaType::Normal, GachaType::Rare, GachaType::Vip}) addStand(type, *root);
    ModuleUI::clearAllWindow();
    ModuleUI::setParentLayer(this);

    showFreeDraws();
    showChanceUp();
    schedule([this](float) { showChanceUp(); }, 1, "showChanceUp");
    checkAntiAddiction();
    return true;
}

void GatyaUI::addStand(GachaType type, Node& root) {
    const GachaStand& stand = m_stands.emplace_back(type, root);
    const GachaKind& kind = stand.getKind();
    bindChildren(&root, {
                            onTap(kind.one.button, [this, type] { onDrawTapped(type, 1); }),
                            onTap(kind.ten.button, [this, type] { onDrawTapped(type, 10); }),
                            onTap(kind.detailButton, [this, type] { showDetail(type); }),
                        });
    if (kind.noticeKey)
        NoticeManager::getInstance()->registerNode(kind.noticeKey, stand.getSingleButton()->getButton());
    if (kind.guideWidget)
        registerNodeToGuideMap(stand.getSingleButton(), std::string("guide_") + kind.guideWidget,
                               kind.guideWidget);
}

void GatyaUI::attachGuide(Node& closeBtn) {
    attachGuideLayer(this);
    DramaManager::getGlobalDramaManager()->m_curGuideHelper = this;
    registerNodeToGuideMap(&closeBtn, "guide_gatyaReturnBtn", kReturnWidget);
    const auto tellDrama = [] { DramaManager::getGlobalDramaManager()->onUserEvent("gachaUIShow"); };
    runAction(actions::sequence({actions::delay(0.01f), actions::call(tellDrama)}));
}

void GatyaUI::showFreeDraws() {
    for (GachaStand& stand : m_stands) {
        const GachaType type = stand.getKind().type;
        if (type != GachaType::Normal) stand.showGuarantee(freeDraws().counted[static_cast<int>(type)]);
        const auto show = [&stand](int) {
            stand.showFreeDraw();
            updateDots();
        };
        countDown(
            *this, [type] { return freeDraws().getTime(type); }, show, stand.getKind().countdownLabel);
    }
    if (getDrawCount(GachaType::Normal) != 0) getStand(GachaType::Normal)._refreshNormalGachaFreeTimes();
}

void GatyaUI::showChanceUp() {
    m_changeUpArm->setVisible(isCompleted("guide_completed") &&
                              ActivityRecord::getInstance()->gachaChanceUpActived());
}

void GatyaUI::onDrawTapped(GachaType type, int times) {
    if (std::exchange(m_isSummoning, true)) return;
    const GachaStand& stand = getStand(type);
    const GachaKind& kind = stand.getKind();
    const bool isGuided = times == 1 && kind.guideWidget;
    const int price = isGuided && !isCompleted(kTutorialEnd) ? 0 : stand.getCost(times);
    const bool canPay = checkCanPayCost(price, kind.coin, false);
    // Whether the very first draw needs money is left to the server.
    if (!canPay && getDrawCount(type) != 0) return refuse(type);
    summon(type, times, canPay ? price : 0);
    if (isGuided) endGuideStep(kind.guideWidget);
}

void GatyaUI::drawAgain(GachaType type, int times) {
    if (std::exchange(m_isSummoning, true)) return;
    const GachaStand& stand = getStand(type);
    // Whoever can't pay is refused also when a free draw has come meanwhile, for which nothing is taken.
    if (checkCanPayCost(stand.getPrice(times), stand.getKind().coin, false))
        return summon(type, times, stand.getCost(times));
    refuse(type);
    showVisibleBattlePointChangeEffect(true);
}

void GatyaUI::refuse(GachaType type) {
    showNoCoinAlert(GachaKind::of(type).coin, "GatyaUI");
    m_isSummoning = false;
}

void GatyaUI::summon(GachaType type, int times, int price) {
    getStand(type)._showProcessAni([=, this] { _getCard(type, times, price); });
}

void GatyaUI::_getCard(GachaType type, int times, int price) {
    // It may have been spent while the summoning went on.
    if (!checkCanPayCost(price, GachaKind::of(type).coin, false)) return refuse(type);
    m_isSummoning = false;
    // The reply's three numbers are the wait and the free draws of the normal gacha, or else the normal wait,
    // this kind's wait and its guarantee.
    GachaKind::of(type).request(
        times,
        [this, held = RefPtr(this), type, times, price, cost = DeedPrice(price, GachaKind::of(type).coin)](
            const std::string& code, const WebServersActivities::Gacha& drawn, int a, int b, int c) {
            if (!ReturnCodes::checkRetCodeIsOk(code)) return;
            cost.take();
            GachaStand& stand = getStand(type);
            // Only the server knows the price in the lesson, or when it has just changed.
            if (!freeDraws().isHeard || price != stand.getCost(times)) RecordWatch::getInstance()->noteOld();
            const bool isNormal = type == GachaType::Normal;
            freeDraws().setWait(type, isNormal ? a : b);
            if (isNormal)
                std::tie(freeDraws().left, freeDraws().most) = std::pair(b, c);
            else
                stand.advanceGuarantee(freeDraws().counted[static_cast<int>(type)] = c);
            stand.showFreeDraw();
            stand._refreshNormalGachaFreeTimes();
            updateDots();
            present(type, times, drawn);

            if (type == GachaType::Rare && getDrawCount(type) > 1 && !isCompleted(kTutorialEnd))
                GameRecord::getInstance()->setGuideStatus(kTutorialEnd, true);
            MissionManager::getInstance()->finishAchievementRow(stand.getKind().firstAchievement,
                                                                getDrawCount(type));
            _analysisGachaModule(type, times);
        });
}

void GatyaUI::present(GachaType type, int times, std::vector<GachaItemInfo> drawn) {
    GachaResults::shuffle(drawn, static_cast<long>(now()));
    const GachaResults results = GachaResults::_genCardDataByItemInfoVec(drawn);
    commitPendingChanges();
    GameRecord::getInstance()->save();
    if (!isRunning()) return;

    const auto offerAgain = [this, type, times](GatyaResultLayer& window) {
        const GachaStand& stand = getStand(type);
        window.offerAgain(stand.getKind().coin, stand.getPrice(times),
                          [this, type, times] { drawAgain(type, times); });
    };
    const GachaPresentation presentation(*this, results, offerAgain);
    times == 1 ? presentation._showResult(getStand(type).getMustGetText())
               : presentation._showResultMore(type);
}

void GatyaUI::_analysisGachaModule(GachaType type, int times) {
    const char* event = GachaKind::of(type).getOffer(times).event;
    const int price = getStand(type).getPrice(times);
    type == GachaType::Normal ? costCopper(event, price)
                              : umengadapter::buy(event, 1, price, "gacha", "gold", "gacha");
}

void GatyaUI::showDetail(GachaType type) {
    GachaDetailUI* window = m_isSummoning ? nullptr : GachaDetailUI::create(type);
    if (!window) return;
    window->setInOutMode(InOutType::Fade, 0.1f);
    ModuleUI::addModuleUI(window);
}

void GatyaUI::endGuideStep(const std::string& widgetId) {
    if (!m_guideFinishCallback) return;
    finishGuideStep();
    removeNodeFromGuideMap(widgetId);
}

void GatyaUI::leave() {
    if (m_isSummoning) return;
    audio_utils::playUISound("windowHide");
    umengadapter::popPage(StringDefine::MAIN_GACHA_UI);
    UIWorldScene::enterUIWorldScene(false);
    endGuideStep(kReturnWidget);
    if (isOfflineVer()) GameRecord::getInstance()->save();

    serverSession().uploadCacheWebserversOper([](bool) {});
}

}  // namespace Orvanta
