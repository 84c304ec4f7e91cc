#pragma once

#include <vector>

namespace Orvanta {

class IStreamIO;

// One of the three roles of a tower run.
struct TowerRoleParam {
    void reset();
    void resetHp();
    void setRoleIdx(int idx);

    // The character, or -1.
    int roleIdx = -1;
    float curHpPercent = 1;
    bool isCanChooseRole = true;
};

// A tower run: its floor, and who fights there one after another. Positions outside the list answer -1 or 0.
class TowerParam {
public:
    // Heals and unlocks the chosen roles and starts at the first floor.
    void reset();
    // Locks the chosen roles.
    void enterTianti();
    void leadBy(int roleIdx);

    int getRoleIdx(int position) const;
    void setRoleIdx(int position, int idx);
    bool isCanChooseRole(int position) const;

    int getCurRole() const;
    // -1 when no role is left.
    int goToNextRole();
    float getCurRoleHp() const;
    void setCurRoleHp(float percent);

    int curFloorIdx = 0;
    int curRoleIdx = 0;
    std::vector<TowerRoleParam> rolePram = std::vector<TowerRoleParam>(3);

private:
    const TowerRoleParam* role(int position) const;
    TowerRoleParam* role(int position);
};

IStreamIO& operator<<(IStreamIO& stream, const TowerParam& run);
const IStreamIO& operator>>(const IStreamIO& stream, TowerParam& run);

}  // namespace Orvanta
