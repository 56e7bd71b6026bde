/*
 * Turns the names that authors write in scripts into ids. Each table entry joins a prefix to up to
 * two look-ups and to the messages for a missing name. `idOf` in preparation.cpp calls the
 * look-ups in order with the same `ScriptName` and takes the first id that is set, so a look-up
 * reports "not found" by returning an unset text. Most look-ups are stamped out from templates,
 * while questions and states have functions of their own. States also depend on which script is
 * running, so their names can't be resolved from the story's records alone.
 */
#include "script/prefixes.h"

#include "case/model/case_events.h"
#include "case/model/case_relations.h"
#include "case/model/chapter.h"
#include "case/model/clue.h"
#include "case/model/introduction.h"
#include "case/model/item.h"
#include "case/model/map/door_data.h"
#include "case/model/map/location.h"
#include "case/model/map/map_data.h"
#include "case/model/map/neighbourhood.h"
#include "case/model/map/room_hover.h"
#include "case/model/note.h"
#include "case/model/person.h"
#include "case/model/solve.h"
#include "case/state/case_result.h"
#include "case/state/media_library_file.h"
#include "case/state/script_flag.h"
#include "case/talk/chase.h"
#include "case/talk/emotion.h"
#include "case/talk/small_talks.h"
#include "case/talk/topic_talks.h"
#include "script/state_machine.h"
#include "sleuths/model/attribute.h"
#include "sleuths/model/gender.h"
#include "sleuths/model/profession.h"
#include "sleuths/model/sleuth_instance.h"
#include "ui/theme/ui_themes.h"

