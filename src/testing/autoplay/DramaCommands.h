#pragma once

namespace Orvanta {

// What the driver's dramas can do without a touch. Each tells the drama when it is done, also after a failure.
namespace drama_commands {

void forge();
// Each piece that the leader wears, once.
void reinforce();
// A negative count buys until the day's limit or the gold ends it.
void buyEnergy(int count);
void buyCopper(int count);
// For real money.
void buyProduct(const std::string& productId, int count);

}  // namespace drama_commands

}  // namespace Orvanta
