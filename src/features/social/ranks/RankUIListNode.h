#pragma once

#include <string>

#include "engine/ui/Widget.h"

namespace engine {
class Sprite;
}

namespace Orvanta {

// A row of a ranking in the older design. No ranking of the game has it.
class RankUIListNode : public Widget {
public:
    using Text = const std::string&;

    static RankUIListNode* create(int rank, Text iconPath, Text name, Text text);
    bool init() override;
    void setContent(int rank, Text iconPath, Text name, Text text);

private:
    Node* m_root = nullptr;
    Sprite* m_background = nullptr;
    Sprite* m_iconFrame = nullptr;
};

}  // namespace Orvanta
