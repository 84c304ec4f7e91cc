#include "core/text/EmojiFilter.h"

#include "config/tables/getWholeParam.h"
#include "engine/base/Unicode.h"
#include "engine/ui/TextField.h"

namespace Orvanta {
namespace {

struct Range {
    char32_t first;
    char32_t last;
};
constexpr Range kEmoji[] = {
    {0x2000, 0x200F}, {0x2028, 0x202F}, {0x203C, 0x203C}, {0x2049, 0x2049},
    {0x205F, 0x205F}, {0x2065, 0x206F}, {0x2100, 0x214F}, {0x2300, 0x23FF},
    {0x2600, 0x27BF}, {0x2900, 0x297F}, {0x2B00, 0x2BFF}, {0x303D, 0x303D},
    {0x3200, 0x32FF}, {0xD800, 0xF8FF}, {0xFE00, 0xFE0F}, {0x10000, 0x10FFFF},
};

bool isEmojiCharacter(char32_t character) {
    return std::any_of(std::begin(kEmoji), std::end(kEmoji), [&](const Range& range) {
        return character >= range.first && character <= range.last;
    });
}

}  // namespace

std::string fixedEmojiStr(const std::string& text) {
    if (getWholeParam("fixedEmojiStr", 1) == 0) return text;
    std::u32string characters;
    if (!utf8ToUtf32(text, characters) || std::erase_if(characters, isEmojiCharacter) == 0) return text;
    std::string result;
    return utf32ToUtf8(characters, result) ? result : text;
}

void fixedEmojiStr(TextField* field) {
    field->setString(fixedEmojiStr(field->getString()));
}

void appendFixedEmojiListener(TextField* field) {
    field->addEventListener([field](Ref*, TextField::EventType type) {
        if (type == TextField::EventType::detached || type == TextField::EventType::inserted) {
            fixedEmojiStr(field);
        }
    });
}

}  // namespace Orvanta
