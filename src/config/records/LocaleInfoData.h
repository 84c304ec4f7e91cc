#pragma once

#include <string>

namespace Orvanta {

// A text of the online configuration in each language.
struct LocaleInfoData {
    std::string ID;
    std::string en;
    std::string ch;
    std::string zh;
};

}  // namespace Orvanta
