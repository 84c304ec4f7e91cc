#pragma once

#include <string>

#include "engine/ui/PictureWidget.h"

namespace engine {

class Texture;

// A picture among widgets.
class ImageView : public PictureWidget {
public:
    static ImageView* create(const std::string& file = "");
    ImageView();
    using Widget::init;
    bool init(const std::string& file);

    // A file, or a sheet's frame. Empty: no picture; missing: an empty one and a log line.
    void loadTexture(const std::string& name);
    void loadTexture(Texture* texture);
    void setNineSliceEnabled(bool enabled);
    // The middle that stretches: x, y, width, height from the picture's top left. Empty: the middle third.
    void setCapInsets(const Rect& insets);

protected:
    void fitPictures() override;

private:
    void applyInsets();

    WidgetPicture* m_picture;
    Rect m_insets;
    bool m_nineSlice = false;
};

}  // namespace engine
