#pragma once

namespace Orvanta {

// A window or scene that can draw itself anew when the player's whole record has been replaced.
class IRecordView {
public:
    virtual ~IRecordView() = default;
    virtual void onNewRecord() = 0;
};

// Tells the observers of the record. Windows may stay as they are.
void announceNewRecord();
// Nothing in sight may be older than the record: windows that can't be drawn anew close.
void showNewRecord();

}  // namespace Orvanta
