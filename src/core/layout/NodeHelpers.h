#pragma once

#include <string>

#include "engine/text/Label.h"

namespace engine {
class Armature;
class Button;
class GLProgramState;
class Sprite;
}  // namespace engine

namespace Orvanta {

// The look of what is locked.
inline constexpr char kGrayProgram[] = "ov_ui_gray";

// A centred label where the named child stands, as its sibling. It shows the name until it gets its text.
Label* createLabelAtChild(Node* parent, const std::string& childName, int fontSize, int maxLineWidth);
// The caption left of a field: it ends at the child.
Label* createHintLabel(Node* parent, const std::string& childName, const std::string& key);
// From a file that stays loaded; null when either is missing.
Armature* loadArmature(const std::string& file, const std::string& name);
// Empty, not null, when the picture is missing.
Sprite* createSprite(const std::string& file);
// Scaled to fit a square.
Sprite* createIcon(const std::string& file, float side);
// Null when absent or no button.
Button* getButtonFromNodeChild(Node* node, const std::string& childName);

void setAllNodeGlobalZOrder(Node* node, float order);
void updateArmatureGlobalZOrder(Armature* armature, float order);

// From now on fading the node fades all it holds.
void setAllCOE(Node* node);
void showFadingIn(Node& node, float seconds);
// Fades out and in for ever, each in this time.
void pulse(Node& node, float seconds);
// The whole tree; labels keep their own look.
void setAllGlProgramState(Node* node, GLProgramState* state);
// A scene that holds nothing but this layer; null without one.
Scene* sceneOf(Node* layer);

// The largest even scale at which a picture of this size stays within the area.
void scaleToFit(Node* node, const Size& size, const Size& area);

// For what is locked.
void setNodeGray(Node* node, bool gray);

}  // namespace Orvanta
