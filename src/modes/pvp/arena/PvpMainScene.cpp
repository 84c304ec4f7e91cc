/*
 * Builds the arena's main scene and routes its taps. init loads the layout, asks for the player's
 * rank and uploads the line-up if that is still due. The reply with the rank fills m_selfData and
 * sets m_isRankLoaded, and until then the leaderboard and the fight log don't open. A tap on the
 * figure uploads the line-up first, and the choice of an opponent opens from that reply.
 */
#include "modes/pvp/arena/PvpMainScene.h"

#include "app/platform/analytics/PageEvents.h"
#include "app/title/AntiAddictionUI.h"
#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/CallLater.h"
#include "core/layout/NodeHelpers.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/Touch.h"
#include "engine/events/TouchListener.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/text/Label.h"
#include "features/shop/shops/RandomShopLayer.h"
#include "modes/pvp/ArenaEntry.h"
#include "modes/pvp/arena/ArenaSlots.h"
#include "modes/pvp/arena/ChooseOppUI.h"
#include "modes/pvp/arena/PvpLogUI.h"
#include "modes/pvp/arena/PvpRankUI.h"
#include "player/notices/GlobalObservableCenter.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"
#include "server/functions/WebServersArena.h"
#include "server/transport/AskedUnseen.h"
#include "server/transport/ScreenWait.h"
#include "stages/session/OVTransitionFade.h"
#include "town/hub/UIWorldScene.h"
#include "town/navigation/WindowOpening.h"
#include "town/windows/RewardTablePopups.h"

