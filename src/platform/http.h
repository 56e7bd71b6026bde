// Sends requests to web servers. Many requests run at the same time, on a thread of their own. Their answers
// are handled on the main thread, one after the other, in the order in which the requests end.
#pragma once

#include "platform/callback.h"
#include "platform/limits.h"
#include "platform/text.h"

#include <atomic>

// One request to a web server, and its answer. `start` sends the request. In the end, either `answered` or
// `failed` is called, and gets the Transfer:
//
//     auto file = make<Transfer>();
//     file->address = "https://...";
//     file->answered = {this, &Loading::arrived};
//     file->start();
//
// The Transfer stays alive until that call. It fails in cases such as these:
// - The server can't be reached, or sends nothing for a minute.
// - The server answers with an HTTP error status, or sends too long an answer.
class Transfer : public Object {
public:
    void start();
    // Ends the transfer without calling `answered` or `failed`, so that waiting transfers can start. Use this
    // when nobody needs the answer any more.
    void giveUp();
    // Ends the transfer and calls `failed`. The system discards what it hasn't sent of the request yet. Use
    // this before you send the same request again, or the old one could arrive after the new one.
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
    bool isPhoto = false;  // set if the file may be a photo with tens of megabytes
    // Set if the server usually answers with an HTTP error status. `failed` then finds the answer in `bytes`,
    // and the log gets no line.
    bool isErrorUsual = false;
    Callback answered, failed;
    std::string bytes; // the answer
    // Set at the end if the server has answered, even if the answer counts as a failure, such as HTTP
    // status 404.
    bool hasServerAnswered = false;
    std::atomic<bool> isGivenUp = false, isCut = false;

    // The most transfers of each kind that run at the same time. Further ones wait, unless they are urgent.
    // A transfer waits only for others of its own kind, so forms never wait for files.
    static constexpr int MOST_FORMS = 16, MOST_FILES = 64, MOST_PHOTOS = 16;

    // Seconds without data after which a transfer has failed.
    static inline long patience = 60;
    // The longest answer to a form, in bytes. Other answers may have up to `Limits::FILE_BYTES`.
    static inline size_t longestAnswer = Limits::ANSWER_BYTES;

    // For tests that decide when a transfer ends: `carrier` gets each Transfer that is started, instead of
    // the network, and calls its `end` later.
    static inline Callback carrier;
    void end(bool isAnswered);
};
