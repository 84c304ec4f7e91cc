#include "features/characters/lists/PvpIconNode.h"

#include "core/layout/ChildBinder.h"
#include "core/layout/NodeHelpers.h"
#include "engine/render/Sprite.h"
#include "engine/ui/LoadingBar.h"

namespace Orvanta {

void PvpIconNode::initAfterCSBLoaded() {
    OVUIProtocol::initAfterCSBLoaded();
    bindChildren(
        this, {bind("IconNode", m_iconNode), bind("loadingBar", m_hpBar), bind("KilledIcon", m_killedIcon)});
}

void PvpIconNode::setIconSpr(const std::string& picture) {
    m_iconNode->removeAllChildren();
    if (Sprite* icon = Sprite::create(picture)) m_iconNode->addChild(icon);
}

void PvpIconNode::setHpPer(int percent) {
    m_hpBar->setPercent(static_cast<float>(percent));
}

void PvpIconNode::setIsDead(bool isDead) {
    if (!isDead || m_killedIcon->isVisible()) return;
    m_killedIcon->setVisible(true);
    setNodeGray(m_iconNode, true);
}

}  // namespace Orvanta
