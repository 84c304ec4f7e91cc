#pragma once

#include <string>

namespace engine {

class Label;

// Gives a widget's text a font file, or the system font when there is no such file.
void setWidgetFont(Label& label, const std::string& font, float size);

}  // namespace engine
