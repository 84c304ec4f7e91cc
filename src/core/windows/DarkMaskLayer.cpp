/*
 * Stretches one picture over the whole window and dims by the opacity of that sprite, with a tag
 * on each running action so that neither a fade nor an exit is started twice.
 */
#include "core/windows/DarkMaskLayer.h"

#include "engine/actions/Actions.h"
#include "engine/director/Director.h"
#include "engine/render/Sprite.h"

namespace Orvanta {
namespace {

constexpr int kFadeTag = 4;
constexpr int kLeaveTag = 5;

}  // namespace

bool DarkMaskLayer::init() {
    if (!Layer::init()) return false;
    const Size window = Director::instance().getWinSize();
    m_mask = Sprite::create();
    if (m_mask->setPicture("UI/darkMask.png")) {
        const Size picture = m_mask->getContentSize();
        // A picture of 64 by 64 in a window of 1280 by 640 gets the scales 20 and 10.
        m_mask->setScale(window.width / picture.width, window.height / picture.height);
    }
    m_mask->setOpacity(100);
    m_mask->setAnchorPoint(Vec2(0, 0));
    addChild(m_mask);
    return true;
}

void DarkMaskLayer::setLayerOpacity(int opacity) {
    m_mask->setOpacity(opacity);
}

void DarkMaskLayer::setLayerOpacityWithAction(float seconds, int from, int to) {
    // A running fade keeps its target: a second call changes neither the opacity nor the end
    // value.
    if (m_mask->getActionByTag(kFadeTag)) return;
    m_mask->setOpacity(from);
    m_mask->runAction(actions::fadeTo(seconds, to))->setTag(kFadeTag);
}

bool DarkMaskLayer::removeWithAction(float seconds) {
    // The layer keeps its parent until the fade ends, so the tag has to tell a repeated call from
    // the first.
    if (!getParent() || m_mask->getActionByTag(kLeaveTag)) return false;
    if (seconds <= 0) {
        removeFromParent();
        return true;
    }
    const auto leave = [this] { removeFromParent(); };
    m_mask->runAction(actions::sequence({actions::fadeOut(seconds), actions::call(leave)}))
        ->setTag(kLeaveTag);
    return true;
}

}  // namespace Orvanta
