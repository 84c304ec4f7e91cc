package org.orvanta.mopelrun;

/** The chat service: it answers each call, and sends each body back, from a thread of its own. */
public class SimpleLeanChat {
    public static native void nativeOnTextMessage(String body);
    public static native void nativeOnSysMessage(String body);
    public static native void nativeOnPlayerTextMessage(String from, String body);
    public static native void nativeOnGroupTextMessage(String group, String from, String body);
    public static native void nativeOnPvpTextMessage(String id, String from, String body);
    public static native void nativeOnKicked(String conversation, String text);
    public static native void nativeOnLoginDone(boolean ok, String text);
    public static native void nativeOnStatusChanged(boolean valid);
    public static native void nativeOnSendResult(boolean ok, String error);
    public static native void nativeOnSendPlayerResult(String id, boolean ok, String error);
    public static native void nativeOnSendGroupResult(String id, boolean ok, String error);
    public static native void nativeOnSendPvpResult(String id, String result, String error);

    public static void login(String conversation, String client) {
        answer(() -> nativeOnLoginDone(true, conversation + "/" + client));
    }
    public static void logout() { answer(() -> nativeOnStatusChanged(false)); }
    public static void joinConversation(String id) { answer(() -> nativeOnSysMessage(id)); }

    public static void sendMessageToWorld(String body) {
        answer(() -> {
            nativeOnSendResult(true, "");
            nativeOnTextMessage(body + body.codePointCount(0, body.length()));
        });
    }

    public static void sendMessageToPlayer(String id, String body, boolean control) {
        answer(() -> {
            nativeOnSendPlayerResult(id, control, "player");
            nativeOnPlayerTextMessage(id, body);
        });
    }

    public static void sendMessageToGroup(String id, String body, boolean control) {
        answer(() -> {
            nativeOnSendGroupResult(id, control, "group");
            nativeOnGroupTextMessage(id, "1:bob", body);
        });
    }

    public static void sendMessageToPvpPlayer(String id, String body, boolean control) {
        answer(() -> {
            nativeOnSendPvpResult(id, "", "");
            nativeOnPvpTextMessage(id, "1:bob", body);
            nativeOnKicked(id, body);
        });
    }

    static void answer(Runnable work) {
        Thread thread = new Thread(work);
        thread.start();
        try {
            thread.join();
        } catch (InterruptedException error) {
            throw new IllegalStateException(error);
        }
    }
}
