package com.zumbal.app;

import android.content.Intent;
import android.os.Bundle;

import com.getcapacitor.BridgeActivity;

public class MainActivity extends BridgeActivity {

    @Override
    protected void onCreate(Bundle savedInstanceState) {
        // The system keeps the link that once opened the app, and hands it over again with each later start from the
        // list of recent apps. By then it has been followed.
        boolean isReturning =
            savedInstanceState != null ||
            (getIntent().getFlags() & Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0;
        if (isReturning) getIntent().setData(null);
        super.onCreate(savedInstanceState);
    }
}
