#pragma once

#include <concepts>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace Orvanta {

// A number or text to be put into a format.
class FormatValue {
public:
    FormatValue(std::integral auto value) : m_value(static_cast<long long>(value)) {}
    FormatValue(std::floating_point auto value) : m_value(static_cast<double>(value)) {}
    FormatValue(const char* value) : m_value(std::string(value)) {}
    FormatValue(const std::string& value) : m_value(value) {}

    // What one conversion ("%02d") makes of it; the conversion itself when it wants another kind of value.
    std::string fill(std::string_view conversion) const;

private:
    std::variant<long long, double, std::string> m_value;
};

// printf for a format that comes from outside: the n-th conversion takes the n-th value when it is of its
// kind; everything else stays as it is written.
std::string formatChecked(std::string_view format, const std::vector<FormatValue>& values);

}  // namespace Orvanta
