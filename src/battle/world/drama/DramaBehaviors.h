#pragma once

namespace Orvanta {

class WorldDramaCommand;
struct DramaLogicData;

// Does what the command's statement says; nothing for a behavior that its object doesn't have.
void runDramaBehavior(WorldDramaCommand& command);

// For checking dramas without playing them.
bool isKnownDramaBehavior(const DramaLogicData& statement);
bool canDramaStatementEnd(const DramaLogicData& statement);
// What it does is still so when the drama is over.
bool doesDramaStatementLast(const DramaLogicData& statement);

}  // namespace Orvanta
