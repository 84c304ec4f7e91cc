#include "engine/base/Value.h"

#include <charconv>
#include <cstdlib>
#include <limits>
#include <type_traits>

#include "engine/base/Numbers.h"

namespace engine {
namespace {

template <class T>
constexpr bool isContainer =
    std::is_same_v<T, std::unique_ptr<ValueList>> || std::is_same_v<T, std::unique_ptr<ValueMap>> ||
    std::is_same_v<T, std::unique_ptr<IntValueMap>>;

template <class Number>
Number clampTo(double value) {
    if (!(value == value)) return 0;
    if (value <= static_cast<double>(std::numeric_limits<Number>::min()))
        return std::numeric_limits<Number>::min();
    if (value >= static_cast<double>(std::numeric_limits<Number>::max()))
        return std::numeric_limits<Number>::max();
    return static_cast<Number>(value);
}

// The shortest text that reads back as the same number.
template <class Number>
std::string numberText(Number value) {
    char text[40];
    return {text, std::to_chars(text, text + sizeof text, value).ptr};
}

}  // namespace

Value::Value(ValueList value) : m_content(std::make_unique<ValueList>(std::move(value))) {}
Value::Value(ValueMap value) : m_content(std::make_unique<ValueMap>(std::move(value))) {}
Value::Value(IntValueMap value) : m_content(std::make_unique<IntValueMap>(std::move(value))) {}

Value::Value(const Value& other) {
    std::visit(
        [this](const auto& content) {
            using Content = std::decay_t<decltype(content)>;
            if constexpr (isContainer<Content>)
                m_content = std::make_unique<typename Content::element_type>(*content);
            else
                m_content = content;
        },
        other.m_content);
}

Value::Value(Value&& other) noexcept : m_content(std::exchange(other.m_content, std::monostate{})) {}

Value& Value::operator=(Value other) noexcept {
    m_content.swap(other.m_content);
    return *this;
}

Value::~Value() = default;

double Value::asDouble() const {
    return std::visit(
        [](const auto& content) -> double {
            using Content = std::decay_t<decltype(content)>;
            if constexpr (std::is_same_v<Content, std::string>)
                return readNumber(content);
            else if constexpr (std::is_arithmetic_v<Content>)
                return static_cast<double>(content);
            else
                return 0;
        },
        m_content);
}

int Value::asInt() const {
    return clampTo<int>(asDouble());
}
unsigned Value::asUnsigned() const {
    return clampTo<unsigned>(asDouble());
}
float Value::asFloat() const {
    return static_cast<float>(asDouble());
}

bool Value::asBool() const {
    if (const auto* text = std::get_if<std::string>(&m_content))
        return !text->empty() && *text != "0" && *text != "false";
    return asDouble() != 0;
}

std::string Value::asString() const {
    switch (kind()) {
        case Kind::text:
            return std::get<std::string>(m_content);
        case Kind::boolean:
            return std::get<bool>(m_content) ? "true" : "false";
        case Kind::byte:
            return std::to_string(std::get<unsigned char>(m_content));
        case Kind::integer:
            return std::to_string(std::get<int>(m_content));
        case Kind::unsignedInteger:
            return std::to_string(std::get<unsigned>(m_content));
        case Kind::floating:
            return numberText(std::get<float>(m_content));
        case Kind::doubled:
            return numberText(std::get<double>(m_content));
        default:
            return "";
    }
}

const ValueList& Value::asList() const {
    static const ValueList empty;
    const auto* list = std::get_if<std::unique_ptr<ValueList>>(&m_content);
    return list ? **list : empty;
}

const ValueMap& Value::asMap() const {
    static const ValueMap empty;
    const auto* map = std::get_if<std::unique_ptr<ValueMap>>(&m_content);
    return map ? **map : empty;
}

const IntValueMap& Value::asIntMap() const {
    static const IntValueMap empty;
    const auto* map = std::get_if<std::unique_ptr<IntValueMap>>(&m_content);
    return map ? **map : empty;
}

Value& Value::operator[](const std::string& key) {
    if (kind() != Kind::map) *this = ValueMap();
    return (*std::get<std::unique_ptr<ValueMap>>(m_content))[key];
}

bool Value::operator==(const Value& other) const {
    if (kind() != other.kind()) return false;
    return std::visit(
        [&](const auto& content) {
            using Content = std::decay_t<decltype(content)>;
            const auto& theirs = std::get<Content>(other.m_content);
            if constexpr (isContainer<Content>)
                return *content == *theirs;
            else
                return content == theirs;
        },
        m_content);
}

}  // namespace engine
