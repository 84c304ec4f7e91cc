// Small things that all of the battle's screens are made of.
#pragma once

#include "battle/world/render/BattleArmatures.h"

#include "core/layout/NodeHelpers.h"

namespace engine {
class Label;
class Sprite;
class Touch;
}  // namespace engine

namespace Orvanta {

class OrvantaRichLabel;

// Of controls, tips and windows: above the world.
inline constexpr float kBattleUiZOrder = 1000;

// Centred, with a black outline. A width of 0 breaks no line.
Label* createOutlinedLabel(const std::string& text, float fontSize, int outline = 2);
OrvantaRichLabel* createOutlinedRichLabel(const std::string& text, float fontSize, float width);
// In the battle's big digits.
Label* createNumberLabel(const std::string& text, float scale, const Vec2& anchor);
// Empty, not null, when the picture is missing.
Sprite* createSprite(const std::string& file);
// Scaled to fit a square.
Sprite* createIcon(const std::string& file, float side);

// In the place of the bone's first display. False when there is no such bone.
bool showOnBone(Armature& armature, const std::string& bone, Node* display);
// Plays one movement to its end, and the next from then on.
void playThen(Armature& armature, const std::string& first, const std::string& next);

void showFadingIn(Node& node, float seconds);
// Fades out and in for ever, each in this time.
void pulse(Node& node, float seconds);

bool isTouchOn(const Node& node, const Touch* touch);
// Hears every touch that begins anywhere and that nothing in front of the node takes. It takes none itself.
void hearTouches(Node& node, std::function<void()> began);

// In its third mode the play-test driver taps a screen that waits for a touch.
void letDriverTap();
// The screen has had its touch.
void stopDriverTap();

}  // namespace Orvanta
