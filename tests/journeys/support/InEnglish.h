#pragma once

#include <string>
#include <vector>

namespace Orvanta {

// JOURNEY_LANGUAGE=ch plays the journeys in Chinese.
bool isPlayedInChinese();

// Journeys speak English: a Chinese text of the screen is read back through the table of texts. Several
// when English has more words for it.
std::vector<std::string> inEnglish(const std::string& text);

// Chinese has no spaces between its words and numbers.
std::string withoutWordGaps(std::string text);

}  // namespace Orvanta
