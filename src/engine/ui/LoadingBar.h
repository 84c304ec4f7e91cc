#pragma once

#include <string>

#include "engine/ui/PictureWidget.h"

namespace engine {

// A picture that shows from the left up to a percentage.
class LoadingBar : public PictureWidget {
public:
    static LoadingBar* create(const std::string& picture = "", float percent = 0);
    LoadingBar();
    using Widget::init;
    bool init(const std::string& picture, float percent);

    void loadTexture(const std::string& name);
    // Clamped to 0-100, not-a-number is 0; read back unchanged.
    void setPercent(float percent);
    float getPercent() const { return m_percent; }

protected:
    void fitPictures() override;

private:
    WidgetPicture* m_picture;
    float m_percent = 0;
};

}  // namespace engine
