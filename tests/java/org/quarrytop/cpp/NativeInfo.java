package org.quarrytop.cpp;

/** The phone's store. */
public class NativeInfo {
    public static native void getMyID(String productId);
}
