#pragma once

#include <string>

#include "core/layout/OVUIProtocol.h"
#include "core/layout/loadWidget.h"
#include "core/widgets/CoinIcon.h"
#include "engine/ui/Widget.h"

namespace engine {
class Button;
class Label;
class ParticleSystem;
}  // namespace engine

namespace Orvanta {

class PriceTag;

// The button of nearly every window: a picture with a text over it, and a price if it has one.
class ButtonWithLabel : public Node, public OVUIProtocol {
public:
    // The numbers are data. Gray is for what can't be done now, gold for what can.
    enum class ColorType : int {
        blue = 0,
        gray = 1,
        gold = 2,
        green = 3,
        red = 4,
        teal = 5,
        purple = 6,
        orange = 7,
        banner = 8,
        vip = 9,
    };

    static ButtonWithLabel* create() { return createObject<ButtonWithLabel>(); }
    static ButtonWithLabel* createFromCSB(const std::string& file) {
        return loadWidget<ButtonWithLabel>(file);
    }
    // One of these two finishes a button that stands in a window's layout.
    void initAfterCSBLoaded() override;
    void initAfterCSBLoadedByFontSize(float fontSize);

    // One listener; it hears every touch of the button.
    void addTouchEventListener(Widget::TouchHandler listener) { m_touchCallback = std::move(listener); }
    void setTouchEnabled(bool enabled);
    // Gold and to be tapped, or gray and not.
    void setAvailable(bool isAvailable);

    // Takes a price away.
    void setBtnLabelString(const std::string& text);
    // The first blue keeps the picture of the layout.
    void setColorType(ColorType type);
    void setShowyEffectVisible(bool visible);
    void showGoldArm(bool visible);

    // The text above its price. With a new price the old one is struck out.
    void setImageAndCast(const std::string& text, const std::string& iconFile, const std::string& cast,
                         const std::string& newCast = "");
    void setImageAndCast(const std::string& text, CoinType coin, const std::string& cast,
                         const std::string& newCast = "");
    void setCastStr(const std::string& text);

    // Null until the button is finished, and the price's label without one.
    Button* getButton() const { return m_button; }
    Label* getLabel() const { return m_label; }
    Label* getCastLabel() const;

private:
    void bindButton();
    void createLabel(float fontSize);
    // Shrinks a wider text to the width, and to this scale.
    void showText(const std::string& text, float y, float maxScale);
    void removePrice();

    Button* m_button = nullptr;
    Label* m_label = nullptr;
    ParticleSystem* m_showyEffect = nullptr;
    PriceTag* m_price = nullptr;  // null without one
    Widget::TouchHandler m_touchCallback;
    ColorType m_colorType = ColorType::blue;
};

}  // namespace Orvanta
