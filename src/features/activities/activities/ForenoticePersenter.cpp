/*
 * Decides whether the town may show an announcement now, and opens the window that fits its kind.
 * Each call presents one notice at most, so the next one needs another call.
 */
#include "features/activities/activities/ForenoticePersenter.h"

#include "app/Navigation.h"
#include "config/tables/ParameterTables.h"
#include "features/activities/activities/ForenoticeCustomUI.h"
#include "features/activities/activities/ForenoticeMgr.h"
#include "features/activities/activities/ForenoticePictureUI.h"
#include "record/GameRecord.h"
#include "server/transport/WebServerWaitUI.h"
#include "town/hub/TownNews.h"

namespace Orvanta {

void ForenoticePersenter::checkAndPersentSeqInMainScene() {
    // With the default parameters the announcements begin at level 20: a player of level 19 sees
    // none.
    const bool isOpen =
        getFormulaParam("forenoticeOpen", 1) >= 1 &&
        static_cast<float>(GameRecord::getUserLevel()) >= getFormulaParam("forenoticeOpenLevel", 20);
    if (isOpen && isTownIdle() && WebServerWaitUI::getUI()->getRequestCount() == 0) fetchAndPersent();
}

void ForenoticePersenter::fetchAndPersent() {
    // fetch takes the notice out of the queue, so it must be presented here or it is lost.
    if (ForenoticeData notice; ForenoticeMgr::getInstance()->fetch(notice)) persent(notice);
}

void ForenoticePersenter::persent(const ForenoticeData& notice) {
    if (notice.isPicture()) {
        ForenoticePictureUI* picture = ForenoticePictureUI::create();
        if (picture) picture->refresh(notice);
        showWindow(picture);
    } else if (ForenoticeCustomUI* card = ForenoticeCustomUI::create()) {
        card->refresh(notice);
        // The destination is copied, because the notice may be gone by the time the button is
        // tapped.
        card->m_navCallback = [destination = notice.Nav] { navigationFromMainTo(destination, "Forenotice"); };
        showWindow(card);
    }
}

}  // namespace Orvanta
