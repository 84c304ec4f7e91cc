package org.orvanta.mopelrun.wxapi;

/** WeChat's pay screen, with a player who pays. */
public class WXPayHandler {
    public static native void nativePayResult(int code, String text);

    public static boolean pay(float price, String productId, String productName) throws InterruptedException {
        Thread thread = new Thread(() -> {
            nativePayResult(-1, "order of " + productId);
            nativePayResult(0, productName + " for " + price);
        });
        thread.start();
        thread.join();
        return true;
    }
}
