#pragma once

#include <functional>

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"

namespace Orvanta {

class ButtonWithLabel;
class EquipData;

// Presents the piece that the forge has made.
class ForgeResultLayer : public ModuleUI, public GuideHelper {
public:
    static ForgeResultLayer* create() { return createObject<ForgeResultLayer>(); }
    bool init() override;
    void registerNeedToGuideNode() override;

    void showPiece(const EquipData& piece);
    void showGain(const std::string& characterTitle, int power);
    // Adds the button that puts the piece on.
    void setOneKeyEquipMode(std::function<void()> wear);

    // After the return button has closed the window.
    std::function<void()> m_onReturn;

private:
    void onReturnClicked();
    // False when it is not on top.
    bool closeThen(const std::function<void()>& action);

    Node* m_resultNode = nullptr;
    ButtonWithLabel* m_returnButton = nullptr;
    ButtonWithLabel* m_shareButton = nullptr;
    ButtonWithLabel* m_wearButton = nullptr;
    std::function<void()> m_oneKeyEquipCallback;
};

}  // namespace Orvanta
