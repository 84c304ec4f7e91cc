#include "battle/world/drama/DramaParser.h"

#include <ostream>

#include "battle/world/drama/DramaScanner.h"
#include "engine/base/Numbers.h"

namespace Orvanta {

namespace {

// Each statement that was read, and each token of the one being read, takes one place.
constexpr int kStackSize = 200;
constexpr const char* kTraceRule = "********************************\n";

// Reads statement by statement. After an error no token is accepted any more.
class DramaParser {
public:
    DramaParser(std::string_view text, std::ostream& trace) : m_scanner(text, trace), m_trace(trace) {
        m_token = m_scanner.orvantaDrama_lex();
    }

    DramaParseResult parse(const std::function<void(const DramaLogicData&)>& commit) {
        do {
            const int depth = m_depth;
            readStatement();
            if (m_result != DramaParseResult::Done) break;
            traceStatement();
            commit(m_data);
            m_depth = depth + 1;
        } while (m_token != DramaToken::End);
        return m_result;
    }

private:
    void readStatement() {
        m_data.reset();
        m_statement.clear();
        m_data.object = expect(DramaToken::Identifier);
        expect(DramaToken::Dot);
        m_data.behavior = expect(DramaToken::Identifier);
        const std::size_t listStart = m_statement.size();
        readParameters();
        if (m_result != DramaParseResult::Done) return;

        const std::string list = m_statement.substr(listStart);
        m_trace << (m_data.params.empty() ? "param " : "paramlist ") << list << '\n';
        m_trace << "behavior " << m_data.behavior << list << '\n';
        m_data.waitFor = readTiming();
    }

    void readParameters() {
        const int depth = m_depth;
        expect(DramaToken::Open);
        if (m_token != DramaToken::Close) {
            do m_data.params.push_back(readParameter());
            while (accept(DramaToken::Comma));
            m_depth = depth + 2;
        }
        expect(DramaToken::Close);
        m_depth = depth + 1;
    }

    Param readParameter() {
        if (accept(DramaToken::String)) return {Param::String, m_accepted.substr(1, m_accepted.size() - 2)};
        const Param::Type type = m_token == DramaToken::Float ? Param::Float : Param::Integer;
        return {type, "", readNumber()};
    }

    // Two signs read as 0.
    float readNumber() {
        if (!accept(DramaToken::Float)) expect(DramaToken::Integer);
        return static_cast<float>(engine::readNumber(m_accepted));
    }

    DramaWaitMode readTiming() {
        if (accept(DramaToken::WaitInput)) {
            if (!accept(DramaToken::Or)) return WAIT_INPUT;
            readHoldOn();
            return WAIT_HOLD_ON_OR_INPUT;
        }
        if (m_token != DramaToken::HoldOn) return WAIT_NONE;
        readHoldOn();
        if (accept(DramaToken::Or)) {
            expect(DramaToken::WaitInput);
            return WAIT_HOLD_ON_OR_INPUT;
        }
        m_trace << "holdon " << m_accepted << '\n';
        return WAIT_HOLD_ON;
    }

    void readHoldOn() {
        expect(DramaToken::HoldOn);
        expect(DramaToken::Colon);
        m_data.holdOnTime = readNumber();
    }

    bool accept(DramaToken token) {
        if (m_result != DramaParseResult::Done || m_token != token) return false;
        if (++m_depth >= kStackSize) m_result = DramaParseResult::MemoryExhausted;
        m_accepted = m_scanner.getText();
        const bool isKeyword =
            token == DramaToken::Or || token == DramaToken::HoldOn || token == DramaToken::WaitInput;
        m_statement += isKeyword ? ' ' + m_accepted : m_accepted;
        m_token = m_scanner.orvantaDrama_lex();
        return true;
    }

    const std::string& expect(DramaToken token) {
        if (!accept(token) && m_result == DramaParseResult::Done) m_result = DramaParseResult::SyntaxError;
        return m_accepted;
    }

    void traceStatement() const {
        m_trace << "obj " << m_data.object << '\n'
                << kTraceRule << "found a statement=" << m_statement << '\n';
        m_trace << "object " << m_data.object << "\nbehavior " << m_data.behavior << '\n';
        for (std::size_t i = 0; i < m_data.params.size(); ++i) {
            const Param& param = m_data.params[i];
            m_trace << "param " << i << ' ';
            if (param.type == Param::String)
                m_trace << "str:" << param.strValue << '\n';
            else
                m_trace << "valu:" << param.value << '\n';
        }
        m_trace << kTraceRule;
    }

    DramaScanner m_scanner;
    std::ostream& m_trace;
    DramaToken m_token;
    std::string m_accepted;
    std::string m_statement;
    DramaLogicData m_data;
    int m_depth = 1;
    DramaParseResult m_result = DramaParseResult::Done;
};

}  // namespace

DramaParseResult orvantaDrama_parse(std::string_view text,
                                    const std::function<void(const DramaLogicData&)>& commit,
                                    std::ostream& trace, std::ostream& errors) {
    const DramaParseResult result = DramaParser(text, trace).parse(commit);
    if (result == DramaParseResult::SyntaxError) errors << "syntax error\n";
    if (result == DramaParseResult::MemoryExhausted) errors << "memory exhausted\n";
    return result;
}

}  // namespace Orvanta