namespace {

// Finds a record by its name and returns its id, or an unset text if there is no such record. `find` is the
// search function of the record's class. `form` chooses the name with underscores or with spaces.
template <auto find, auto id, Text ScriptName::*form> Text idBy(ScriptName& name) {
    // `find` may return any kind of reference that can be tested and dereferenced. `record` holds
    // it until the id has been copied out.
    auto record = find(name.*form);
    return record ? (*record).*id : Text();
}
// For Item.Brass_Key, `find` gets "Brass Key". The result is a plain function pointer known at
// compile time, which is what `Prefix::Lookup` and the constexpr table need.
template <auto find, auto id> constexpr auto spaced = idBy<find, id, &ScriptName::spaced>;
// For Item.Brass_Key, `find` gets "Brass_Key". Entries that use both spellings differ in which one
// comes first: "Door." starts with spaces, "Chapter." with underscores.
template <auto find, auto id> constexpr auto underscored = idBy<find, id, &ScriptName::underscored>;

// Returns the id of the first record with this name, or an unset text. The first call for each script creates
// an index of all names, because a story can have hundreds of records in `registry`.
template <auto& registry, auto nameOf, auto id> Text indexed(ScriptName& name) {
    // The index belongs to the `ScriptName`, and `prepScript` creates a new one for each prefix,
    // so names of different kinds don't mix. Within one table entry, at most one look-up may use
    // `indexed`: a second one with another registry or name field would find the index already
    // filled and search the wrong names.
    if (!name.index) {
        // The size reserves enough buckets to avoid rehashing while the index is filled. With an
        // empty registry the index exists all the same, so it isn't built again for the next name.
        name.index.emplace(registry.size());
        // `try_emplace` keeps the existing entry, so if two records share a name, the one that
        // comes first in the registry wins.
        for (const auto& record : registry)
            name.index->try_emplace(std::invoke(nameOf, *record), (*record).*id);
    }
    // Only the spelling with spaces is tried. A record whose own name contains an underscore isn't
    // found here, and is left to the entry's second look-up.
    auto found = name.index->find(name.spaced);
    return found == name.index->end() ? Text() : found->second;
}

// `getQuestionIDByName` returns the id itself instead of a record, so `idBy`, which reads the id
// from a record's field, doesn't fit here.
Text question(ScriptName& name) { return Solve::getQuestionIDByName(name.spaced); }

// The same name can give different ids in different scripts, because only the states of the
// running script's own entity and hook are searched. The name must match `stateName` with its
// underscores: State.After_Theft doesn't find a state called "After Theft", and the table has no
// second look-up for it.
Text state(ScriptName& name) {
    auto machine = StateMachine::running();
    // The queue is empty when `executeScript` is called directly and no queued script is running.
    // Returning an unset text would make `idOf` complain that the state doesn't exist. The
    // exception gives the real reason, and it leaves `prepScript` before the script can run.
    if (!machine) throw Error("This script has no states to go to.");
    auto script = InGameScript::getScriptByName(machine->EntityType, machine->EntityID, machine->ScriptType,
                                                name.underscored);
    // An unset text makes `idOf` throw, since "State." has neither a second look-up nor a
    // substitute.
    return script ? script->scriptID : Text();
}

// Shared by "Item." and "Topic.", so Item.Brass_Key and Topic.Brass_Key become the same id and
// only the messages for a missing name differ. A script that uses both prefixes builds the index
// twice, once for each.
constexpr auto item = indexed<Item::itemsDictionary, &Item::itemInternalName, &Item::itemID>;
constexpr auto itemByScriptName = underscored<Item::getItemByScriptName, &Item::itemID>;

// clang-format off
constexpr Prefix table[] = {
    {"Location.", indexed<Location::locationDictionary, &Location::name, &Location::locationID>,
     underscored<Location::getLocationByScriptName, &Location::locationID>,
     "Location", "Location doesnt Exist -- LocationNameSpecified: "},
    {"People.", indexed<Person::personDict, &Person::name, &Person::personID>,
     underscored<Person::getPersonByScriptName, &Person::personID>,
     "Person", "Person doesn't exist -- PeopleNameSpecified: "},
    {"Relation.", spaced<CaseRelations::getRelationByScriptCode, &CaseRelations::personRelationID>,
     underscored<CaseRelations::getRelationByScriptCode, &CaseRelations::personRelationID>,
     "Relation", "People Relation doesn't exist -- relationNameSpecified: "},
    {"Clue.", indexed<Clue::clueDictionary, &Clue::name, &Clue::id>,
     underscored<Clue::getClueByScriptName, &Clue::id>,
     "Clue", "Clue doesn't exist -- ClueNameSpecified: "},
    {"Note.", indexed<Note::noteDictionary, &Note::name, &Note::noteID>,
     underscored<Note::getNoteByScriptName, &Note::noteID>,
     "Note", "Note doesn't exist -- NoteNameSpecified: "},
    {"Question.", question, underscored<Solve::getQuestionByScriptName, &Solve::QuestionID>,
     "Question", "Question doesn't exist -- QuestionNameSpecified: ", {.keepsUnderscores = true}},
    {"Event.", spaced<CaseEvents::getEventByName, &CaseEvents::eventId>,
     underscored<CaseEvents::getEventByScriptName, &CaseEvents::eventId>,
     "Event", "Event doesn't exist -- EventNameSpecified: "},
    {"Door.", spaced<DoorData::getDoorByInternalName, &DoorData::doorID>,
     underscored<DoorData::getDoorByScriptName, &DoorData::doorID>,
     "Door", "Door doesn't exist -- DoorNameSpecified: "},
    {"Neighbourhood.", spaced<Neighbourhood::getNeighbourhoodByInternalName, &Neighbourhood::neighbourhoodID>,
     underscored<Neighbourhood::getNeighbourhoodByInternalName, &Neighbourhood::neighbourhoodID>,
     "Neighbourhood", "Neighbourhood doesn't exist -- NeigbourhoodNameSpecified: "},
    {"Room.", nullptr, nullptr, nullptr, nullptr, {.instead = "null", .keepsUnderscores = true}},
    {"Hovers.", spaced<RoomHover::getHoverByInternalName, &RoomHover::roomHoverID>,
     underscored<RoomHover::getHoverByScriptName, &RoomHover::roomHoverID>,
     "Hover", "Hover doesn't exist -- HoverNameSpecified: ", {.quote = ""}},
    {"Item.", item, itemByScriptName, "Item", "Item doesn't exist -- ItemNameSpecified: "},
    {"Topic.", item, itemByScriptName, "Topic", "Topic doesn't exist -- TopicNameSpecified: "},
    {"Introduction.", spaced<Introduction::getIntroductionByInternalName, &Introduction::IntroductionID>,
     underscored<Introduction::getIntroductionByInternalName, &Introduction::IntroductionID>,
     "Introduction", "Introduction doesn't exist -- IntroductionNameSpecified: ", {.instead = "null"}},
    {"Solution.", spaced<CaseResult::getResultByInternalName, &CaseResult::ResultID>,
     underscored<CaseResult::getResultByScriptName, &CaseResult::ResultID>,
     "Solution", "Case Result Solution doesn't exist -- SolutionNameSpecified: "},
    {"Profession.", spaced<Profession::getProfessionByInternalName, &Profession::professionID>,
     underscored<Profession::getProfessionByScriptName, &Profession::professionID>,
     "Profession", "Profession doesn't exist -- ProfessionNameSpecified: "},
    {"Attribute.", spaced<Attribute::getAttributeByInternalName, &Attribute::attributeID>,
     underscored<Attribute::getAttributeByScriptName, &Attribute::attributeID>,
     "Attribute", "Attribute doesn't exist -- AttributeNameSpecified: "},
    {"Gender.", spaced<Gender::getGenderByInternalName, &Gender::Id>,
     underscored<Gender::getGenderByScriptName, &Gender::Id>,
     "Gender", "Gender doesn't exist -- GenderNameSpecified: "},
    {"State.", state, nullptr,
     "State", "State doesn't exist -- stateNameSpecified: ", {.keepsUnderscores = true}},
    {"Flag.", indexed<ScriptFlag::scriptFlagDictionary, &ScriptFlag::internalName, &ScriptFlag::scriptFlagID>,
     underscored<ScriptFlag::getScriptFlagByScriptName, &ScriptFlag::scriptFlagID>,
     "Flag", "Script Flag doesn't exist -- ScriptFlagNameSpecified: "},
    {"SmallTalk.", underscored<SmallTalks::getSmallTalkByScriptName, &SmallTalks::smallTalkID>,
     spaced<SmallTalks::getSmallTalkByScriptName, &SmallTalks::smallTalkID>,
     "Small Talk", "Small Talk doesn't exist -- smallTalkNameSpecified: ",
     {.text = "Small talk does not exist. "}},
    {"TopicTalk.", underscored<TopicTalks::getTopicTalkByScriptName, &TopicTalks::topicTalkID>,
     spaced<TopicTalks::getTopicTalkByScriptName, &TopicTalks::topicTalkID>,
     "Topic Talk", "Topic Talk doesn't exist -- topicTalkNameSpecified: ",
     {.text = "Topic talk does not exist. "}},
    {"Chapter.", underscored<Chapter::getChapterByScriptName, &Chapter::chapterID>,
     spaced<Chapter::getChapterByScriptName, &Chapter::chapterID>,
     "Chapter", "Chapter doesn't exist -- ChapterNameSpecified: "},
    {"Media.", underscored<MediaLibraryFile::getSoundByScriptName, &MediaLibraryFile::soundFileID>,
     spaced<MediaLibraryFile::getSoundByScriptName, &MediaLibraryFile::soundFileID>,
     nullptr, "Media doesn't exist -- Script Name specified: ",
     {.title = "Checking media script name", .text = "That media doesn't seem to exist. "}},
    {"ActionSequence.", underscored<ActionSequence::getActionByInternalName, &ActionSequence::actionID>, nullptr,
     nullptr, "Action Sequence doesn't exist -- Script Name specified: ",
     {.title = "Checking action sequence script name", .text = "That action sequence doesn't seem to exist. "}},
    {"Map.", spaced<MapData::getMapByInternalName, &MapData::mapID>,
     underscored<MapData::getMapByInternalName, &MapData::mapID>,
     "Map", "Map doesn't exist -- MapNameSpecified: "},
    {"Theme.", spaced<UIThemes::getThemeByInternalName, &UIThemes::themeID>,
     underscored<UIThemes::getThemeByInternalName, &UIThemes::themeID>,
     "Theme", "Theme doesn't exist -- ThemeNameSpecified: "},
    {"Emotion.", spaced<Emotion::getEmotionByInternalName, &Emotion::emotionID>,
     underscored<Emotion::getEmotionByInternalName, &Emotion::emotionID>,
     "Emotion", "Emotion doesn't exist -- EmotionNameSpecified: "},
    {"Avatar.", spaced<SleuthInstance::getSleuthInstanceByScriptName, &SleuthInstance::sleuthId>,
     underscored<SleuthInstance::getSleuthInstanceByScriptName, &SleuthInstance::sleuthId>,
     nullptr, nullptr, {.instead = ""}},
};
// clang-format on

} // namespace

// `prepScript` handles the prefixes in table order, so later entries see a text in which earlier
// names are already ids. Some entries never stop a script. For Room.Cellar, `idOf` skips both null
// look-ups, shows no message because `report` is null, and returns "null". An unknown Avatar name
// becomes an empty text, because `instead` is "" there and not a null pointer.
std::span<const Prefix> prefixes() { return table; }
