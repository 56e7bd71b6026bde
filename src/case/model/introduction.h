// An introduction: the text that the player reads at the start of the story. A story can have several, and
// scripts can choose one of them for a play.
#pragma once

#include "case/model/entity.h"
#include "core/lifetime.h"
#include "core/registry.h"

class Introduction : public Entity {
public:
    Text IntroductionID;
    Text IntroductionNameID, IntroductionTextID;
    Text IntroductionInternalName; // name of the introduction in scripts

    static inline OfPlay<Registry<Introduction, Repeated::movedToEnd>> IntroductionDictionary;

    static Ref<Introduction> getIntroductionByIntroductionID(const Text& id) {
        return IntroductionDictionary.find(id);
    }
    static Ref<Introduction> getIntroductionByInternalName(const Text& name) {
        return IntroductionDictionary.first(&Introduction::IntroductionInternalName, name);
    }
    static Text getIntroductionIDByInternalName(const Text& name) {
        auto introduction = getIntroductionByInternalName(name);
        return introduction ? introduction->IntroductionID : Text();
    }
    // Returns the introduction that is used unless a script has chosen another one. This is the introduction
    // named "Default", or else the first in the list. Empty if the story has no introductions.
    static Ref<Introduction> getDefaultIntroduction() {
        auto named = getIntroductionByInternalName("Default");
        return named || IntroductionDictionary.empty() ? named : IntroductionDictionary.all().front();
    }
};
