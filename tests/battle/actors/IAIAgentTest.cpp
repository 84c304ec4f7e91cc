#include "battle/actors/ai/IAIAgent.h"

#include "support/EngineTest.h"

namespace Orvanta {
namespace {

// Reports twice in each step, and drops its sub-agent at a report.
struct Probe : IAIAgent {
    explicit Probe(int& alive) : IAIAgent(nullptr, "Probe"), m_alive(++alive) {}
    ~Probe() override { --m_alive; }

    void onExcute(float dt) override {
        if (runSubAI(dt)) return;
        raiseCustomMsg(AIMsg::MoveFinished);
        raiseCustomMsg(AIMsg::WaitFinished);
    }
    void onCustomMessage(AIMsg message) override {
        heard.push_back(message);
        setSubAI(nullptr);
    }

    int& m_alive;
    std::vector<AIMsg> heard;
};

}  // namespace

class IAIAgentTest : public EngineTest {
protected:
    int alive = 0;
};

TEST_F(IAIAgentTest, AReplacedAgentLivesUnheardUntilTheNextTurn) {
    Probe top(alive);
    top.setSubAI(std::make_unique<Probe>(alive));
    top.onExcute(0);
    EXPECT_EQ(top.heard, std::vector{AIMsg::MoveFinished});
    EXPECT_EQ(top.getSubAI(), nullptr);
    EXPECT_EQ(alive, 2);
    step();
    EXPECT_EQ(alive, 1);
}

}  // namespace Orvanta
