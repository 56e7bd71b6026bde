// The briefing with which a sleuth starts the story. A story can have several.
#pragma once

#include "case/model/entity.h"
#include "core/lifetime.h"
#include "core/registry.h"

class Introduction : public Entity {
public:
    Text IntroductionID;
    Text IntroductionNameID, IntroductionTextID;
    Text IntroductionInternalName; // as scripts write it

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
    // For a sleuth that no introduction was chosen for; empty when the story has none.
    static Ref<Introduction> getDefaultIntroduction() {
        auto named = getIntroductionByInternalName("Default");
        return named || IntroductionDictionary.empty() ? named : IntroductionDictionary.all().front();
    }
};
