#pragma once

#include <string>
#include <vector>

#include "journeys/support/Target.h"

// What a player can find and read in the running scene. Hidden nodes, and all in them, are not there.
namespace Orvanta::Screen {

// In drawing order, also those that are scrolled out of sight.
std::vector<Node*> findIn(Node& root, const Target& target);
std::vector<Node*> findAll(const Target& target);
// Of several, one that is in sight, and then the first in the window in front. Null when there is none.
Node* find(const Target& target);

// Where a finger goes to touch it.
Vec2 middleOf(Node& node);
// On the screen, and not cut off by a list or panel.
bool isInSight(Node& node);
bool liesIn(const Node* node, const Node* outer);

template <class Outer>
Outer* findAround(Node* node) {
    for (; node; node = node->getParent())
        if (auto* outer = dynamic_cast<Outer*>(node)) return outer;
    return nullptr;
}

// Without markup; empty for what is no label.
std::string ownText(const Node& node);
// More than one only while the game speaks Chinese.
std::vector<std::string> readingsOf(const Node& node);
// The texts in it that are in sight.
std::vector<std::string> readAll(Node& root);
// The names of what can be tapped in it now.
std::vector<std::string> listButtons(Node& root);
// Its class and the names on the way to it.
std::string describe(const Node& node);

}  // namespace Orvanta::Screen
