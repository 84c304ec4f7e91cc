#include "battle/world/render/GameWorldRender.h"

#include "battle/world/model/scenery/EnvObject.h"
#include "core/base/FindRecord.h"
#include "engine/director/Director.h"
#include "engine/scene/ColorLayer.h"

namespace Orvanta {
namespace {

constexpr int kWhiteTag = -1;
constexpr float kWhiteZOrder = -2000;

constexpr std::pair<int, float> kLayerRatios[]{
    {kBackdropLayer, 0}, {kFarLayer, 0.1f}, {kMiddleLayer, 0.3f}, {kRoadLayer, 1}, {kFrontLayer, 1.3f}};

}  // namespace

bool GameWorldRender::init() {
    ColorLayer* white = ColorLayer::create(Color4B(), Director::instance().getWinSize() * 2);
    white->setAnchorPoint({0, 0});
    white->setTag(kWhiteTag);
    white->setGlobalZOrder(kWhiteZOrder);
    addChild(white, kWhiteTag, Vec2(), Vec2());
    for (const auto& [order, ratio] : kLayerRatios) {
        addLayer(order, Vec2(ratio, ratio));
        addLayer(order + 1, Vec2(0, 1));
        addLayer(order + 2, Vec2(0, 1));
    }
    return true;
}

Node* GameWorldRender::getLayer(int order) const {
    const RefPtr<Node>* layer = findRecord(m_layers, order);
    return layer ? layer->get() : nullptr;
}

void GameWorldRender::addLayer(int order, const Vec2& ratio) {
    if (Node* former = getLayer(order)) former->removeFromParent();
    Layer* layer = Layer::create();
    layer->setTag(order);
    addChild(layer, order, ratio, Vec2());
    m_layers[order] = layer;
}

void GameWorldRender::changeSpeed(int order, const Vec2& ratio) {
    Node* layer = getLayer(order);
    if (!layer) return;
    setOffset(layer, layer->getPosition());
    setRatio(layer, ratio);
}

void GameWorldRender::changeLayerOffset(int order, const Vec2& offset) {
    setOffset(getLayer(order), offset);
}

Vec2 GameWorldRender::getLayerOffset(int order) const {
    return getOffset(getLayer(order));
}

Vec2 GameWorldRender::getLayerRatio(int order) const {
    Node* layer = getLayer(order);
    return layer ? getRatio(layer) : Vec2(1, 1);
}

float GameWorldRender::getLength(int order) const {
    const float* length = findRecord(m_lengths, order);
    return length ? *length : 0;
}

void GameWorldRender::scaleLayerByTag(int, float scale) {
    getLayer(kBackdropLayer)->setScale(scale);
}

void GameWorldRender::addEnv(EnvObject* env) {
    const int order = env->getSceneLayerLocalZOrder();
    if (env->getSceneMoveSpeedX() <= 0) return addToLayer(order, env);
    env->setAllGlobalZOrder(order == kFarLayer ? -850 : order == kMiddleLayer ? -750 : 0);
    addChild(env, env->getLocalZOrder(), Vec2(env->getSceneMoveSpeedX(), env->getSceneMoveSpeedY()),
             env->getPosition());
}

void GameWorldRender::addToLayer(int order, Node* node) {
    if (Node* layer = getLayer(order)) layer->addChild(node);
}

void GameWorldRender::addToLayerByZOrder(int order, Node* node, float localZOrder) {
    if (Node* layer = getLayer(order)) layer->addChild(node, static_cast<int>(localZOrder));
}

Vec2 GameWorldRender::convertWorldPosToParentPos(const Vec2& position) const {
    return getParent() ? getParent()->convertToNodeSpace(position) : position;
}

Vec2 GameWorldRender::convertNodePosToParentPos(const Vec2& position) const {
    return getNodeToParentTransform().apply(position);
}

Vec2 GameWorldRender::convertWorldPosToLayer(int order, const Vec2& position) const {
    const Node* layer = getLayer(order);
    return layer ? layer->convertToNodeSpace(position) : position;
}

Vec2 GameWorldRender::convertLayerPosToPos(int order, const Vec2& position) const {
    const Node* layer = getLayer(order);
    return layer ? layer->getNodeToParentTransform().apply(position) : position;
}

Vec2 GameWorldRender::convertLayerPosToWorld(int order, const Vec2& position) const {
    const Node* layer = getLayer(order);
    return layer ? layer->convertToWorldSpace(position) : position;
}

}  // namespace Orvanta
