// The window that is open while the player logs in to Facebook.
//
// The player logs in on a page of Facebook in the browser, so the game never sees the password. Facebook
// calls this a login for devices: the game gets a code, opens the page with this code, and asks Facebook
// every few seconds whether the player has agreed. To end the login, the player closes the window.
#pragma once

#include "ui/store/store_window.h"

class Transfer;

class FacebookWrapper : public StoreWindow {
public:
    static constexpr auto NAME = "facebookLogin";

    // Starts the login. Runs `whenOver` after the window has closed and `FacebookUser` has been updated.
    void build(const Callback& whenOver);

private:
    void codeArrived(Transfer& transfer);
    void askLater();
    void askWhetherAgreed();
    void statusArrived(Transfer& transfer);
    void profileArrived(Transfer& transfer);

    void show(const Text& words, bool isWaiting);
    void fail();
    void closed() override;

    Callback whenOver;
    Text code;
    int interval = 0; // seconds between two questions
    bool isConnected = false;
};
