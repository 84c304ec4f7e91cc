package org.orvanta.mopelrun;

/** A small app around the game: loads its library, and knows what the game asks of an activity. */
public class AppActivity {
    static String command = "";

    static { System.load(System.getProperty("game.library")); }

    // On the thread that draws.
    public static native void nativeStart(String packagePath, String writablePath, String language);
    public static native void nativeFrame();
    // On any thread.
    public static native void nativeResize(int width, int height);
    public static native void nativeTouch(int pointer, int action, float x, float y);
    public static native void nativeKey(int code, boolean isDown);
    public static native void nativeType(String text);
    public static native void nativePause();
    public static native void nativeResume();
    public static native void nativeEnd();

    public static native void nativeOnRestartAppCommand(String command);
    public static native void nativeOnNewPushCommand(String command);

    public static void restartAppWithCommand(String wanted) { command = wanted; }
    public static String lastCommand() { return command; }

    /** The app has been started again, and a push message has come. */
    public static void start(String push) throws InterruptedException {
        onThread(() -> {
            nativeOnRestartAppCommand(command);
            nativeOnNewPushCommand(push);
        });
    }

    static void onThread(Runnable work) throws InterruptedException {
        Thread thread = new Thread(work);
        thread.start();
        thread.join();
    }
}
