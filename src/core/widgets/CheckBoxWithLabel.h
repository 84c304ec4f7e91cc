#pragma once

#include <string>

#include "core/layout/OVUIProtocol.h"

namespace engine {
class Sprite;
}

namespace Orvanta {

class OrvantaRichLabel;

// A tick with a text beside it. Its owner hears the taps and sets the tick.
class CheckBoxWithLabel : public Node, public OVUIProtocol {
public:
    static CheckBoxWithLabel* create() { return createObject<CheckBoxWithLabel>(); }
    void initAfterCSBLoaded() override;

    void setChecked(bool checked);
    bool isChecked() const;
    // A wider text is shrunk to the largest width.
    void setTextStr(const std::string& text);
    void setMaxTextWidth(float width) { m_maxTextWidth = width; }

private:
    Sprite* m_checkedSprite = nullptr;
    OrvantaRichLabel* m_textLabel = nullptr;
    float m_maxTextWidth = 200;
};

}  // namespace Orvanta
