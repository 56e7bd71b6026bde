// Sends requests to web servers. Many requests run at the same time, on a thread of their own. Their answers
// are handled on the main thread, one after the other, in the order in which the requests end.
#pragma once

#include "platform/callback.h"
#include "platform/limits.h"
#include "platform/text.h"

#include <atomic>

// One request to a web server, and its answer. `start` sends the request, and in the end `answered` or
// `failed` is called with the Transfer:
//
//     auto picture = make<Transfer>();
//     picture->address = "https://...";
//     picture->answered = {this, &Portrait::arrived};
//     picture->start();
//
// The Transfer and everything that its callbacks hold stay alive until then. A transfer fails if the server
// can't be reached, sends nothing for a minute, answers with an HTTP error status, or sends too long an
// answer.
class Transfer : public Object {
public:
    void start();
    // Ends the transfer without calling `answered` or `failed`, so that others can start. Use this when
    // nobody needs the answer any more.
    void giveUp();
    // Ends the transfer and calls `failed`. What the system hasn't sent of the request yet will never reach
    // the server.
    void cut();
    // Returns the address for the log. Leaves out the query and a login before the host, because they may be
    // secret.
    std::string addressForLog() const;

    Text address; // http or https
    Text body;    // the form to send with a POST; if unset, the request is a GET
    // Set if the server must not get the request twice. Other requests may be sent again when their
    // connection breaks before the answer has come.
    bool goesOutOnce = false;
    bool isUrgent = false; // starts at once on a new connection, however many others are running
    bool isPhoto = false;  // set for what may be a photo, with tens of megabytes
    Callback answered, failed;
    std::string bytes; // of the answer
    // Set at the end if the server has answered, even if the answer counts as a failure, such as HTTP
    // status 404.
    bool hasServerAnswered = false;
    std::atomic<bool> isGivenUp = false, isCut = false;

    // How many transfers of each kind run at the same time. The others wait. Forms never wait for files,
    // because the player waits for their answers, and a theme has two hundred small pictures. These pictures
    // never wait for photos.
    static constexpr int MOST_FORMS = 16, MOST_FILES = 64, MOST_PHOTOS = 16;

    // Seconds without data after which a transfer has failed.
    static inline long patience = 60;
    // The longest answer to a posted form, in bytes. Files that are fetched may be as long as a story's
    // files.
    static inline size_t longestAnswer = Limits::ANSWER_BYTES;

    // For tests that decide when a transfer ends: `carrier` gets each Transfer that is started, instead of
    // the network, and calls its `end` later.
    static inline Callback carrier;
    void end(bool isAnswered);
};
