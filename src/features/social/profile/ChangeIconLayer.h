/*
 * A window whose choice stays local until confirm() gets the server's consent.
 */
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/windows/ModuleUI.h"

namespace engine {
class ListView;
}

namespace Orvanta {

class ItemBoxWithText;

// Lets the player choose a head icon.
class ChangeIconLayer : public ModuleUI {
public:
    static ChangeIconLayer* create() { return createObject<ChangeIconLayer>(); }
    bool init() override;

    // Runs after the new index is in the record; may stay empty.
    std::function<void()> m_onIconChanged;

private:
    void _initList(ListView& list);
    ItemBoxWithText* createIconBox(const std::string& file, int index);
    void select(int index);
    void confirm();

    // A box's position here equals its tag and its icon's config index.
    std::vector<ItemBoxWithText*> m_iconBoxes;
    int m_selectedIconIdx = 0;
};

}  // namespace Orvanta
