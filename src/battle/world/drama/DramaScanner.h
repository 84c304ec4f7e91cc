#pragma once

#include <iosfwd>
#include <string>
#include <string_view>

namespace Orvanta {

enum class DramaToken {
    End,
    Identifier,
    Integer,
    Float,
    String,
    Or,
    HoldOn,
    WaitInput,
    Comma,
    Open,
    Close,
    Dot,
    Colon
};

// Cuts the text of a drama into tokens. A byte that starts none is written to `echo` and skipped.
class DramaScanner {
public:
    DramaScanner(std::string_view text, std::ostream& echo) : m_rest(text), m_echo(echo) {}

    DramaToken orvantaDrama_lex();
    // Of the last token.
    const std::string& getText() const { return m_text; }

private:
    DramaToken take(std::size_t length, DramaToken token);
    DramaToken takeWord();
    // These two answer 0 when no such token starts here.
    std::size_t measureNumber() const;
    std::size_t measureString() const;
    std::size_t skipAll(std::size_t from, std::string_view characters) const;

    std::string_view m_rest;
    std::ostream& m_echo;
    std::string m_text;
};

}  // namespace Orvanta
