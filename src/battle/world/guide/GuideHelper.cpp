#include "battle/world/guide/GuideHelper.h"

#include "battle/world/drama/DramaManager.h"
#include "battle/world/guide/GuideOverlay.h"
#include "battle/world/guide/GuideTips.h"
#include "battle/world/guide/GuideWidgets.h"
#include "core/layout/ScreenHelpers.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "record/GameRecord.h"

namespace Orvanta {

namespace {

constexpr float kPointerFade = 0.3f;
constexpr float kTalkFade = 0.5f;
constexpr float kPictureLeastTime = 2;

// All that exist: one that goes must be forgotten by those attached to it. It outlives every static window.
std::vector<GuideHelper*>& allHelpers() {
    static auto* helpers = new std::vector<GuideHelper*>;
    return *helpers;
}

std::string widgetIdOf(const std::string& guideId) {
    return GameRecord::getInstance()->getWidgetIdByGuideId(guideId);
}

Vec2 worldPositionOf(const Node& node) {
    return node.convertToWorldSpaceAR({0, 0});
}

// The texts stand where their target is, which may be near the edge.
Vec2 keepOnScreen(const Node& panel, const Vec2& place) {
    const Size size = panel.getContentSize();
    const float half = size.width / 2;
    return {std::max(std::min(place.x, phoneSize.width - half), half),
            std::max(std::min(place.y, phoneSize.height - size.height), 0.0f)};
}

// The guides into the first stages mean the stage's button with all that stands around it.
Node* findTarget(const GuideHelper& helper, const std::string& guideId) {
    Node* widget = helper.getGuideWidgetById(widgetIdOf(guideId));
    // Some windows outlive their closing.
    if (!widget || !widget->isRunning()) return nullptr;
    for (int stage = 1; stage <= 10; ++stage)
        if (guideId == "guide_stage" + std::to_string(stage) + "Enter")
            return widget->isVisible() ? widget->getParent() : nullptr;
    return widget;
}

}  // namespace

GuideHelper::GuideHelper() : m_widgets(std::make_unique<GuideWidgets>()) {
    allHelpers().push_back(this);
}

GuideHelper::~GuideHelper() {
    std::erase(allHelpers(), this);
    for (GuideHelper* helper : allHelpers())
        if (helper->m_parentGuideHelper == this) helper->m_parentGuideHelper = nullptr;
    DramaManager* dramas = DramaManager::getGlobalDramaManager();
    if (dramas->m_curGuideHelper == this) dramas->m_curGuideHelper = nullptr;
}

void GuideHelper::attachGuideLayer(Node* host, EventDispatcher* dispatcher) {
    m_overlay = std::make_shared<GuideOverlay>(*host, *dispatcher);
}

void GuideHelper::attachToGuideParent(GuideHelper* parent) {
    m_parentGuideHelper = parent;
    if (!parent) return;
    m_guideFinishCallback = parent->m_guideFinishCallback;
    registerNeedToGuideNode();
}

void GuideHelper::registerNodeToGuideMap(Node* node, const std::string& guideId,
                                         const std::string& widgetId) {
    if (!node) return;
    m_widgets->addNode(widgetId, *node);
    registerNodePosToGuideMap(worldPositionOf(*node), guideId, widgetId);
}

void GuideHelper::registerNodePosToGuideMap(const Vec2& position, const std::string& guideId,
                                            const std::string& widgetId) {
    GameRecord::getInstance()->registerToGuideMap(guideId, widgetId);
    m_widgets->addPosition(widgetId, position);
}

void GuideHelper::removeNodeFromGuideMap(const std::string& widgetId) {
    m_widgets->remove(widgetId);
}

void GuideHelper::registerNodeLayerCallBack(const std::string& guideId, const std::function<void()>& action) {
    m_widgets->addLayerAction(guideId, action);
}

Node* GuideHelper::getGuideWidgetById(const std::string& widgetId) const {
    for (const GuideHelper* helper : listAttached())
        if (Node* widget = helper->m_widgets->findNode(widgetId)) return widget;
    return nullptr;
}

Vec2 GuideHelper::getGuideWidgetPosById(const std::string& widgetId) const {
    for (const GuideHelper* helper : listAttached())
        if (const Vec2* position = helper->m_widgets->findPosition(widgetId)) return *position;
    return {};
}

void GuideHelper::enableLayerBlack() {
    if (GuideHelper* shower = findShower()) shower->m_overlay->enableLayerBlack();
}

void GuideHelper::disableLayerBlack() {
    if (GuideHelper* shower = findShower()) shower->m_overlay->disableLayerBlack();
}

void GuideHelper::setCircleClipingArea(const std::string& guideId, float radius, float dx, float dy) {
    GuideHelper* shower = findShower();
    if (!shower) return;
    const Node* target = findTarget(*shower, guideId);
    shower->m_overlay->cutHole((target ? worldPositionOf(*target) : Vec2()) + Vec2(dx, dy), radius);
}

void GuideHelper::showGuideById(const std::string& guideId, const std::string& textKey, int tipsDx,
                                int tipsDy, int fingerDx, int fingerDy, const std::string& sound,
                                int tipsType, int fingerDir, const std::string& picture) {
    GuideHelper* shower = findShower();
    if (!shower) return;
    Node* target = findTarget(*shower, guideId);
    if (!target || !GuideTarget::canBeTapped(*target)) return;
    GuideOverlay& overlay = *shower->m_overlay;
    const auto step = overlay.begin(sound, kPointerFade);
    DramaManager::getGlobalDramaManager()->m_isStepLeftOut = false;

    const Vec2 place = worldPositionOf(*target);
    const GuideTips tips = GuideTips::create(textKey, tipsType);
    overlay.addPiece(*step, tips.panel, keepOnScreen(*tips.panel, place + Vec2(tipsDx, tipsDy)));
    if (Sprite* sprite = picture.empty() ? nullptr : Sprite::create(picture)) {
        sprite->setAnchorPoint({1, 0.5f});
        overlay.addPiece(*step, sprite, tips.panel->getPosition() - Vec2(tips.width * 0.5f, 0));
    }
    overlay.pointAt(*step, place + Vec2(fingerDx, fingerDy), fingerDir);
    step->target.emplace(*target);

    // Windows call it in place and keep copies: it clears itself last, and outlives the overlay unharmed.
    const auto finish = [shower, step, weakOverlay = std::weak_ptr(shower->m_overlay)] {
        const auto overlay = weakOverlay.lock();
        if (!overlay || step->isFinished) return;
        overlay->finish(*step);
        shower->m_guideFinishCallback = nullptr;
    };
    shower->m_guideFinishCallback = finish;
    overlay.giveUpInVain(step, finish);
    if (const std::function<void()>* action = shower->m_widgets->findLayerAction(guideId))
        overlay.setTapAction([action = *action, finish] {
            action();
            finish();
        });
}

bool GuideHelper::isCovered(const std::string& guideId) {
    const GuideHelper* shower = findShower();
    const Node* target = shower ? findTarget(*shower, guideId) : nullptr;
    return target && GuideTarget::isCovered(*target);
}

void GuideHelper::showGuideTalk(const std::string& guideId, const std::string& textKey, int tipsDx,
                                int tipsDy, const std::string& sound, int tipsType) {
    GuideHelper* shower = findShower();
    const std::string widgetId = widgetIdOf(guideId);
    if (!shower || widgetId.empty()) return;
    GuideOverlay& overlay = *shower->m_overlay;
    const auto step = overlay.begin(sound, kTalkFade);
    overlay.addPiece(*step, GuideTips::create(textKey, tipsType).panel,
                     shower->getGuideWidgetPosById(widgetId) + Vec2(tipsDx, tipsDy));
    overlay.closeByTap(step);
}

void GuideHelper::showIntroTalk(int x, int y, const std::string& textKey, const std::string& sound,
                                int tipsType) {
    GuideHelper* shower = findShower();
    if (!shower) return;
    GuideOverlay& overlay = *shower->m_overlay;
    const auto step = overlay.begin(sound, kTalkFade);
    overlay.addPiece(*step, GuideTips::create(textKey, tipsType).panel, Vec2(x, y));
    overlay.closeByTap(step);
}

void GuideHelper::showGuidePic(const std::string& picture, const std::string& sound) {
    GuideHelper* shower = findShower();
    if (!shower) return;
    GuideOverlay& overlay = *shower->m_overlay;
    const auto step = overlay.begin(sound, kTalkFade);
    Sprite* sprite = Sprite::create();
    sprite->setPicture(picture);
    sprite->setScale(0.05f);
    overlay.addPiece(*step, sprite, {phoneSize.width * 0.5f, phoneSize.height * 0.5f});
    sprite->runAction(actions::scaleTo(0.1f, 1));
    overlay.closeByTapAfter(kPictureLeastTime, step);
}

bool GuideHelper::isShowingGuide() const {
    return m_overlay && m_overlay->isShowing();
}

void GuideHelper::finishGuideStep() {
    for (GuideHelper* helper = this; helper; helper = helper->m_parentGuideHelper)
        if (const auto finish = helper->m_guideFinishCallback) finish();
}

GuideHelper* GuideHelper::findShower() {
    for (GuideHelper* helper = this; helper; helper = helper->m_parentGuideHelper)
        if (helper->m_overlay && helper->m_overlay->getHost()) {
            helper->adoptStrays();
            return helper;
        }
    return nullptr;
}

// What its opener hasn't attached belongs to the screen that it stands on.
void GuideHelper::adoptStrays() {
    for (GuideHelper* helper : std::vector(allHelpers())) {
        const auto* window = dynamic_cast<const Node*>(helper);
        const bool isStray = helper != this && !helper->m_parentGuideHelper && !helper->m_overlay;
        if (isStray && window && window->isRunning()) helper->attachToGuideParent(this);
    }
}

std::vector<const GuideHelper*> GuideHelper::listAttached() const {
    std::vector<const GuideHelper*> attached{this};
    for (const GuideHelper* helper : allHelpers())
        for (const GuideHelper* outer = helper->m_parentGuideHelper; outer;
             outer = outer->m_parentGuideHelper)
            if (outer == this) attached.push_back(helper);
    return attached;
}

}  // namespace Orvanta
