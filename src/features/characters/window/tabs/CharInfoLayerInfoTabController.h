#pragma once

#include "features/characters/window/tabs/CharInfoLayerTabController.h"

namespace Orvanta {

class CharDetailInfoNode;

// The detail sheet, with the buttons that try the character out and dress it in the best.
class CharInfoLayerInfoTabController : public CharInfoLayerTabController {
public:
    using CharInfoLayerTabController::CharInfoLayerTabController;

    void onStartup() override;
    void onAdvanceLv() override { refresh(); }
    void onReShow() override { refresh(); }
    void onNumbersChanged() override { refresh(); }

private:
    void show(const CharacterData& character) override;

    CharDetailInfoNode* m_details = nullptr;
};

}  // namespace Orvanta
