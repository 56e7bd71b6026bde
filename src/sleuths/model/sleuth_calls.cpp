/*
 * Turns the server's JSON rows about sleuths into records and fills in the requests that load,
 * create, delete and level up sleuths. The column tables pair JSON keys with fields, `recordOf`
 * builds a record from a row with them, and the `add...` helpers store it in static registries.
 * The catalogue readers and the answers to calls share these helpers. The player's own sleuths and
 * those of a story lie in the same registry, so `SvrSleuthInit` and `SvrCaseSleuthInit` coordinate
 * through the counter `answers`.
 */
#include "sleuths/model/sleuth_calls.h"

#include "case/model/case_sleuth.h"
#include "core/columns.h"
#include "core/global.h"
#include "sleuths/model/attribute.h"
#include "sleuths/model/sleuth.h"
#include "sleuths/model/sleuth_instance.h"

namespace {

// Both title keys fill the same field. `keepsOnNull` stops the key that a row lacks from wiping
// the title that the other key has set.
constexpr Column<Sleuth> sleuthColumns[] = {
    {"sleuthID", &Sleuth::sleuthID},
    {"ownerUserID", &Sleuth::ownerUserID},
    {"name", &Sleuth::sleuthName},
    // The server spells the key for a sleuth's title in two ways: with "id" for the player's own sleuths, and
    // with "ID" for the sleuths of a story.
    {"sleuthprefixid", &Sleuth::sleuthTitleID, keepsOnNull},
    {"sleuthprefixID", &Sleuth::sleuthTitleID, keepsOnNull},
    {"sleuthfirstname", &Sleuth::sleuthFirstName},
    {"sleuthlastname", &Sleuth::sleuthLastName},
    {"description", &Sleuth::sleuthDescription},
    {"genderID", &Sleuth::sleuthGenderID},
    {"timePeriodID", &Sleuth::timePeriodID},
    {"professionID", &Sleuth::sleuthProfessionID},
    {"profileID", &Sleuth::sleuthProfileID},
    {"active", &Sleuth::sleuthActiveStatus},
    {"iscase", &Sleuth::caseSleuth},
};

constexpr Column<AvailableAttribute> attributeColumns[] = {
    {"sleuthID", &AvailableAttribute::sleuthID},
    {"attributeID", &AvailableAttribute::AvaliableAtribID},
    {"level", &AvailableAttribute::AvaliableAtribValue},
};

constexpr Column<CaseSleuthProfile> portraitColumns[] = {
    {"sleuthID", &CaseSleuthProfile::sleuthID},
    {"serverFileLocation", &CaseSleuthProfile::serverFileLocation},
};

constexpr Column<CaseSleuth> termsColumns[] = {
    {"sleuthID", &CaseSleuth::SleuthID}, {"starting", &CaseSleuth::Starting},
    {"isLocked", &CaseSleuth::IsLocked}, {"isHidden", &CaseSleuth::IsHidden},
    {"maxCarry", &CaseSleuth::MaxCarry},
};

void addAttributes(Registry<AvailableAttribute>& registry, const Json& rows) {
    for (const Json& row : rows) {
        auto value = recordOf(row, attributeColumns);
        // The row has only the attribute's id, so name and graphic are copied from the `Attribute`
        // records, which must be loaded before. A value with an unknown id is still added, without
        // these two.
        if (auto attribute = Attribute::getAttributeById(value->AvaliableAtribID)) {
            value->nameID = attribute->nameID;
            value->graphic = attribute->graphic;
        }
        registry.add(value->key(), value);
    }
}

void addSleuths(const Json& rows) {
    for (const Json& row : rows) Sleuth::addSleuthToCollection(recordOf(row, sleuthColumns));
}

// Templates go into a registry of their own, so `SvrSleuthInit::takeRows` can empty the other one
// without losing them.
void addTemplates(const Json& rows) {
    for (const Json& row : rows) {
        auto sleuth = recordOf(row, sleuthColumns);
        Sleuth::sleuthTemplateDictionary.add(sleuth->sleuthID, sleuth);
    }
}

// Returns the attributes as the server expects them: "3:5;7:2;" is 5 of attribute 3 and 2 of attribute 7.
template <class Values> Text attributeDataString(const Values& values) {
    // Each value ends with a semicolon, the last one too. Without values the result is empty.
    Text data = "";
    for (const auto& value : values)
        data += value->AvaliableAtribID + ":" + textOf(value->AvaliableAtribValue) + ";";
    return data;
}

} // namespace

void readSleuths(const Json& section) {
    Sleuth::clearSleuthCollections();
    addSleuths(section["SleuthArray"]);
    addAttributes(Sleuth::sleuthAttributeDictionary, section["SleuthAttributes"]);
}

// Removes nothing itself, but relies on `readSleuths` having emptied the templates before.
void readTemplateSleuths(const Json& section) {
    addTemplates(section["SleuthArray"]);
    addAttributes(Sleuth::sleuthTemplateAttributeDictionary, section["SleuthAttributesArray"]);
}

void SvrSleuthInit::build() {
    // If this is 2 and `takeRows` later finds 3, a story's sleuths have arrived in between.
    answersBefore = SvrCaseSleuthInit::answers;
    sent = {{"inputLanguageID", Global::currentLanguageID}};
}

