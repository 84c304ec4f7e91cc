#pragma once

namespace engine {
class Label;
class LoadingBar;
}  // namespace engine

namespace Orvanta {

// What several concerns of the title screen show or hide.
struct CoverLayout {
    Node* progressNode = nullptr;
    LoadingBar* loadingBar = nullptr;
    Label* tipLabel = nullptr;
    Label* versionLabel = nullptr;
    Node* loginNode = nullptr;
    Node* autoLoginNode = nullptr;
    Node* serverSelectNode = nullptr;
    // May be missing.
    Node* ysdkNode = nullptr;
};

}  // namespace Orvanta
