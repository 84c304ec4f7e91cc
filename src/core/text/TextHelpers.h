#pragma once

#include <list>
#include <set>
#include <string>
#include <vector>

namespace Orvanta {

// printf into a string, cut at 10,239 bytes. Formats that come from the locale table go through `localized`.
[[gnu::format(printf, 1, 2)]] std::string createStringFromFormat(const char* format, ...);

// These end at the first empty piece: "1,,2" gives 1 only.
std::list<std::string> splitToStringList(std::string text, std::string separator);
std::vector<int> splitToIntVector(std::string text, std::string separator);
std::vector<float> splitToFloatVector(std::string text, std::string separator);
// These keep empty pieces, also the one behind a trailing separator.
std::vector<std::string> splitToStringVector(const std::string& text, const std::string& separator);
std::set<std::string> splitToStringSet(const std::string& text, const std::string& separator);

std::string replaceAllStr(std::string text, const std::string& pattern, const std::string& replacement);
// Removes the first character of each occurrence of the pattern, as long as there is one.
void removeCharactorInString(std::string& text, std::string pattern);

// In place; letters outside of ASCII stay.
std::string& strTolower(std::string& text);

// Length of the shortest run of whole characters that covers `bytes`; may pass the end of a broken text.
int UTF8Split(int bytes, const std::string& text);
// Characters in the text.
int UTF8Count(const std::string& text);
// At most about `bytes` bytes, in whole characters, with "..." where something is cut off.
std::string cutStringToSize(const std::string& text, int bytes);

// The small variant of an avatar picture, when there is one.
std::string avatar2AvatarSmall(std::string path);

// The first index, or -1.
int isInVector(const std::vector<int>& values, int value);
int isInVector(const std::vector<std::string>& values, const std::string& value);

int getTypeIdByString(const std::string& text);

}  // namespace Orvanta
