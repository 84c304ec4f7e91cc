/*
 * Gives the scale that covers the window and saves part of a node's picture to a file. The node is
 * drawn in a texture of the window's size first, and the wanted part of that is then drawn in a
 * second one and saved.
 */
#include "core/layout/ScreenHelpers.h"

#include "engine/director/Director.h"
#include "engine/io/FileUtils.h"
#include "engine/render/RenderTexture.h"

namespace Orvanta {
namespace {

constexpr const char* kScreenShotFile = "screenShot_temp.jpg";

RenderTexture* drawPicture(Node* node, const Size& size) {
    RenderTexture* picture =
        RenderTexture::create(static_cast<int>(size.width), static_cast<int>(size.height));
    if (!picture) return nullptr;
    picture->begin();
    picture->draw(node);
    picture->end();
    return picture;
}

}  // namespace

float getScreenScale() {
    const Size window = Director::instance().getWinSize();
    // A window of 1136 by 768 gives the larger of 1 and 1.2, so the width runs over the edge and
    // no gap is left.
    return std::max(window.width / 1136, window.height / 640);
}

void screenShotWithRect(Node* node, const Vec2& origin, const Size& size) {
    const RenderTexture* screen = drawPicture(node, Director::instance().getWinSize());
    if (!screen) return;
    Sprite* part = Sprite::createWithTexture(screen->getSprite()->getTexture(), Rect(origin, size));
    // With its lower left corner at the origin, the part exactly fills the second picture.
    part->setAnchorPoint(Vec2(0, 0));
    part->setFlippedY(true);
    if (RenderTexture* picture = drawPicture(part, size)) picture->saveToFile(kScreenShotFile);
}

std::string getScreenShotFileName() {
    return FileUtils::instance().writablePath() + kScreenShotFile;
}

}  // namespace Orvanta
