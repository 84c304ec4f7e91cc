#pragma once

#include <functional>
#include <string>

#include "engine/scene/Node.h"
#include "engine/text/TextAlign.h"

namespace Orvanta {

// Text with colours, pictures, figures and links, written with markup: "[fontColor=255#0#0]red[]plain". A
// text without an opening tag is shown as it stands. The setters act at the next `refresh`.
class OrvantaRichLabel : public Node {
public:
    static OrvantaRichLabel* create(const std::string& text, const std::string& fontName, float fontSize,
                                    float maxWidth);
    bool init() override;
    virtual bool init(const std::string& text, const std::string& fontName, float fontSize, float maxWidth);

    // The same text again does nothing, unless forced. With the flag no colour of the markup counts.
    void setString(const std::string& text, bool force = false, bool useDefaultColor = false);
    void refresh(bool useDefaultColor = false);
    const std::string& getString() const;

    virtual void setDefaultFontColor(const Color3B& color);
    virtual void setDefaultOutLineColor(const Color4B& color);
    // The width at which lines break, and the height from which a picture is scaled down.
    virtual void setMaxLineSize(const Size& size);
    virtual void setDefaultFontSize(int size);
    virtual void setDefaultOutLineSize(int size);
    virtual void setDefaultFontName(const std::string& name);
    virtual void setAlignmentV(TextAlign align);
    virtual void setAlignmentH(TextAlign align);
    virtual void setAdditionalKerning(float points);
    virtual void setAdditionalVKerning(float points);
    virtual void setAreaSize(const Vec2& size);
    void setMaxHeightOfLine(float height);

    // Hears the tag of a link that is tapped.
    void setClickCallback(const std::function<void(const std::string&)>& callback);
};

}  // namespace Orvanta
