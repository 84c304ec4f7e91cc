package org.test;

/** The Java side of the bridge's test. */
public class Phone {
    static String received = "";

    public static native void onMessage(String text);

    public static String describe(String text, int number, boolean flag, byte[] bytes, float part) {
        return text + "|" + text.length() + "|" + number + "|" + flag + "|" + bytes.length + ":" + bytes[1] + "|" + part;
    }

    public static void remember(String text) { received = text; }
    public static String remembered() { return received; }
    public static String nothing() { return null; }
    public static int twice(int number) { return 2 * number; }
    public static boolean not(boolean flag) { return !flag; }
    public static int fail() { throw new IllegalStateException("on purpose"); }

    /** Reports from a thread of Java's own. */
    public static void reportLater(String text) throws InterruptedException {
        Thread thread = new Thread(() -> onMessage(text));
        thread.start();
        thread.join();
    }
}
