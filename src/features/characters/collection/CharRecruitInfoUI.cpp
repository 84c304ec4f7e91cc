#include "features/characters/collection/CharRecruitInfoUI.h"

namespace Orvanta {

bool CharRecruitInfoUI::init(const std::string&) {
    return NOT_BUILT("CharRecruitInfoUI::init");
}

}  // namespace Orvanta
