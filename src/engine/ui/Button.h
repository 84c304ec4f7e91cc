#pragma once

#include <string>

#include "engine/ui/Widget.h"

namespace engine {

class Sprite;

// A picture to press. As large as its picture until a size is set; then the picture is stretched.
class Button : public Widget {
public:
    static Button* create(const std::string& normal = "", const std::string& pressed = "",
                          const std::string& disabled = "");
    Button();
    using Widget::init;
    virtual bool init(const std::string& normal, const std::string& pressed, const std::string& disabled);

    // Empty: no picture. Missing pressed and disabled pictures show the normal one.
    void loadTextures(const std::string& normal, const std::string& pressed, const std::string& disabled);
    void loadTextureNormal(const std::string& file);
    void loadTexturePressed(const std::string& file);
    void loadTextureDisabled(const std::string& file);
    void usePictureSize();

    void setContentSize(const Size& size) override;
    void setBright(bool bright) override;

protected:
    void setHighlighted(bool highlighted) override;
};

}  // namespace engine
