/*
 * Turns a kind and an id into the name, description or picture to show, or into an open window.
 * Most lookups try `TextEntity::getEntity` first, and then handle relations, help topics and the
 * story itself one by one. The picture functions all start from `pathOf`, which may return a
 * placeholder path; `isPicture` then decides whether that path counts. Several lookups by id know
 * nothing of the kind, so the kind is compared as well.
 */
#include "play/ui/entity_kinds.h"

#include "case/model/case_entity_looks.h"
#include "case/model/case_relations.h"
#include "case/model/current_case.h"
#include "case/model/help_topic.h"
#include "case/model/item.h"
#include "case/model/person.h"
#include "case/state/in_game_script.h"
#include "case/state/relation_instances.h"
#include "play/conversation/known_relations.h"
#include "play/conversation/relation_wheel.h"
#include "play/main_screen_dynamic.h"
#include "play/ui/play_ui.h"
#include "play/ui/texts.h"
#include "text/language_translated_text.h"

namespace {

using PlayUI::storyText;

// Topics have to come first. `getEntity` would answer with the graphic of the present look, but
// small views keep the topic's own `graphicFilePath`. For the story, the id plays no part.
Text pathOf(int kind, const Text& id) {
    if (auto topic = Item::getItemById(id); topic && kind == TextEntity::TOPIC) return topic->graphicFilePath;
    if (auto entity = TextEntity::getEntity(kind, id)) return entity->currentEntityGraphic();
    if (auto help = HelpTopic::getHelpById(id); help && kind == TextEntity::HELP)
        return help->graphicFilePath;
    return kind == TextEntity::STORY ? Global::caseInPlay->CaseClass->Graphic : Text();
}

// Three values mean "no picture": an empty path, `NO_PICTURE` and the silhouette. A door with the
// silhouette therefore gets an unset text from `pictureOf`, and the icon of its kind from
// `pictureOrStandInOf`.
bool isPicture(const Text& path) {
    // Doors without a picture of their own have the path of this silhouette.
    return !path.empty() && path != EntityKinds::NO_PICTURE && path != "/assets/system/doorSilhouette.png";
}

} // namespace

Text EntityKinds::nameOf(int kind, const Text& id) {
    if (auto entity = TextEntity::getEntity(kind, id)) return entity->shownName();
    if (auto relation = CaseRelations::getRelationById(id); relation && kind == TextEntity::PERSONRELATION)
        return KnownRelations::describe(*relation, storyText(relation->sourcetextID) +
                                                       TextIDs::getText(TextIDs::And) +
                                                       storyText(relation->targettextID))
            .title;
    if (auto help = HelpTopic::getHelpById(id); help && kind == TextEntity::HELP)
        return storyText(help->nameID);
    if (kind == TextEntity::STORY) return Global::caseInPlay->CaseClass->Name;
    return TextEntity::getEntityName(kind, id);
}

Text EntityKinds::peopleOfRelation(const Text& relationID, const Text& between, const Text& unknown) {
    const auto relation = CaseRelations::getRelationById(relationID);
    if (!relation) return {};
    auto nameOf = [&](const Text& personID, bool isKnown) {
        return isKnown ? Person::GetNameByPersonID(personID) : unknown;
    };
    const auto known = RelationInstances::getRelationById(relationID);
    return nameOf(relation->sourcePersonID, known && known->sourceKnown) + between +
           nameOf(relation->targetPersonID, known && known->targetKnown);
}

Text EntityKinds::pictureOf(int kind, const Text& id) {
    const Text path = pathOf(kind, id);
    return isPicture(path) ? path : Text();
}

Text EntityKinds::pictureOrStandInOf(int kind, const Text& id) {
    return pathOrStandIn(kind, pathOf(kind, id));
}

Text EntityKinds::pathOrStandIn(int kind, const Text& path) {
    return isPicture(path) ? path : standInOf(kind);
}

// A topic is looked up by the id of an item. Asking for it as an ITEM skips the first line of
// `pathOf`, so `getEntity` supplies the graphic of the present look.
Text EntityKinds::largePictureOf(int kind, const Text& id) {
    return pictureOf(kind == TextEntity::TOPIC ? TextEntity::ITEM : kind, id);
}

EntityKinds::Description EntityKinds::descriptionOf(int kind, const Text& id) {
    auto of = [](const Text& textID, const LinkedText& text) {
        return Description{textID, LanguageTranslatedText::withNames(text.textDescription),
                           text.textEntityDescription};
    };
    if (auto entity = TextEntity::getEntity(kind, id)) {
        auto look = CaseEntityLooks::getEntityLookByEntityLookID(entity->lookID);
        // A look whose description id is "0" has no description of its own to show, so the
        // entity's own text stays in use.
        if (look && entity->lookDescription != "0") return of(entity->lookDescription, *look);
        return of(entity->ownDescriptionID(), *entity);
    }
    if (auto relation = CaseRelations::getRelationById(id); relation && kind == TextEntity::PERSONRELATION) {
        // The second argument can stay empty, because only the body is used here and not the
        // title.
        const Text told = KnownRelations::describe(*relation, {}).body;
        return {"0", told, told};
    }
    if (auto help = HelpTopic::getHelpById(id); help && kind == TextEntity::HELP)
        return {help->textID, storyText(help->textID), storyText(help->textID)};
    return {};
}

void EntityKinds::open(int kind, const Text& id) {
    // Without a main screen nothing opens, not even the wheel of a relation.
    auto screen = MainScreenDynamic::shown();
    if (!screen) return;
    if (kind != TextEntity::PERSONRELATION) return screen->addEntityDisplay(id, kind);
    if (const auto relation = CaseRelations::getRelationById(id))
        RelationWheel::open(relation->sourcePersonID);
}
