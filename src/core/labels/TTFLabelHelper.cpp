/*
 * Creates labels in one font and fits them to a width or into a layout. Fitting sets the text,
 * breaks it into two lines if it would become too small, and scales it down if it is still too
 * wide. The conversion gives a new label the placement and colour of a layout node, but not its
 * text, which the caller has to set.
 */
#include "core/labels/TTFLabelHelper.h"

#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/breakUnreadable.h"
#include "engine/ui/TextWidget.h"

namespace Orvanta {
namespace {

// The scale that an earlier text got is taken back first, so that a shorter text is large again.
template <class AnyLabel>
void shrinkString(AnyLabel& label, const std::string& text, float width) {
    const auto isWider = [&] { return label.getContentSize().width > width; };
    const auto fittingScale = [&] { return width / label.getContentSize().width; };
    // A scale equal to the fitting one is taken for the result of an earlier shrink; any other is
    // kept as the caller's. This must be measured on the old text: 200 wide in 100 had 0.5, and
    // goes back to 1 for a new text 80 wide.
    if (isWider() && label.getScale() == fittingScale()) label.setScale(1);
    label.setString(text);
    // A text 400 wide and 24 high in a width of 200 would be 12 high, less than 15, so it is
    // broken. The width is then measured again.
    breakUnreadable(label, text, fittingScale());
    if (isWider()) label.setScale(fittingScale());
}

}  // namespace

const std::string& TTFLabelHelper::getFontname() {
    static const std::string name = "fonts/wqy-microhei.ttc";
    return name;
}

Label* TTFLabelHelper::create(const std::string& text, float fontSize, TextAlign align, int maxLineWidth,
                              const std::string&) {
    Label* label = Label::createWithTTF(text, getFontname(), fontSize, Size(), align, TextAlign::center);
    // Without a TTF label the system font stands in, under the same name and size.
    if (!label)
        label = Label::createWithSystemFont(text, getFontname(), fontSize, Size(), align, TextAlign::center);
    label->setMaxLineWidth(static_cast<float>(maxLineWidth));
    return label;
}

OrvantaRichLabel* TTFLabelHelper::createRichLabel(const std::string& text, float fontSize, float maxWidth) {
    return OrvantaRichLabel::create(text, getFontname(), fontSize, maxWidth);
}

void TTFLabelHelper::setShrinkString(Label* label, const std::string& text, float width) {
    shrinkString(*label, text, width);
}

void TTFLabelHelper::setShrinkString(OrvantaRichLabel* label, const std::string& text, float width) {
    shrinkString(*label, text, width);
}

Label* TTFLabelHelper::convertTextToLabelInCSB(Node* node, int maxLineWidth) {
    if (!node) return nullptr;
    if (auto* label = dynamic_cast<Label*>(node)) return label;
    Label* label = create("", 30, TextAlign::end, maxLineWidth);
    label->setPosition(node->getPosition());
    label->setAnchorPoint(node->getAnchorPoint());
    label->setColor(node->getColor());
    if (const auto* text = dynamic_cast<TextWidget*>(node)) label->setTextColor(text->getTextColor());
    label->setScale(node->getScaleX(), node->getScaleY());
    label->setRotation(node->getRotation());
    label->setVisible(node->isVisible());
    label->setName(node->getName());
    if (Node* parent = node->getParent()) parent->addChild(label);
    // Last, because the node may be freed here, and its properties and parent are read above.
    node->removeFromParent();
    return label;
}

void TTFLabelHelper::setFontSizeOfLabel(Label* label, int size) {
    if (!label) return;
    // No font file means that the size has its own setter; otherwise the font's configuration is
    // copied and only its size changed.
    if (label->getFontConfig().file.empty()) return label->setSystemFontSize(static_cast<float>(size));
    FontConfig font = label->getFontConfig();
    font.size = static_cast<float>(size);
    label->setFontConfig(font);
}

}  // namespace Orvanta
