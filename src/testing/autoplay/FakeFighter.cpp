#include "testing/autoplay/FakeFighter.h"

namespace Orvanta {

bool FakeFighter::IsModeThree() {
    return NOT_BUILT("FakeFighter::IsModeThree");
}

bool FakeFighter::HasModes() {
    return NOT_BUILT("FakeFighter::HasModes");
}

bool FakeFighter::IsTestGuide() {
    return NOT_BUILT("FakeFighter::IsTestGuide");
}

void FakeFighter::SetTestGuide(bool) {
    NOT_BUILT("FakeFighter::SetTestGuide");
}

void FakeFighter::toggleTestGuide() {
    SetTestGuide(!IsTestGuide() && !IsModeThree());
}

bool FakeFighter::IsActive() {
    return NOT_BUILT("FakeFighter::IsActive");
}

bool is_auto_test_login() {
    return NOT_BUILT("is_auto_test_login");
}

void FakeFighter::scheduleUpdate() {
    NOT_BUILT("FakeFighter::scheduleUpdate");
}

void FakeFighter::StopFaking() {
    NOT_BUILT("FakeFighter::StopFaking");
}

bool FakeFighter::HandleFinishStage(const ResultDic&) {
    return NOT_BUILT("FakeFighter::HandleFinishStage");
}

void FakeFighter::FakeTouchEventAtPos(const Vec2&, int) {
    NOT_BUILT("FakeFighter::FakeTouchEventAtPos");
}

void FakeFighter::testAutoCreateEquip() {
    NOT_BUILT("FakeFighter::testAutoCreateEquip");
}

void FakeFighter::testAutoReinforceEquip() {
    NOT_BUILT("FakeFighter::testAutoReinforceEquip");
}

void FakeFighter::testBuyEnergy(int) {
    NOT_BUILT("FakeFighter::testBuyEnergy");
}

void FakeFighter::testBuyCopper(int) {
    NOT_BUILT("FakeFighter::testBuyCopper");
}

void FakeFighter::testBuyShopItem(const std::string&, int) {
    NOT_BUILT("FakeFighter::testBuyShopItem");
}

void FakeFighter::_doDhammaForgePhase(bool, bool) {
    NOT_BUILT("FakeFighter::_doDhammaForgePhase");
}

}  // namespace Orvanta
