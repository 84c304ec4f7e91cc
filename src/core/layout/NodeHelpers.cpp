/*
 * Small helpers for nodes: they create labels, sprites and armatures, and set opacity, draw order,
 * scale or shader program. Those for opacity and program call themselves for each part of a tree,
 * so one call on the top node is enough. An armature's bones hold their pictures as displays,
 * which get their own loop.
 */
#include "core/layout/NodeHelpers.h"

#include "config/LocaleManager.h"
#include "core/labels/TTFLabelHelper.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "engine/armature/ArmatureDataManager.h"
#include "engine/armature/Bone.h"
#include "engine/render/GLProgramCache.h"
#include "engine/render/NinePatchSprite.h"
#include "engine/render/ProgressTimer.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Button.h"

namespace Orvanta {
namespace {

template <class Picture>
void setProgram(Node* node, GLProgramState* state) {
    if (auto* picture = dynamic_cast<Picture*>(node)) picture->setGLProgramState(state);
}

// Also the pictures that the figure does not show now.
void setProgramOfDisplays(const Armature& armature, GLProgramState* state) {
    for (const auto& bone : armature.getBones()) {
        for (int i = 0; i < bone->getDisplayCount(); ++i) {
            // Goes back into the tree walk, since a display can hold parts of its own. A bone may
            // have an empty place among its displays.
            if (Node* display = bone->getDisplay(i)) setAllGlProgramState(display, state);
        }
    }
}

}  // namespace

Label* createLabelAtChild(Node* parent, const std::string& childName, int fontSize, int maxLineWidth) {
    const Node* child = parent->getChildByName(childName);
    if (!child) return nullptr;
    Label* label =
        TTFLabelHelper::create(childName, static_cast<float>(fontSize), TextAlign::center, maxLineWidth);
    // Both have the same parent, so the position can be copied as it is. The child's scale and
    // rotation are not taken over.
    label->setPosition(child->getPosition());
    parent->addChild(label);
    return label;
}

Armature* loadArmature(const std::string& file, const std::string& name) {
    ArmatureDataManager::instance().addFile(file);
    return Armature::create(name);
}

Sprite* createSprite(const std::string& file) {
    Sprite* sprite = Sprite::create(file);
    // Callers such as `createIcon` use the result without a check.
    return sprite ? sprite : Sprite::create();
}

Sprite* createIcon(const std::string& file, float side) {
    Sprite* icon = createSprite(file);
    const Size size = icon->getContentSize();
    // A picture of 128 by 64 with side 32 gets 32 / 128 = 0.25 and so becomes 32 by 16. The 1
    // keeps an empty sprite from dividing by zero.
    icon->setScale(side / std::max({size.width, size.height, 1.0f}));
    return icon;
}

Button* getButtonFromNodeChild(Node* node, const std::string& childName) {
    return node->getChild<Button>(childName);
}

void setAllNodeGlobalZOrder(Node* node, float order) {
    node->setAllGlobalZOrder(order);
}

void updateArmatureGlobalZOrder(Armature* armature, float order) {
    if (!armature) return;
    for (const auto& bone : armature->getBones()) bone->setGlobalZOrder(order);
}

void setAllCOE(Node* node) {
    node->setCascadeOpacityEnabled(true);
    node->visitInDrawingOrder([](Node& part) { setAllCOE(&part); }, [] {});
}

void showFadingIn(Node& node, float seconds) {
    // Must come before the fade, or the children would stay opaque while only the node itself
    // fades. The opacity starts at 0 so that the node is not seen in full before the action
    // begins.
    setAllCOE(&node);
    node.setVisible(true);
    node.setOpacity(0);
    node.runAction(actions::fadeIn(seconds));
}

void pulse(Node& node, float seconds) {
    node.runAction(
        actions::repeatForever(actions::sequence({actions::fadeOut(seconds), actions::fadeIn(seconds)})));
}

void setAllGlProgramState(Node* node, GLProgramState* state) {
    setProgram<Sprite>(node, state);
    setProgram<NinePatchSprite>(node, state);
    setProgram<ProgressTimer>(node, state);
    if (const auto* armature = dynamic_cast<Armature*>(node)) setProgramOfDisplays(*armature, state);
    node->visitInDrawingOrder([state](Node& part) { setAllGlProgramState(&part, state); }, [] {});
}

Scene* sceneOf(Node* layer) {
    if (!layer) return nullptr;
    Scene* scene = Scene::create();
    scene->addChild(layer);
    return scene;
}

void scaleToFit(Node* node, const Size& size, const Size& area) {
    // A picture of 200 by 100 in an area of 100 by 100 gets the smaller of 0.5 and 1. One without
    // a size keeps its scale.
    if (size.width > 0 && size.height > 0)
        node->setScale(std::min(area.width / size.width, area.height / size.height));
}

void setNodeGray(Node* node, bool gray) {
    // Turning gray off sets the normal program, whatever program the pictures had before.
    const char* program = gray ? kGrayProgram : GLProgramCache::kNormal;
    setAllGlProgramState(node, GLProgramState::getOrCreate(program));
}

Label* createHintLabel(Node* parent, const std::string& childName, const std::string& key) {
    constexpr int kFontSize = 24;
    Label* label = createLabelAtChild(parent, childName, kFontSize, 0);
    if (!label) return nullptr;
    // The right end of the text stays on the child's position, and a longer text grows to the
    // left.
    label->setAnchorPoint({1, 0.5f});
    label->setHorizontalAlignment(TextAlign::end);
    label->setTextColor({255, 255, 255});
    label->enableOutline({0, 0, 0}, 2);
    // Replaces the child's name, which the label has shown as its text since it was created.
    label->setString(localized(key));
    return label;
}

}  // namespace Orvanta
