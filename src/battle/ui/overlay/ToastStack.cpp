/*
 * Takes toasts from a waiting list and puts them one at a time on the running scene, where they
 * rise, fade and remove themselves. updateTipsItem paces this with m_toastDelay, and show gives
 * every toast still on screen its new row. The list of shown toasts may hold some that are already
 * gone until the next call of queue sweeps them out.
 */
#include "battle/ui/overlay/ToastStack.h"

#include "battle/ui/overlay/OverlapHint.h"
#include "core/audio/AudioManager.h"
#include "core/layout/ScreenHelpers.h"
#include "engine/actions/Actions.h"
#include "engine/director/Director.h"
#include "engine/scene/Scene.h"

namespace Orvanta {
namespace {

constexpr float kZOrder = 1600;
constexpr float kPause = 0.305f;
// 62 units: a toast's height of 57 and a gap of 5.
constexpr float kRowDistance = OverlapHint::kToastHeight + 5;
constexpr int kRiseTag = 998;
constexpr int kFadeTag = 996;

Vec2 birthplace() {
    return {phoneSize.width / 2, phoneSize.height / 2 + 1};
}

// The target is worked out from the birthplace and not from where the toast is, so a rise cut
// short still ends on its row. Only the rise is stopped; the fade has its own tag and runs on.
void riseToRow(Node& toast, std::size_t row) {
    const Vec2 place(toast.getPositionX(), birthplace().y + kRowDistance * static_cast<float>(row));
    toast.stopActionByTag(kRiseTag);
    toast.runAction(actions::moveTo(0.3f, place))->setTag(kRiseTag);
}

}  // namespace

void ToastStack::queue(Node* toast) {
    _removeDoneItems();
    if (toast) m_pendingToasts.pushBack(toast);
}

void ToastStack::_removeDoneItems() {
    const Scene* scene = Director::instance().runningScene();
    // Goes backwards so that erasing an entry doesn't shift those still to be looked at.
    for (std::size_t i = m_shownToasts.size(); i-- > 0;) {
        const Node* toast = m_shownToasts.at(i);
        if (!toast->isRunning() || toast->getScene() != scene) m_shownToasts.erase(i);
    }
}

void ToastStack::updateTipsItem(float dt) {
    if (m_pendingToasts.empty()) return;
    m_toastDelay -= dt;
    Scene* scene = Director::instance().runningScene();
    // Without a running scene the toast keeps its place in the list while the delay goes on
    // counting down.
    if (m_toastDelay > 0 || !scene) return;
    show(*m_pendingToasts.takeLast(), *scene);
    // The pause is set while others wait. After the last one the delay stays at or below zero, so
    // the next toast to be queued shows at the next update.
    if (!m_pendingToasts.empty()) m_toastDelay = kPause;
    AudioManager::getInstance()->playSoundEffectOnce("ui_tips_item", true);
}

void ToastStack::show(Node& toast, Node& scene) {
    toast.setPosition(birthplace());
    toast.runAction(actions::sequence({actions::delay(0.9f), actions::fadeOut(0.3f), actions::removeSelf()}))
        ->setTag(kFadeTag);
    scene.addChild(&toast);
    toast.setAllGlobalZOrder(kZOrder);
    m_shownToasts.pushBack(&toast);
    for (std::size_t i = 0; i < m_shownToasts.size(); ++i) {
        Node& shown = *m_shownToasts.at(i);
        // Rows count from the newest: of three toasts the one just added goes to row 1 and the
        // oldest to row 3. Those that have removed themselves have no parent any more and are
        // passed over.
        if (shown.getParent()) riseToRow(shown, m_shownToasts.size() - i);
    }
}

}  // namespace Orvanta
