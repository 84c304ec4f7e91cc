#pragma once

#include "features/characters/window/tabs/CharInfoLayerTabController.h"

namespace Orvanta {

// The character's skills, as a new list each time.
class CharInfoLayerSkillTabController : public CharInfoLayerTabController {
public:
    using CharInfoLayerTabController::CharInfoLayerTabController;

    void onStartup() override;

private:
    void show(const CharacterData& character) override;

    Node* m_place = nullptr;
};

}  // namespace Orvanta
