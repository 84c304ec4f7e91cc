package org.test;

import java.nio.file.Files;
import java.nio.file.Path;
import org.orvanta.mopelrun.AppActivity;

/**
 * An app without a display. It starts the game, with the local server beside it, and taps its way into the first
 * battle; there it loses its surface and ends while the game draws.
 * Arguments: the server's program, the package, and an empty folder for the game.
 */
public class FirstBattle {
    static final int WIDTH = 2272, HEIGHT = 1280;
    static final int DOWN = 0, UP = 1;
    static final long PATIENCE = 180_000_000_000L;
    static final long START = System.nanoTime();

    static volatile boolean hasNewSurface = true;

    public static void main(String[] arguments) throws Exception {
        callTooEarly();
        refuseWrongFolder(arguments[2]);
        startServer(arguments);
        Path log = startGame(arguments);

        // "Log in", then "Play".
        tapUntil(log, "end command:delCover", 568, 506);
        leaveForAMoment();
        // The battle's pause and its "Continue".
        tapUntil(log, "continue button clicked!", 1091, 44, 698, 500);
        System.exit(0);
    }

    /** Another app was in front, and the phone has taken the surface away. */
    static void leaveForAMoment() throws Exception {
        AppActivity.nativePause();
        Thread.sleep(500);
        hasNewSurface = true;
        AppActivity.nativeResume();
    }

    /** Taps these places of a screen of 1136 x 640, until the file has the text. */
    static void tapUntil(Path file, String text, int... places) throws Exception {
        for (int i = 0; !has(file, text); i = (i + 2) % places.length) {
            AppActivity.nativeTouch(0, DOWN, places[i] * 2, places[i + 1] * 2);
            Thread.sleep(100);
            AppActivity.nativeTouch(0, UP, places[i] * 2, places[i + 1] * 2);
            Thread.sleep(900);
        }
    }

    static boolean has(Path file, String text) throws Exception {
        String content = Files.exists(file) ? Files.readString(file) : "";
        if (System.nanoTime() - START > PATIENCE)
            throw new IllegalStateException("never came: " + text + ", but:\n" + content);
        return content.contains(text);
    }

    /** Nothing has been started: nothing happens. */
    static void callTooEarly() {
        AppActivity.nativeFrame();
        AppActivity.nativeResize(0, 0);
        AppActivity.nativeTouch(0, DOWN, 1, 1);
        AppActivity.nativeKey(4, true);
        AppActivity.nativeType(null);
        AppActivity.nativePause();
        AppActivity.nativeResume();
        AppActivity.nativeEnd();
    }

    static void refuseWrongFolder(String writablePath) {
        try {
            AppActivity.nativeStart("/nowhere", writablePath, "en");
        } catch (IllegalArgumentException mistake) {
            return;
        }
        throw new IllegalStateException("started without a package");
    }

    /** Returns the file of what it prints. */
    static Path startServer(String[] arguments) throws Exception {
        Path reports = Path.of(arguments[2], "server.log");
        Process server =
            new ProcessBuilder(arguments).redirectErrorStream(true).redirectOutput(reports.toFile()).start();
        Runtime.getRuntime().addShutdownHook(new Thread(server::destroy));
        while (!has(reports, "ready")) Thread.sleep(100);
        return reports;
    }

    /** Returns the game's log. */
    static Path startGame(String[] arguments) throws Exception {
        Path folder = Path.of(arguments[2]);
        // The prologue, which comes before the first login, is over.
        Files.createFile(folder.resolve("has_show_login.cache"));
        Thread drawing = new Thread(() -> draw(arguments[1], arguments[2]));
        drawing.setDaemon(true);
        drawing.start();
        return folder.resolve("game.log");
    }

    /** What a surface's thread does. */
    static void draw(String packagePath, String writablePath) {
        while (true) {
            if (hasNewSurface) {
                hasNewSurface = false;
                AppActivity.nativeStart(packagePath, writablePath, "en");
                AppActivity.nativeResize(WIDTH, HEIGHT);
            }
            AppActivity.nativeFrame();
        }
    }
}
