#pragma once

#include <map>
#include <string>
#include <vector>

namespace Orvanta {

// Watches what one character wears, and announces a set of which it has come to wear more.
class EquipSetChecker {
public:
    void resetRole(int charInstanceId);
    // The announcement comes at once, or waits for `showEffectIfNeed`.
    void onChangeEquip(bool showAtOnce);
    void showEffectIfNeed();

private:
    // The kinds of the worn pieces, by set.
    std::map<std::string, std::vector<std::string>> m_wornBySet;
    std::string m_pendingSetId;
    int m_charInstanceId = -1;
};

}  // namespace Orvanta
