// Pets, their gems, and artifacts.
#include "server/functions/WebServersCompanions.h"
#include "config/LocaleManager.h"
#include "core/text/TextHelpers.h"
#include "core/windows/CommonAlerts.h"
#include "record/types/ShenqiData.h"
#include "server/functions/FeatureRequests.h"
#include "server/record/RecordWatch.h"

namespace Orvanta {

void WebServersCompanions::addPetExp(const std::string& petId, int times, const Done<>& done) {
    const auto takeShortage = [](const std::string& body) {
        JsonParser::parsePetExp(body);
        showNotice(localized("pet exp not enough!"));
    };
    ServerRequest("addPetExp", JsonCreator::getAddPetExpJson(petId, times), {Failure::alertOnly, deed},
                  JsonParser::parsePetData, done)
        .readFirst(JsonParser::parseCharPropsAndPower)
        .readOn(RET_NOT_ENOUGH_PET_EXP, takeShortage)
        .send();
}

void WebServersCompanions::composeGem(const std::string& gemId, const Done<const std::string&>& done) {
    ServerRequest("composeGem", JsonCreator::getComposeGemJson(gemId), {Failure::alertOnly, deed},
                  JsonParser::parseComposeResultData, done)
        .send();
}

void WebServersCompanions::upgradeShenqi(int index, const Done<const ShenqiData&, int, bool, bool>& done) {
    ServerRequest("upgradeShenqi", JsonCreator::getOneIntJson("index", index), {Failure::retryAlways, deed},
                  JsonParser::parseUpgradeShenqiResult, done)
        .readFirst(JsonParser::parseCharPropsAndPower)
        .send();
}

void WebServersCompanions::xilianShenqi(int shenqiIndex, int slotIndex, const std::string& changes,
                                        const Done<const PropSlotData&>& done) {
    ServerRequest("xilianShenqi",
                  JsonCreator::getXilianShenqiJson(shenqiIndex, slotIndex, splitToIntVector(changes, ",")),
                  {Failure::retryAlways, deed}, JsonParser::parseXilianShenqiResult, done)
        .send();
}

void WebServersCompanions::xilianShenqiTen(int shenqiIndex, int slotIndex, int changeIndex,
                                           const Done<const std::vector<float>&>& done) {
    ServerRequest("xilianShenqiTen", JsonCreator::getXilianShenqiTenJson(shenqiIndex, slotIndex, changeIndex),
                  {Failure::retryAlways, deed}, JsonParser::parseXilianShenqiTenResult, done)
        // Rolling on tests no price, and the alert would send it again without end.
        .noticeOn(RET_NOT_ENOUGH_GOLD, std::string("NetworkError_") + RET_NOT_ENOUGH_GOLD)
        .send();
}

void WebServersCompanions::xilianReplace(int shenqiIndex, int slotIndex,
                                         const Done<const PropSlotData&>& done) {
    ServerRequest("xilianReplace", JsonCreator::getXilianReplaceJson(shenqiIndex, slotIndex),
                  {Failure::retryAlways, deed}, JsonParser::parseXinlianReplaceResult, done)
        .readFirst(JsonParser::parseCharPropsAndPower)
        .send();
}

void WebServersCompanions::xilianReplaceTen(int selectIndex, const Done<>& done) {
    // The request names none of the ten, and the answer doesn't either: the record does.
    const auto forgetWhichWasTaken = [](const std::string&) { RecordWatch::getInstance()->noteOld(); };
    ServerRequest("xilianReplaceTen", JsonCreator::getOneIntJson("selectIndex", selectIndex),
                  {Failure::retryAlways, deed}, forgetWhichWasTaken, done)
        .readFirst(JsonParser::parseCharPropsAndPower)
        .send();
}

}  // namespace Orvanta
