#include "core/text/CheckedFormat.h"

#include "core/text/TextHelpers.h"

namespace Orvanta {
namespace {

// From the per-cent sign to the letter; 1 when no conversion stands there.
std::size_t conversionLength(std::string_view text) {
    const std::size_t letter = text.find_first_not_of("-+ #0123456789.lhzjtqL", 1);
    if (letter == std::string_view::npos) return 1;
    constexpr std::string_view kLetters = "%diouxXcfFeEgGaAs";
    return kLetters.find(text[letter]) == std::string_view::npos ? 1 : letter + 1;
}

// Flags, width and precision without the length letters; a width that could only do harm is left out.
std::string layoutOf(std::string_view conversion) {
    std::string layout = "%";
    std::size_t digits = 0;
    for (const char c : conversion.substr(1, conversion.size() - 2)) {
        digits = std::isdigit(static_cast<unsigned char>(c)) ? digits + 1 : 0;
        if (digits > 3) return "%";
        if (!std::isalpha(static_cast<unsigned char>(c))) layout += c;
    }
    return layout;
}

bool isOneOf(std::string_view letters, char letter) {
    return letters.find(letter) != std::string_view::npos;
}

}  // namespace

std::string FormatValue::fill(std::string_view conversion) const {
    const char letter = conversion.back();
    const std::string layout = layoutOf(conversion);
    if (const auto* text = std::get_if<std::string>(&m_value); text && letter == 's') {
        return createStringFromFormat((layout + 's').c_str(), text->c_str());
    }
    if (const auto* number = std::get_if<double>(&m_value); number && isOneOf("fFeEgGaA", letter)) {
        return createStringFromFormat((layout + letter).c_str(), *number);
    }
    if (const auto* number = std::get_if<long long>(&m_value)) {
        if (letter == 'c') return std::string(1, static_cast<char>(*number));
        if (isOneOf("diouxX", letter)) {
            return createStringFromFormat((layout + "ll" + letter).c_str(), *number);
        }
    }
    return std::string(conversion);
}

std::string formatChecked(std::string_view format, const std::vector<FormatValue>& values) {
    std::string result;
    std::size_t next = 0;
    for (std::size_t percent; (percent = format.find('%')) != std::string_view::npos;) {
        result += format.substr(0, percent);
        const std::string_view conversion = format.substr(percent, conversionLength(format.substr(percent)));
        format.remove_prefix(percent + conversion.size());
        if (conversion == "%%") {
            result += '%';
        } else if (conversion.size() > 1 && next < values.size()) {
            result += values[next++].fill(conversion);
        } else {
            result += conversion;
        }
    }
    return result += format;
}

}  // namespace Orvanta
