#pragma once

#include "engine/base/Color.h"

namespace engine {

class Node;
class Renderer;

// Fills the node's content rectangle with one colour.
void drawPlainPanel(Renderer& renderer, const Node& node, const Color4B& color);

}  // namespace engine
