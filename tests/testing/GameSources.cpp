/*
 * Reads the game's sources under src/ and lists the string literals of each, with the call,
 * argument and statement they stand in. The scanner eats the code from the front: comments,
 * includes and raw strings are dropped, while words and signs keep up a stack of open brackets. A
 * literal takes its place from that stack and from the text gathered since the last semicolon.
 */
#include "testing/GameSources.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <sstream>
#include <string_view>

#include "support/SourceFolder.h"

namespace Orvanta {
namespace {

bool isOfName(char letter) {
    return std::isalnum(static_cast<unsigned char>(letter)) || letter == '_';
}

// Knows as much of C++ as it takes to find the texts and the calls around them.
class LiteralScanner {
public:
    explicit LiteralScanner(std::string_view code) : m_rest(code) {}

    std::vector<Literal> scan() {
        while (!m_rest.empty()) {
            // The order counts: a raw string must be seen before a word, or its R would pass for a
            // name and its content for an ordinary literal.
            if (m_rest.starts_with("//") || m_rest.starts_with("#include"))
                skipPast("\n");
            else if (m_rest.starts_with("/*"))
                skipPast("*/");
            else if (m_rest.starts_with("R\"("))
                skipPast(")\"");
            else if (m_rest.front() == '"')
                takeLiteral();
            else if (m_rest.front() == '\'')
                takeQuoted();
            else if (isOfName(m_rest.front()))
                takeWord();
            else
                takeSign();
        }
        return std::move(m_literals);
    }

private:
    struct Bracket {
        // Empty for a brace.
        std::string callee;
        int argument = 0;
    };

    // Without an end the whole rest is dropped, which ends the scan.
    void skipPast(std::string_view end) {
        const std::size_t place = m_rest.find(end);
        m_rest.remove_prefix(place == m_rest.npos ? m_rest.size() : place + end.size());
    }

    // An escaped n becomes a line break and any other escaped character stands for itself, so an
    // escaped quote does not end the text. Spaces and line breaks behind it are skipped, which
    // lets takeLiteral join neighbouring literals.
    std::string takeQuoted() {
        std::string text;
        std::size_t end = 1;
        for (; m_rest.at(end) != m_rest.front(); ++end) {
            const bool isEscaped = m_rest[end] == '\\';
            if (isEscaped) ++end;
            text += isEscaped && m_rest[end] == 'n' ? '\n' : m_rest[end];
        }
        m_rest.remove_prefix(std::min(m_rest.find_first_not_of(" \n", end + 1), m_rest.size()));
        return text;
    }

    void takeLiteral() {
        Literal literal{.lead = m_lead};
        while (m_rest.starts_with('"')) literal.text += takeQuoted();
        literal.isContinued = m_rest.starts_with('+');
        // The innermost bracket with a name wins, and braces are passed over: in log(1, {"x"}) the
        // text lies in argument 1 of log. A parenthesis without a name before it counts as the
        // callee "(".
        const auto call = std::find_if(m_open.rbegin(), m_open.rend(),
                                       [](const Bracket& open) { return !open.callee.empty(); });
        if (call != m_open.rend())
            std::tie(literal.callee, literal.argument) = std::tie(call->callee, call->argument);
        m_literals.push_back(std::move(literal));
    }

    // Numbers may have "'" between their digits.
    void takeWord() {
        const bool isNumber = std::isdigit(static_cast<unsigned char>(m_rest.front()));
        const auto end = std::ranges::find_if_not(
            m_rest, [=](char letter) { return isOfName(letter) || (isNumber && letter == '\''); });
        m_word.assign(m_rest.begin(), end);
        m_lead += m_word;
        m_rest.remove_prefix(m_word.size());
    }

    void takeSign() {
        const char sign = m_rest.front();
        m_rest.remove_prefix(1);
        // Returns before m_word is cleared, so a name still counts when a space stands before its
        // parenthesis.
        if (std::isspace(static_cast<unsigned char>(sign))) return;
        if (sign == '(') m_open.push_back({m_word.empty() ? "(" : m_word});
        if (sign == '{') m_open.push_back({});
        if ((sign == ')' || sign == '}') && !m_open.empty()) m_open.pop_back();
        // Counts for the innermost bracket only: commas within braces leave the call's argument as
        // it is.
        if (sign == ',' && !m_open.empty()) ++m_open.back().argument;
        m_word.clear();
        m_lead += sign;
        if (sign == ';') m_lead.clear();
    }

    std::string_view m_rest;
    std::string m_word;
    std::string m_lead;
    std::vector<Bracket> m_open;
    std::vector<Literal> m_literals;
};

bool isOfGame(const std::string& path) {
    if (path.starts_with("testing/")) return path.starts_with("testing/autoplay/");
    return !path.starts_with("engine/");
}

}  // namespace

std::vector<GameSource> readGameSources() {
    const std::string folder = sourceFolder() + "/src/";
    std::vector<GameSource> sources;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        const std::string path = entry.path().string().substr(folder.size());
        if (!entry.is_regular_file() || !isOfGame(path)) continue;
        std::stringstream code;
        code << std::ifstream(entry.path()).rdbuf();
        // The scanner only views the stream's buffer, so `code` must live until the scan is over;
        // the literals hold copies.
        sources.push_back({path, code.str(), LiteralScanner(code.view()).scan()});
    }
    return sources;
}

}  // namespace Orvanta
