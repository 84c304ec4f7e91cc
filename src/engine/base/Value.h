#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <unordered_map>
#include <variant>
#include <vector>

namespace engine {

class Value;
using ValueList = std::vector<Value>;
using ValueMap = std::unordered_map<std::string, Value>;
using IntValueMap = std::unordered_map<int, Value>;

// One setting or message of any kind. Copies are deep; conversions never fail.
class Value {
public:
    enum class Kind {
        none,
        byte,
        integer,
        unsignedInteger,
        floating,
        doubled,
        boolean,
        text,
        list,
        map,
        intMap
    };

    Value() = default;
    Value(unsigned char value) : m_content(value) {}
    Value(int value) : m_content(value) {}
    Value(unsigned value) : m_content(value) {}
    Value(float value) : m_content(value) {}
    Value(double value) : m_content(value) {}
    Value(bool value) : m_content(value) {}
    Value(const char* value) : m_content(std::string(value)) {}
    Value(std::string value) : m_content(std::move(value)) {}
    Value(ValueList value);
    Value(ValueMap value);
    Value(IntValueMap value);
    Value(const Value& other);
    Value(Value&& other) noexcept;
    Value& operator=(Value other) noexcept;
    ~Value();

    Kind kind() const { return static_cast<Kind>(m_content.index()); }
    bool isNone() const { return kind() == Kind::none; }

    // Texts are read as numbers, unreadable ones as 0; fractions are cut toward zero and clamped to 32 bits.
    int asInt() const;
    unsigned asUnsigned() const;
    float asFloat() const;
    double asDouble() const;
    bool asBool() const;
    std::string asString() const;

    // Empty for any other kind.
    const ValueList& asList() const;
    const ValueMap& asMap() const;
    const IntValueMap& asIntMap() const;

    // The entry of a map, made when absent. Anything else becomes a map first.
    Value& operator[](const std::string& key);

    // Deep: same kind and same content.
    bool operator==(const Value& other) const;

private:
    std::variant<std::monostate, unsigned char, int, unsigned, float, double, bool, std::string,
                 std::unique_ptr<ValueList>, std::unique_ptr<ValueMap>, std::unique_ptr<IntValueMap>>
        m_content;
};

}  // namespace engine
