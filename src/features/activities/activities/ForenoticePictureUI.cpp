/*
 * Shows an announcement that consists of one picture, and calls back once its button has closed
 * the window.
 */
#include "features/activities/activities/ForenoticePictureUI.h"

#include "engine/render/Sprite.h"
#include "features/activities/activities/ForenoticeData.h"
#include "features/activities/window/ActivityWidgets.h"

namespace Orvanta {

bool ForenoticePictureUI::init() {
    return initWithLayout("UI/ForenoticeUI/ForenoticePictureLayer.csb",
                          {onTap("continueBtn", [this] { closeThen(*this, m_continueCallback); })});
}

void ForenoticePictureUI::refresh(const ForenoticeData& notice) {
    // The UI member may be a file or an address, so both ways of loading are covered.
    showFileOrDownload(*ChildBinder(m_rootNode).g<Sprite*>("bg"), notice.UI);
}

}  // namespace Orvanta
