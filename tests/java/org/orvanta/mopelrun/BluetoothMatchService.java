package org.orvanta.mopelrun;

/** The match service with a peer that follows a script; it calls the game from a thread of its own. */
public class BluetoothMatchService {
    public static native void nativeStartMatch(boolean isHost);
    public static native void nativeMatchFailed();
    public static native void nativeConnectionLost();
    public static native void nativeReadMessage(byte[] bytes, int length);

    static int searches = 0;
    static final StringBuilder written = new StringBuilder();

    /** The first search finds nobody. */
    public static void hostMatch() {
        if (searches++ == 0) {
            SimpleLeanChat.answer(() -> nativeMatchFailed());
            return;
        }
        SimpleLeanChat.answer(() -> {
            nativeStartMatch(true);
            read(6, 0, 0);
            read(0, 95, 0, 1, 0, 0, 0, 4, 0, 0, 0, 95, 0, 9, 9, 6, 0, 0, 0, 95, 0, 2, 0, 0, 0);
            nativeReadMessage(null, 3);
        });
    }

    public static void _stop() {
        SimpleLeanChat.answer(() -> {
            nativeConnectionLost();
            read(6, 0, 0, 0, 95, 0, 3, 0, 0, 0);
        });
    }

    public static void write(byte[] frame) {
        for (byte value : frame) written.append(String.format("%02x", value));
    }

    public static String getWritten() { return written.toString(); }

    /** The array is longer than what was received, as a socket's buffer is. */
    static void read(int... values) {
        byte[] buffer = new byte[64];
        for (int i = 0; i < values.length; ++i) buffer[i] = (byte) values[i];
        nativeReadMessage(buffer, values.length);
    }
}
