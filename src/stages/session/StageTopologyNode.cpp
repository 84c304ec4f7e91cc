#include "stages/session/StageTopologyNode.h"

#include "battle/world/files/StageInfo.h"
#include "core/layout/NodeHelpers.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"

namespace Orvanta {

namespace {

constexpr float kIconSize = 50;

}  // namespace

bool StageTopologyNode::init(const TopologyNodeParam& param) {
    m_mapId = param.id;
    setPosition(param.posX, param.posY);
    addPicture("UI_PauseLayer_MapPoint.png", param);
    m_chooseBox = addPicture("UI_PauseLayer_ChossingBox.png", param);
    m_icons = {addPicture("UI_PauseLayer_Boss1.png", param), addPicture("UI_PauseLayerHideObj.png", param),
               addPicture("UI_PauseLayer_BoxIcon.png", param)};
    for (Sprite* icon : m_icons) {
        scaleToFit(icon, icon->getContentSize(), Size(param.scaleX, param.scaleY) * kIconSize);
        icon->setVisible(false);
    }
    return true;
}

void StageTopologyNode::setChoose(bool isChosen) {
    using namespace actions;
    m_chooseBox->setVisible(isChosen);
    if (!isChosen) return;
    m_chooseBox->stopAllActions();
    m_chooseBox->runAction(repeatForever(sequence({tintTo(0.5f, {0, 0, 0}), tintTo(0.5f, {255, 0, 0})})));
}

void StageTopologyNode::setTopologyHintType(TopologyHintType type) {
    const auto shown = static_cast<std::size_t>(type);
    if (shown >= m_icons.size() || (m_hint && *m_hint < type)) return;
    m_hint = type;
    for (std::size_t i = 0; i < m_icons.size(); ++i) m_icons[i]->setVisible(i == shown);
}

Sprite* StageTopologyNode::addPicture(const std::string& name, const TopologyNodeParam& param) {
    Sprite* picture = Sprite::create();
    picture->setPicture("UI/PauseLayerRes/" + name);
    picture->setRotation(param.rotate);
    picture->setScale(param.scaleX, param.scaleY);
    addChild(picture);
    return picture;
}

}  // namespace Orvanta
