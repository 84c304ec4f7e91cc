#include "engine/ui/WidgetFont.h"

#include "engine/text/Label.h"

namespace engine {

void setWidgetFont(Label& label, const std::string& font, float size) {
    label.setSystemFontSize(size);
    if (font.empty()) return;
    FontConfig config = label.getFontConfig();
    config.file = font;
    config.size = size;
    label.setFontConfig(config);
}

}  // namespace engine
