package org.quarrytop.cpp;

/** What the game asks of the device. */
public class GameHelper {
    public static String getDeviceInfo() { return "a phone"; }
    public static String getAppMetaDataValue(String key) { return key.equals("tovix_release_mode") ? "0" : ""; }
}
