#pragma once

#include <string>

namespace engine {
class Label;
class TextField;
}  // namespace engine

namespace Orvanta {

class LoadingCoverScene;
struct CoverLayout;

// The game's own accounts: login and sign-up. The publishers' logins end in `_checkLoginPass`, too.
class AccountLogin {
public:
    AccountLogin(LoadingCoverScene& cover, Node* layout);

    // Whether the player's account is one of these.
    static bool isUsed();

    void showLoginOrvantaUI(bool allowAutoLogin);
    void showAutoLoginUI();
    void showSignupUI();
    void _moveUpLoginNode();
    void _moveDownLoginNode();
    void _checkLoginPass(const std::string& account, const std::string& password);
    void _checkSignup();
    void _checkOneKeySignUp();

private:
    void setUpLoginForm();
    void setUpSignupForm();
    void listenToField(TextField* field);
    void keepAboveKeyboard(bool isOpen);
    void leaveSignup();
    void onLoginReply(const std::string& code);

    LoadingCoverScene& m_cover;
    const CoverLayout& m_layout;
    Node* m_signupNode = nullptr;
    TextField* m_accountField = nullptr;
    TextField* m_passwordField = nullptr;
    TextField* m_signupAccountField = nullptr;
    TextField* m_signupPasswordField = nullptr;
    TextField* m_signupRepeatField = nullptr;
    Label* m_autoLoginAccountLabel = nullptr;
};

}  // namespace Orvanta
