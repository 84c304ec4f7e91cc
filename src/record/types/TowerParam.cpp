#include "record/types/TowerParam.h"

#include "record/types/RecordStream.h"

namespace Orvanta {

void TowerRoleParam::reset() {
    *this = {};
}

void TowerRoleParam::resetHp() {
    curHpPercent = 1;
    isCanChooseRole = true;
}

void TowerRoleParam::setRoleIdx(int idx) {
    if (!isCanChooseRole) return;
    roleIdx = idx;
    curHpPercent = 1;
}

void TowerParam::reset() {
    curFloorIdx = 0;
    curRoleIdx = 0;
    for (TowerRoleParam& role : rolePram) role.resetHp();
}

void TowerParam::enterTianti() {
    for (TowerRoleParam& role : rolePram) {
        if (role.roleIdx >= 0) role.isCanChooseRole = false;
    }
}

void TowerParam::leadBy(int roleIdx) {
    const auto place = std::ranges::find(rolePram, roleIdx, &TowerRoleParam::roleIdx);
    if (place != rolePram.end()) curRoleIdx = static_cast<int>(place - rolePram.begin());
}

int TowerParam::getRoleIdx(int position) const {
    const TowerRoleParam* found = role(position);
    return found ? found->roleIdx : -1;
}

void TowerParam::setRoleIdx(int position, int idx) {
    if (TowerRoleParam* found = role(position)) found->setRoleIdx(idx);
}

bool TowerParam::isCanChooseRole(int position) const {
    const TowerRoleParam* found = role(position);
    return found && found->isCanChooseRole;
}

int TowerParam::getCurRole() const {
    return getRoleIdx(curRoleIdx);
}

int TowerParam::goToNextRole() {
    if (role(curRoleIdx) && role(curRoleIdx + 1)) return getRoleIdx(++curRoleIdx);
    curRoleIdx = static_cast<int>(rolePram.size()) - 1;
    return -1;
}

float TowerParam::getCurRoleHp() const {
    const TowerRoleParam* found = role(curRoleIdx);
    return found ? found->curHpPercent : 0;
}

void TowerParam::setCurRoleHp(float percent) {
    if (TowerRoleParam* found = role(curRoleIdx)) found->curHpPercent = percent;
}

const TowerRoleParam* TowerParam::role(int position) const {
    return position >= 0 && position < static_cast<int>(rolePram.size()) ? &rolePram[position] : nullptr;
}

TowerRoleParam* TowerParam::role(int position) {
    return const_cast<TowerRoleParam*>(std::as_const(*this).role(position));
}

IStreamIO& operator<<(IStreamIO& stream, const TowerRoleParam& role) {
    return stream << role.roleIdx << role.curHpPercent << role.isCanChooseRole;
}

const IStreamIO& operator>>(const IStreamIO& stream, TowerRoleParam& role) {
    return stream >> role.roleIdx >> role.curHpPercent >> role.isCanChooseRole;
}

IStreamIO& operator<<(IStreamIO& stream, const TowerParam& run) {
    return stream << run.curFloorIdx << run.curRoleIdx << run.rolePram;
}

const IStreamIO& operator>>(const IStreamIO& stream, TowerParam& run) {
    run.rolePram.clear();
    return stream >> run.curFloorIdx >> run.curRoleIdx >> run.rolePram;
}

}  // namespace Orvanta
