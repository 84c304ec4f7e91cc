#pragma once

#include <functional>
#include <string>

#include "features/equipment/forge/ForgeRules.h"

namespace Orvanta {

class EquipData;
class ForgeMaterials;
class ForgeResultLayer;

// What becomes of a piece that the forge has made.

// The offline game's own draw. Answers the new piece's instance id, or -1 when the tables have none.
int drawOfflinePiece(const ForgeMaterials& materials, const std::string& typeName, float qualityBuff);
// Empty for a heat outside the thresholds.
std::string getQuenchMovement(int heat);
void playForgedPieceSound(const EquipData& piece);
// For statistics, achievements and missions.
void countForgedPiece(const EquipData& piece, ApperaceType type);
// When it beats what the smith's character wears. `worn` runs after the player has put it on.
void offerForgedPiece(ForgeResultLayer& popup, const EquipData& piece, const std::string& smithName,
                      const std::function<void()>& worn);

}  // namespace Orvanta
