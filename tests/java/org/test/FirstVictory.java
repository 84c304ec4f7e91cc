package org.test;

import java.nio.file.Files;
import java.nio.file.Path;
import org.orvanta.mopelrun.AppActivity;

/**
 * A new player at somebody else's server: login, the first battle, and the server hears of the victory. The play-test
 * driver fights; the taps go on, as those of a player who reads a story. Arguments: as for {@link FirstBattle}.
 */
public class FirstVictory {
    static final int KEY_F = 34;

    public static void main(String[] arguments) throws Exception {
        // The driver has a mode, without which it sleeps.
        Files.writeString(Path.of(arguments[2], "faking_mode.txt"), "expTrial");
        Path reports = FirstBattle.startServer(arguments);
        Path log = FirstBattle.startGame(arguments);

        // "Log in", then "Play".
        FirstBattle.tapUntil(log, "nativeOnLoginDone", 568, 506);
        AppActivity.nativeKey(KEY_F, true);
        AppActivity.nativeKey(KEY_F, false);
        FirstBattle.tapUntil(reports, "VICTORY stage1", 568, 506);
        FirstBattle.tapUntil(reports, "updateCurEnergy", 568, 506);
        System.exit(0);
    }
}
