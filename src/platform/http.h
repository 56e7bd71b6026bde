// What the game asks of web servers. Transfers run side by side, on a thread of their own; their ends come
// one at a time on the main thread, as later events, in the order in which they happen.
#pragma once

#include "platform/callback.h"
#include "platform/limits.h"
#include "platform/text.h"

#include <atomic>

// One request and its answer. Once started it lives, with all that its Calls hold, until its end has been
// handled. Then it lets go of both Calls, one of which has been called with the Transfer:
//
//     auto picture = make<Transfer>();
//     picture->address = "https://...";
//     picture->answered = {this, &Portrait::arrived};
//     picture->start();
//
// A server that can't be reached, a minute's silence, an HTTP error status and an endless answer have failed.
class Transfer : public Object {
public:
    void start();
    // Nobody waits for it any more. It ends unheard, and at once, so that others get their turn.
    void giveUp();
    // It has failed, and what the system hasn't sent of it yet never arrives.
    void cut();
    // The address as a log may hold it: the query, and a login before the host, may be secret.
    std::string place() const;

    Text address; // http or https
    Text body;    // form text to post; unset: a GET
    // Otherwise a request whose connection is cut before the answer is sent again, and may arrive twice.
    bool goesOutOnce = false;
    bool isUrgent = false; // tries the line: on a new connection, and without waiting for its turn
    bool isPhoto = false;  // or may be one, of tens of megabytes
    Callback answered, failed;
    std::string bytes;    // of the answer
    bool isHeard = false; // at the end: the server has answered, if only with what counts as failed
    std::atomic<bool> isGivenUp = false, isCut = false;

    // So many run at a time, the others wait for their turn. What posts a form never waits for a file: the
    // player sits through calls, and a theme has two hundred small pictures. Those don't wait for photos.
    static constexpr int MOST_FORMS = 16, MOST_FILES = 64, MOST_PHOTOS = 16;

    // Seconds without data after which a transfer has failed.
    static inline long patience = 60;
    // To a form that was posted, in bytes. Files are as long as a story's may be.
    static inline size_t longestAnswer = Limits::ANSWER_BYTES;

    // For tests that decide when each transfer arrives: it gets those that start, in place of the network,
    // and ends them.
    static inline Callback carrier;
    void end(bool isAnswered);
};
