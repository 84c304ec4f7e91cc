#pragma once

#include <string>

namespace Orvanta {

// What the app's Java helper classes know of the device.

// Ends in "/"; "./" without a phone.
std::string getExternalStorageDirectory();
// 0: no network.
int getNetworkType();

void exitApp();

// Describes the device to the servers.
std::string getDeviceInfo();

}  // namespace Orvanta
