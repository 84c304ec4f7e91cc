#pragma once

#include <string>

#include "core/windows/ModuleUI.h"

namespace engine {
class ScrollView;
}  // namespace engine

namespace Orvanta {

class OrvantaRichLabel;

// Base of the windows that show one long text, with markup, in a scroll view.
class LongTextWindow : public ModuleUI {
public:
    // A short one doesn't scroll.
    virtual void loadText(const std::string& text);

protected:
    template <class Window>
    static Window* show(const std::string& text) {
        Window* window = Window::create();
        if (window) window->loadText(text);
        addModuleUI(window);
        return window;
    }

    bool initWithText(const std::string& layoutFile, const std::string& closeButton);
    // Answers its height.
    float setText(const std::string& text);
    void setScrollHeight(float height);

    ScrollView* m_scrollView = nullptr;

private:
    OrvantaRichLabel* m_label = nullptr;
};

}  // namespace Orvanta
