#pragma once

#include "engine/ui/Widget.h"

namespace engine {

class WidgetPicture;

// Base of widgets that are as large as their picture, until a size is set: then the picture is stretched.
class PictureWidget : public Widget {
public:
    PictureWidget();

    void setContentSize(const Size& size) override;
    // Takes the picture's size, and that of each later one, again.
    void usePictureSize();

protected:
    WidgetPicture* addPicture(int localZOrder = 0);
    // To be called with the picture that gives the widget its size, whenever that changes.
    void followPicture(const WidgetPicture& picture);
    // Lays the pictures over the widget's size.
    virtual void fitPictures() = 0;

private:
    Size m_pictureSize;
    bool m_hasOwnSize = false;
};

}  // namespace engine
