#pragma once

#include <string>

#include "engine/scene/Node.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace Orvanta {

// A picture that turns, with a line of text below it.
class WaitSpinner : public Node {
public:
    static WaitSpinner* create() { return createObject<WaitSpinner>(); }

    bool init() override;
    void show(const std::string& text);

private:
    Sprite* m_picture = nullptr;
    Label* m_text = nullptr;
};

}  // namespace Orvanta
