// A player who is logged in to an account, and has opened their profile.
#pragma once

#include "sleuths/model/sleuth_calls.h"
#include "sleuths/screens/own_sleuths.h"
#include "sleuths/screens/texts.h"
#include "tests/account/member.h"
#include "tests/support/words_on.h"
#include "text/common_texts.h"

// Creates a sleuth without using the screens. It has these names, and is otherwise like the first template.
inline Ref<Sleuth> addSleuth(Game& game, const Text& first, const Text& last) {
    auto sleuth = Sleuth::sleuthTemplateDictionary.all().front();
    sleuth->sleuthFirstName = first;
    sleuth->sleuthLastName = last;
    sleuth->sleuthTitleID = "0";
    sleuth->sleuthAttributeArray = Sleuth::copyTemplateAttribute(sleuth->sleuthID);
    runCall(game, make<CreateGameSleuth>(*sleuth));
    readSleuthsAgain({});
    game.pass(0);
    return ownSleuths().back();
}

class ProfileOwner : public Member {
public:
    explicit ProfileOwner(bool isOnPhone = false) : Member(isOnPhone) {
        signUp("anna");
        tap(MainInterface::PROFILE);
    }

    void tapOn(const Ref<Display>& display) {
        click(middleOnStage(display));
        pass(0);
    }
    // Clicks the display with this name. If there are several, clicks the topmost one.
    void tapLast(const Text& name) {
        auto found = all<Display>(stage);
        std::erase_if(found, [&](const auto& one) { return one->name != name; });
        tapOn(found.at(found.size() - 1));
    }
    // Returns what a screen's own message box says, and closes the box with OK.
    std::string takeNotice() {
        const std::string said = wordsOn(find("overlay"));
        if (find("overlay")) tapButton(TextIDs::OK);
        return said.substr(0, said.find('|'));
    }
    void fillNames(std::string_view first, std::string_view last) {
        fill(words(TextIDs::FirstName), first);
        fill(words(TextIDs::LastName), last);
        stage->setFocus({});
    }
    // Returns how many analytics records with this tag the game has sent.
    size_t analyticsWith(const std::string& tag) const {
        return std::ranges::count_if(server.requests("newAnalyticData"), [&](const auto& request) {
            return std::ranges::any_of(request, [&](const auto& sent) { return sent.second.ends_with(tag); });
        });
    }
    size_t count(const std::string& operation) const { return server.requests(operation).size(); }
};
