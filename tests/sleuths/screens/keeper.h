// A player with an account, on their profile.
#pragma once

#include "sleuths/model/sleuth_calls.h"
#include "sleuths/screens/own_sleuths.h"
#include "sleuths/screens/texts.h"
#include "tests/account/member.h"
#include "tests/support/words_on.h"
#include "text/common_texts.h"

// Without the screens: like the first template, but for the names.
inline Ref<Sleuth> addSleuth(Game& game, const Text& first, const Text& last) {
    auto sleuth = Sleuth::sleuthTemplateDictionary.all().front();
    sleuth->sleuthFirstName = first;
    sleuth->sleuthLastName = last;
    sleuth->sleuthTitleID = "0";
    sleuth->sleuthAttributeArray = Sleuth::copyTemplateAttribute(sleuth->sleuthID);
    callsBack(game, make<CreateGameSleuth>(*sleuth));
    readSleuthsAgain({});
    game.pass(0);
    return ownSleuths().back();
}

class Keeper : public Member {
public:
    explicit Keeper(bool isOnPhone = false) : Member(isOnPhone) {
        signUp("anna");
        tap(MainInterface::PROFILE);
    }

    void tapOn(const Ref<Display>& display) {
        click(middleOnStage(display));
        pass(0);
    }
    // The one on top, where several have the name.
    void tapLast(const Text& name) {
        auto found = all<Display>(stage);
        std::erase_if(found, [&](const auto& one) { return one->name != name; });
        tapOn(found.at(found.size() - 1));
    }
    // What a screen's own message box says, which OK then closes.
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
    // How many analytics records had this tag.
    size_t told(const std::string& tag) const {
        return std::ranges::count_if(server.requests("newAnalyticData"), [&](const auto& request) {
            return std::ranges::any_of(request, [&](const auto& sent) { return sent.second.ends_with(tag); });
        });
    }
    size_t count(const std::string& operation) const { return server.requests(operation).size(); }
};
