#pragma once

namespace engine {
class Node;
}  // namespace engine

namespace Orvanta {

// What comes to the player unasked, once the tutorial is over and the town is quiet.

// It shows and stays, and no window, drama or loading screen is over it.
bool isTownIdle();

// Each answers whether it showed one; the web's once for each address, the text once in a run.
bool checkAndShowWebBulletinUI();
bool checkAndShowTextBulletinUI();

// Opens the screen that a tapped push notification names.
void routePushCommand();

// The server's announcements, each as often as it may be shown; they repeat on the host's clock.
void startSystemBroadcasts(Node& host);

}  // namespace Orvanta
