#pragma once

#include <string>

namespace Orvanta {

// What the app's Java helper classes know of the device, and do for the game.

// Ends in "/"; "./" without a phone.
std::string getExternalStorageDirectory();
// Describes the device to the servers.
std::string getDeviceInfo();
std::string getDeviceId();
// Megabytes; 1025 when the device can't tell.
int getDeviceMemorySize();
// 0: no network.
int getNetworkType();
// A setting of the app's manifest.
std::string getAndroidApplicationMetaData(const std::string& key);

void sendEMail(const std::string& subject, const std::string& recipient, const std::string& body,
               const std::string& attachment);
void iosOpenURL(const std::string& url);
// False when the phone has no such app.
bool joinQQGroup(const std::string& key);

int getPaySourceId();
// Opens the phone's store; `buyCoin` does so for the game's store, when there is one.
void buyCoinByID(const std::string& productId);
void buyCoin(const std::string& productId);

// Whether the game itself asks before it ends.
bool isShowExitNotice();
bool isAndroidMusicEnabled();
bool isShareEnabled();

void exitApp();

// The phone's store reports a paid product. Called on Java's thread.
void getMyID(const std::string& productId);

}  // namespace Orvanta
