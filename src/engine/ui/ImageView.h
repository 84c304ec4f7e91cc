#pragma once

#include <string>

#include "engine/ui/Widget.h"

namespace engine {

class GLProgramState;
class Texture;

// A picture among widgets. As large as its picture until a size is set.
class ImageView : public Widget {
public:
    static ImageView* create(const std::string& file = "");
    ImageView();
    using Widget::init;
    bool init(const std::string& file);

    // A file, or a sheet's frame. Empty: no picture; missing: an empty one and a log line.
    void loadTexture(const std::string& name);
    void loadTexture(Texture* texture);
    void setNineSliceEnabled(bool enabled);
    void setCapInsets(const Rect& insets);
    void usePictureSize();

    void setContentSize(const Size& size) override;
};

}  // namespace engine
