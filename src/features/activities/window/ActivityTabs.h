#pragma once

namespace Orvanta {

class ActivityTab;
struct ActivityInfo;

// Which activities the window lists, and the tab that each type has.

bool isListedInActivityWindow(const ActivityInfo& activity);
bool hasActivityTab(const ActivityInfo& activity);
// Null for a type without one.
ActivityTab* createActivityTab(const ActivityInfo& activity);
// Its tab needs the room of the window's period and description, or shows them itself.
bool hidesAttachInfo(const ActivityInfo& activity);

}  // namespace Orvanta
