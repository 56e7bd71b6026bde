#include "tests/support/client_call.h"

#include "core/encryption_utility.h"
#include "platform/loop.h"
#include "platform/timer.h"
#include "tests/platform/local_server.h"
#include "tests/support/exchange.h"
#include "tests/support/game.h"
#include "tests/support/running.h"

#include <gtest/gtest.h>
#include <regex>

namespace {

class Waiting : public Object {
public:
    void answered() { isAnswered = true; }
    bool isAnswered = false;
};

// Returns the example's answer, but fills the empty texts in its JSON with their names: "email": "" becomes
// "email": "email". So a test sees in which field of the game each text arrives.
FormVariables answerOf(const Exchange& exchange) {
    static const std::regex emptyText(R"re((\\*")(\w+)\1(\s*:\s*)\1\1)re");
    FormVariables answer = exampleOf(exchange.answer);
    for (auto& [name, value] : answer) value = std::regex_replace(value, emptyText, "$1$2$1$3$1$2$1");
    return answer;
}

} // namespace

void expectExchange(const std::string& name, const Ref<BaseServer>& call, bool runCall) {
    SCOPED_TRACE(name);
    Exchange exchange(name);
    const FormVariables answer = answerOf(exchange);
    const bool isDocument = answer[0].first.empty();
    std::string path, body;
    LocalServer server; // declared last, because its thread uses the others until it has ended
    server.post("*", [&](const HttpRequest& request, HttpResponse& response) {
        path = request.path;
        body = request.body;
        response.body = isDocument ? deflateRaw(answer[0].second) : formEncode(answer);
    });
    server.start();
    Text before = std::exchange(BaseServer::theFileBase, server.address + "/server/");
    bool isEnciphered = std::exchange(Global::BLOWFISH_ENABLED, false);

    auto waiting = make<Waiting>();
    call->runServerCall({waiting, &Waiting::answered});
    finishWork();
    while (Loop::runNext()) {
    }
    // The game reads a document in several steps, with pauses between them. Move the clock until all steps
    // are done.
    if (isDocument) Clock::stopForTests();
    for (; isDocument && nextTimerDue() != INFINITY; Loop::runNext()) Clock::moveTo(nextTimerDue());

    BaseServer::theFileBase = before;
    Global::BLOWFISH_ENABLED = isEnciphered;
    EXPECT_EQ(path, "/server/v2018082501/" + exchange.script);
    EXPECT_EQ(difference(exchange.request, formDecode(body)), "");
    EXPECT_EQ(waiting->isAnswered, runCall);
    EXPECT_EQ(call->Result, runCall && !isDocument ? 1 : -1);
}

bool runCall(Game& game, const Ref<BaseServer>& call) {
    auto waiting = make<Waiting>();
    call->runServerCall({waiting, &Waiting::answered});
    game.pass(10);
    return waiting->isAnswered;
}

std::string listed(std::initializer_list<Text> fields) {
    std::string list;
    for (const Text& field : fields) list += field.str() + " ";
    return list;
}
