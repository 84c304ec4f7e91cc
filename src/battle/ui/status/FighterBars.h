// The pieces of a fighter's display, of the player's as of an opponent's.
#pragma once

namespace engine {
class Label;
}

namespace Orvanta {

class HeadIconWithAnimation;
class ProgressActionStrip;

inline constexpr char kHeadUsage[] = "fightUI";

// Of the pictures "UI/FightUI/NAME.png" and its back.
ProgressActionStrip* addBar(Node& place, const std::string& backName, const std::string& frontName);
ProgressActionStrip* addHpBar(Node& place);
ProgressActionStrip* addSpBar(Node& place);
// An empty bar is empty at once.
void moveBar(ProgressActionStrip& bar, float percent);
// Rounded up: who lives has at least 1 %.
void showPercent(Label& label, float percent);

// Puts the head, or none, where the placeholder stands, and takes the former one away.
void replaceHead(Node& placeholder, HeadIconWithAnimation* head);

}  // namespace Orvanta
