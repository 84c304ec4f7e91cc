#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

class ButtonWithLabel;
class OrvantaRichLabel;

// Tells players under the play-time limit how long they have played. Nothing else can be touched meanwhile.
class AntiAddictionUI : public ModuleUI {
public:
    static AntiAddictionUI* create() { return createObject<AntiAddictionUI>(); }
    bool init() override;

    // May have markup.
    void setLabelString(const std::string& text);
    void setBtnString(const std::string& text);

    // After the button has closed the window.
    std::function<void()> m_completeFunc;

private:
    void close();

    ButtonWithLabel* m_button = nullptr;
    OrvantaRichLabel* m_label = nullptr;
};

// Shows the notice that is due, once for each time that the record asks for a check.
void checkAntiAddiction();

}  // namespace Orvanta
