/*
 * Declares a widget that swaps its picture with its state. The overrides of the state setters keep
 * the picture in step, so a state change has to go through them.
 */
#pragma once

#include <string>

#include "engine/ui/PictureWidget.h"

namespace engine {

// A picture to press.
class Button : public PictureWidget {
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

    void setBright(bool bright) override;

protected:
    void setHighlighted(bool highlighted) override;
    void fitPictures() override;

private:
    // Takes the member by reference, as it creates the picture on the first file that isn't empty.
    void load(WidgetPicture*& picture, const std::string& file);
    void showState();

    // Exists from the constructor on, so the code uses it without a check.
    WidgetPicture* m_normal;
    // This and the disabled one stay null until they get a file.
    WidgetPicture* m_pressed = nullptr;
    WidgetPicture* m_disabled = nullptr;
};

}  // namespace engine
