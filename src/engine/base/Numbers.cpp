#include "engine/base/Numbers.h"

#include <clocale>
#include <cstdlib>

#include <locale.h>

namespace engine {
namespace {

locale_t plainLocale() {
    static const locale_t locale = newlocale(LC_ALL_MASK, "C", nullptr);
    return locale;
}

}  // namespace

double readNumber(const char* text, const char** rest) {
    char* end = nullptr;
    const double number = strtod_l(text, &end, plainLocale());
    if (rest) *rest = end;
    return number;
}

std::size_t readNumbers(const char* text, std::initializer_list<float*> numbers, const char** rest) {
    std::size_t count = 0;
    for (float* number : numbers) {
        if (count > 0 && *text != ',') break;
        const char* const start = count > 0 ? text + 1 : text;
        const char* end = nullptr;
        const double value = readNumber(start, &end);
        if (end == start) break;
        *number = static_cast<float>(value);
        text = end;
        ++count;
    }
    if (rest) *rest = text;
    return count;
}

PlainNumbers::PlainNumbers() : m_outer(uselocale(plainLocale())) {}

PlainNumbers::~PlainNumbers() {
    uselocale(static_cast<locale_t>(m_outer));
}

}  // namespace engine
