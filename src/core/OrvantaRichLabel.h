#pragma once

#include <string>

#include "engine/scene/Node.h"

namespace Orvanta {

// Text with colours, pictures and links, written with bracket markup.
class OrvantaRichLabel : public Node {
public:
    static OrvantaRichLabel* create(const std::string& text, const std::string& font, float fontSize,
                                    float maxWidth);

    virtual void setDefaultFontColor(const Color3B& color);
    virtual void setDefaultOutLineColor(const Color4B& color);
    virtual void setDefaultOutLineSize(int size);
};

}  // namespace Orvanta
