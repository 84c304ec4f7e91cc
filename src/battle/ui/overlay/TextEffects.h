#pragma once

namespace engine {
class Label;
}

namespace Orvanta {

// The label swells, takes its new number and shrinks back; the first after half a second.
void playBombGrowTextEffect(const std::string& prefix, Label* label, int from, int to, float duration);
void playBombGrowTextNoWaitEffect(const std::string& prefix, Label* label, int from, int to, float duration);
void playBombGrowTextNoWaitEffect(const std::string& prefix, Label* label, int value, float duration);

// The node rises, fades and is gone.
void playRiseFadeoutEffect(Node* label);
void playRiseArrowFadeoutEffect(Node* node);
// A number, or an arrow, does so behind the text.
void playRiseFadeoutAfterTextEffect(Label* label, const std::string& prefix, int value);
void playRiseUpArrowAfterTextEffect(Node* node);

// Both factors count from the node's present scale.
void playScaleOutInEffect(Node* node, float firstTime, float firstFactor, float secondTime,
                          float secondFactor);

}  // namespace Orvanta
