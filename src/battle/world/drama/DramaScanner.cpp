#include "battle/world/drama/DramaScanner.h"

#include <ostream>

namespace Orvanta {

namespace {

constexpr std::string_view kDigits = "0123456789";
constexpr std::string_view kSigns = ",().:";
constexpr std::array kSignTokens{DramaToken::Comma, DramaToken::Open, DramaToken::Close, DramaToken::Dot,
                                 DramaToken::Colon};

bool startsWord(char c) {
    return c == '_' || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z');
}

bool continuesWord(char c) {
    return startsWord(c) || c == '|' || (c >= '0' && c <= '9');
}

}  // namespace

DramaToken DramaScanner::orvantaDrama_lex() {
    for (;; m_rest.remove_prefix(1)) {
        m_rest.remove_prefix(skipAll(0, " \t\r\n"));
        if (m_rest.empty()) return take(0, DramaToken::End);
        if (startsWord(m_rest[0])) return takeWord();
        if (const std::size_t length = measureNumber())
            return take(length, m_rest.find('.') < length ? DramaToken::Float : DramaToken::Integer);
        if (const std::size_t length = measureString()) return take(length, DramaToken::String);
        if (const std::size_t sign = kSigns.find(m_rest[0]); sign != kSigns.npos)
            return take(1, kSignTokens[sign]);
        m_echo << m_rest[0];
    }
}

DramaToken DramaScanner::take(std::size_t length, DramaToken token) {
    m_text = m_rest.substr(0, length);
    m_rest.remove_prefix(length);
    return token;
}

DramaToken DramaScanner::takeWord() {
    take(std::ranges::find_if_not(m_rest, continuesWord) - m_rest.begin(), DramaToken::Identifier);
    if (m_text == "or") return DramaToken::Or;
    if (m_text == "holdOn") return DramaToken::HoldOn;
    return m_text == "waitInput" ? DramaToken::WaitInput : DramaToken::Identifier;
}

std::size_t DramaScanner::measureNumber() const {
    const std::size_t signs = skipAll(0, "+-");
    const std::size_t whole = skipAll(signs, kDigits);
    if (whole == signs) return 0;
    if (!m_rest.substr(whole).starts_with('.')) return whole;
    const std::size_t fraction = skipAll(whole + 1, kDigits);
    const std::string_view behind = m_rest.substr(fraction);
    return behind.starts_with('f') || behind.starts_with('$') ? fraction + 1 : fraction;
}

std::size_t DramaScanner::measureString() const {
    if (m_rest[0] != '"') return 0;
    for (std::size_t i = 1; i < m_rest.size(); ++i) {
        if (m_rest[i] == '"') return i + 1;
        if (m_rest[i] == '\\' && (++i == m_rest.size() || m_rest[i] == '\n')) return 0;
    }
    return 0;
}

std::size_t DramaScanner::skipAll(std::size_t from, std::string_view characters) const {
    return std::min(m_rest.find_first_not_of(characters, from), m_rest.size());
}

}  // namespace Orvanta