void SvrSleuthInit::takeRows(Answer& answer) {
    // Read both lists first. If one of them is missing, `json` throws an error before any sleuth is removed.
    const Json sleuths = answer.json("Sleuth"), attributes = answer.json("SleuthAttributes");
    // Keep a story's sleuths if they were loaded after this call was sent. In that case the story's page has
    // just opened and needs them.
    auto ofStory = Sleuth::SleuthDictionary.all();
    // `ofStory` is a copy of the list, so erasing here leaves the registry alone. The player's own
    // sleuths are dropped because the answer brings them again. If the counter hasn't changed, the
    // list ends up empty.
    std::erase_if(ofStory, [&](const auto& sleuth) {
        return !sleuth->caseSleuth || answersBefore == SvrCaseSleuthInit::answers;
    });
    // Copy the values before the registry is cleared, because the answer doesn't bring those of
    // the story's sleuths.
    const auto values = Sleuth::sleuthAttributeDictionary.all();
    // Don't call `Sleuth::clearSleuthCollections` here. It also removes the templates for new sleuths, which
    // this answer doesn't have.
    Sleuth::SleuthDictionary.clear();
    Sleuth::sleuthAttributeDictionary.clear();
    addSleuths(sleuths);
    addAttributes(Sleuth::sleuthAttributeDictionary, attributes);
    // Put back the kept sleuths, each with its own attribute values only. The old values of the
    // player's sleuths must not return over the new ones.
    for (const auto& sleuth : ofStory) {
        Sleuth::addSleuthToCollection(sleuth);
        for (const auto& value : values)
            if (value->sleuthID == sleuth->sleuthID)
                Sleuth::sleuthAttributeDictionary.add(value->key(), value);
    }
}

Variables SvrSleuthTemplateInit::variables() const {
    return {{"inputedLanguageID", Global::currentLanguageID}};
}

// Adds to the templates that are already there, without clearing them. The base method passes the
// answer on to the caller, so it runs last, when the records are in place.
void SvrSleuthTemplateInit::serverResponse(Answer& answer) {
    addTemplates(answer.json("Sleuth"));
    addAttributes(Sleuth::sleuthTemplateAttributeDictionary, answer.json("SleuthAttributes"));
    BaseServer::serverResponse(answer);
}

void SvrCaseSleuthInit::build(const Text& sourceCaseID) {
    // The story's id goes out as `ownerUserID`: here the story takes the place of the user who
    // owns the sleuths.
    sent = {{"inputedLanguageID", Global::switchLanguageID}, {"ownerUserID", sourceCaseID}};
}

void SvrCaseSleuthInit::serverResponse(Answer& answer) {
    Json sleuths = answer.json("CaseSleuth");
    // Count only after the list has been read. If it is missing, `json` throws first, and both the
    // counter and the old sleuths stay as they were.
    ++answers;
    Sleuth::clearCaseSleuthCollections();
    addSleuths(sleuths);
    addAttributes(Sleuth::sleuthAttributeDictionary, answer.json("CaseSleuthAttributes"));
    for (const Json& row : answer.json("CaseSleuthProfiles")) {
        auto portrait = recordOf(row, portraitColumns);
        CaseSleuthProfile::caseSleuthProfileDictionary.add(portrait->sleuthID, portrait);
    }
    // Stored by sleuth id, because `CreateGameInstance::build` looks up the terms that way to
    // decide whether a new row starts unlocked or hidden.
    for (const Json& row : answer.json("CaseSleuthArray")) {
        auto terms = recordOf(row, termsColumns);
        CaseSleuth::CaseSleuthDictionary.add(terms->SleuthID, terms);
    }
    BaseServer::serverResponse(answer);
}

void CreateGameSleuth::build(const Sleuth& wanted) {
    // The full name is joined from first and last name; `wanted.sleuthName` isn't used.
    sent = {{"inputedLanguageID", Global::currentLanguageID},
            {"sleuthName", wanted.sleuthFirstName + " " + wanted.sleuthLastName},
            {"sleuthPrefix", wanted.sleuthTitleID},
            {"sleuthFirstName", wanted.sleuthFirstName},
            {"sleuthLastName", wanted.sleuthLastName},
            {"genderID", wanted.sleuthGenderID},
            {"timeperiodID", wanted.timePeriodID},
            {"professionID", wanted.sleuthProfessionID},
            {"attributeDataString", attributeDataString(wanted.sleuthAttributeArray)},
            {"profileID", wanted.sleuthProfileID}};
}

void SvrSleuthDelete::build(const Text& sleuthID) {
    sent = {
        {"inputedLanguageID", Global::currentLanguageID}, {"inputLanguageID", "1"}, {"sleuthID", sleuthID}};
}

void SvrLevelSleuthInit::build(const SleuthInstance& row) {
    // Saves for the same sleuth go out in order, and a newer one may replace one that still waits.
    // Nothing is lost, because each call sends all values of the sleuth, not just the changed
    // ones.
    coalesceKey = saves = "attributes of sleuth " + row.sleuthId;
    sent = {{"inputedLanguageID", Global::currentLanguageID},
            {"sleuthID", row.sleuthId},
            {"updateATR", "1"},
            {"updateOFF", "0"},
            {"attributeDataString", attributeDataString(row.attributeDictionary)},
            {"officeValue", "0"}};
}