namespace Orvanta {

namespace {

const FollowsRecord<PvpMainScene> kFollows(&PvpMainScene::followRecord);

// Tests the touch in the figure's own space against a box centred on its origin: a size of 200 by
// 300 is hit from -100 to 100 across and from -150 to 150 up.
bool isOnFigure(const Node& figure, Touch& touch) {
    const Size size = figure.getBoundingBox().size;
    return Rect({-size.width / 2, -size.height / 2}, size)
        .containsPoint(figure.convertTouchToNodeSpace(&touch));
}

}  // namespace

void PvpMainScene::jumpToThisScene() {
    if (Scene* scene = createScene()) fadeToScene(scene);
}

Scene* PvpMainScene::createScene() {
    return sceneOf(create());
}

PvpMainScene::PvpMainScene() {
    GlobalObservableCenter::getInstance()->AddObserver(this);
}

// Undoes the constructor's registration, so that no notice goes to a scene that is gone.
PvpMainScene::~PvpMainScene() {
    GlobalObservableCenter::getInstance()->RemoveObserver(this);
}

bool PvpMainScene::init() {
    Node* root = Layer::init() ? layout_loader::load("UI/PvpLayer/PvpMainScene.csb") : nullptr;
    if (!root) return false;
    addChild(root);
    Node* figure = nullptr;
    bindChildren(
        root,
        {bindOptional("wuchangMoneyNode/MoneyNumberLabel", m_coinLabel), bind("Text_Rank", m_rankLabel),
         bind("fightArm", figure), onTap("closeBtn", [this] { leave(); }),
         onTap("rankBtn", [this] { openLeaderboard(); }), onTap("recordBtn", [this] { openFightLog(); }),
         onTap("shopBtn", [this] { openShop(); }), onTap("ruleBtn", showPvpRoleUI)});

    // Gives the coin label its first text; later notices come through the same method.
    OBS_RecordMoneyChanged();
    m_rankLabel->setTextColor({30, 255, 0, 255});
    // Stands until a reply brings a rank above 0; a reply without one leaves it in place.
    m_rankLabel->setString(localized("No Rank"));
    askForRank();
    resyncPvpCharMap();
    // The flag is cleared as it is read, so entering the scene again doesn't repeat the upload
    // unless the flag has been set anew.
    if (std::exchange(GameRecord::getInstance()->m_needUploadPvpTeam, false))
        WebServersArena::uploadPvpCharMap(nullptr);
    m_slots = std::make_unique<ArenaSlots>(*root);
    listenToFigure(*figure);
    runAfter(*this, 0.1f, checkAntiAddiction);

    ModuleUI::clearAllWindow();
    ModuleUI::setParentLayer(this);
    UIWorldScene::playHubMusic();
    return true;
}

void PvpMainScene::OBS_RecordMoneyChanged() {
    // The label is bound as optional, so a layout without it leaves the pointer null.
    if (m_coinLabel) m_coinLabel->setString(std::to_string(GameRecord::getInstance()->getPvpCoin()));
}

// Each night moves the ranks.
void PvpMainScene::followRecord() {
    // Lives to the end of the function and so spans the request. It needs its name: an unnamed
    // temporary would be gone before askForRank runs.
    const AskedUnseen nobodyWaits;
    askForRank();
}

void PvpMainScene::askForRank() {
    WebServersArena::getSelfPvpRank([scene = RefPtr(this)](bool, const PvpBoardData& self) {
        // Below 0 the reply had none.
        if (self.rank <= 0) return;
        // The data and the flag are set together, so a set flag means that m_selfData came from
        // the server. The global copy of the rank outlives this scene.
        scene->m_selfData = self;
        scene->m_isRankLoaded = true;
        scene->m_rankLabel->setString(std::to_string(self.rank));
        g_pvp_tmp_rank = self.rank;
    });
}

// Makes the figure a button that a drag cancels. The three touch callbacks share setPressed, which
// scales the figure, stores the new state and returns the one before.
void PvpMainScene::listenToFigure(Node& figure) {
    constexpr float kPressedScale = 1.05f;
    constexpr float kLeastDrag = 20;
    const auto setPressed = [this, &figure](bool isPressed) {
        figure.setScale(isPressed ? kPressedScale : 1);
        return std::exchange(m_isFigurePressed, isPressed);
    };

    TouchListener* listener = TouchListener::create();
    listener->setSwallowTouches(true);
    listener->onTouchBegan = [&figure, setPressed](Touch* touch, Event*) {
        const bool isPressed = pvp_choose_opp_ui_mutex && isOnFigure(figure, *touch);
        setPressed(isPressed);
        return isPressed;
    };
    listener->onTouchMoved = [setPressed](Touch* touch, Event*) {
        const Vec2 step = touch->getDelta();
        // Compares a single step, not the whole path: one step of 21 cancels the press, while two
        // of 15 don't, and neither does one of exactly 20.
        if (std::abs(step.x) > kLeastDrag || std::abs(step.y) > kLeastDrag) setPressed(false);
    };
    listener->onTouchEnded = [this, setPressed](Touch*, Event*) {
        // The returned old state is false after a drag has cancelled the press, so such a touch
        // ends without opening anything.
        if (setPressed(false)) chooseOpponent();
    };
    events().addListener(listener, &figure);
}

void PvpMainScene::chooseOpponent() {
    audio_utils::playUISound("mainScene_fight");
    // The wait is held by the callback and lasts as long as it does; the scene is held too, so it
    // still exists when the reply comes.
    WebServersArena::uploadPvpCharMap([wait = ScreenWait(), scene = RefPtr(this)](bool) {
        // Checked again because the player may have left the scene, or the mutex may have changed,
        // since the tap. Without a loaded rank, m_selfData still has its defaults here.
        if (scene->isRunning() && pvp_choose_opp_ui_mutex)
            showWindow(ChooseOppUI::create(scene->m_selfData.rank));
    });
}

void PvpMainScene::openLeaderboard() {
    // Before the rank is loaded, the window would show default values as the player's own figures.
    if (!m_isRankLoaded) return;
    openBehindWait(*this, [this] {
        PvpRankUI* window = PvpRankUI::create();
        if (window) window->setSelfDataInfo(m_selfData);
        showWindow(window);
    });
}

void PvpMainScene::openFightLog() {
    if (m_isRankLoaded) openBehindWait(*this, [] { showWindow(PvpLogUI::create()); });
}

void PvpMainScene::openShop() {
    openBehindWait(*this, [] {
        RandomShopLayer* shop = RandomShopLayer::getInstance(RandomShopType::Pvp);
        if (!shop) return;
        ModuleUI::addWithoutMask(shop);
        logEnterRandomShopPage("pvpShop", "PvpMainScene");
    });
}

void PvpMainScene::leave() {
    UIWorldScene::enterUIWorldScene(false);
}

}  // namespace Orvanta
