#pragma once
namespace Orvanta {
class StageRooms {};
}  // namespace Orvanta
