#include "record/GuessedIds.h"

#include <algorithm>
#include <cctype>
#include <charconv>

namespace Orvanta {
namespace {

bool isInWord(char letter) {
    return std::isalnum(static_cast<unsigned char>(letter)) || letter == '_';
}

}  // namespace

bool GuessedIds::areNamedIn(const std::string& request) const {
    if (m_ids.empty()) return false;
    // Names have numbers, too, such as Sword_1.
    for (auto word = request.begin(); word != request.end();) {
        const auto end = std::find_if_not(word, request.end(), isInWord);
        int id = 0;
        const auto [rest, error] = std::from_chars(std::to_address(word), std::to_address(end), id);
        if (word != end && error == std::errc() && rest == std::to_address(end) && m_ids.contains(id))
            return true;
        word = std::find_if(end, request.end(), isInWord);
    }
    return false;
}

}  // namespace Orvanta
