#pragma once

#include <map>
#include <set>
#include <string>

#include "record/types/Mission.h"

namespace Orvanta {

struct StageTaskRecord;
struct TaskRandomParam;

// The tasks that earn a stage's stars: drawn before the battle, checked in it. They stand in the stage's
// record; for a stage without one nothing happens.
class StageTasks {
public:
    void loadCommonTasks();
    void setStageTable(const std::map<int, Mission>& tasks) { m_stageTable = tasks; }

    // A slot for which nothing can be drawn stays as it is.
    void draw(const std::string& stageName, const std::map<int, TaskRandomParam>& slots);
    void check(const std::string& stageName);

    // These act on the stage that is being played, and tell the player on the alert board.
    static void finish(int slot);
    static void fail(int slot);
    // The new task has the type and the targets of the model.
    static void change(int slot, const Mission& model);

private:
    bool drawInto(StageTaskRecord& task, const TaskRandomParam& rule, const std::set<int>& drawnTypes);
    Mission* chooseCommonTask(const std::set<int>& drawnTypes);
    Mission* chooseOwnTask(const TaskRandomParam& rule);
    void followChain(int slot, StageTaskRecord& task) const;

    // By type.
    std::map<int, Mission> m_commonTable;
    std::map<int, Mission> m_stageTable;
};

}  // namespace Orvanta
