package org.orvanta.mopelrun;

/** A publisher's SDK with one player, who pays whatever is asked. */
public class TovixSDKApi {
    static String bill = "";

    public static native void nativeTovIxOnLogin(boolean ok, String text);
    public static native void nativeTovIxOnInit(boolean ok);
    public static native void nativeTovixOnAntiAddiction(boolean free, boolean askRealName);
    public static native void nativeTovIxOnCheckUpdate(boolean hasUpdate, String url, String directory);
    public static native void nativeTovixOnLogout();
    public static native void nativeTovIxOnPayResult(int code, String message);

    public static void TovIxInit() throws InterruptedException {
        AppActivity.onThread(() -> nativeTovIxOnInit(true));
    }

    public static void TovIxLogin() throws InterruptedException {
        AppActivity.onThread(() -> {
            nativeTovIxOnLogin(false, null);
            nativeTovIxOnLogin(true, "token-\u00e9\u6b66\ud83d\ude00");
        });
    }

    public static void TovIxLogout() throws InterruptedException {
        AppActivity.onThread(() -> nativeTovixOnLogout());
    }

    public static void TovIxCheckUpdate() throws InterruptedException {
        AppActivity.onThread(() -> nativeTovIxOnCheckUpdate(false, null, null));
    }

    public static void TovIxQueryAntiAddiction() throws InterruptedException {
        AppActivity.onThread(() -> nativeTovixOnAntiAddiction(false, false));
    }

    public static String TovixGetChannelId() { return "channel"; }
    public static int TovixGetCurrFlag() { return 7; }
    public static boolean TovixHasFunc(String name) { return name.equals("logout"); }

    public static void TovIxPay2(String orderId, String productId, String productName, String productDescription,
            int hundredths, String roleId, String serverId, String serverName, String roleName, String roleLevel,
            String vipLevel, String extension, int ratio, int coins, String coinName, String partyName)
            throws InterruptedException {
        bill = String.join("|", orderId, productId, productName, productDescription, "" + hundredths, roleId,
                serverId, serverName, roleName, roleLevel, vipLevel, extension, "" + ratio, "" + coins, coinName,
                partyName);
        AppActivity.onThread(() -> nativeTovIxOnPayResult(0, "paid"));
    }

    public static String lastBill() { return bill; }
}
