#pragma once

#include <string>

namespace Orvanta {

// The last two digits as words: "twenty-one" for 21 and for 121.
std::string getHanNum2BitStr(int number);
// Short: from 100,000 on in ten thousands.
std::string createCoinString(int amount);
// With as many decimals as it has, and never as a power of ten.
std::string writeOut(float number);

}  // namespace Orvanta
