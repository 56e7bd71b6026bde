/*
 * Keeps the registries of sleuths and templates, and works out the names and the portrait that a
 * sleuth is shown with. A sleuth stores only ids for gender, time period, profession and portrait,
 * so these are looked up at each call, and a missing record gives a substitute text or picture.
 */
#include "sleuths/model/sleuth.h"

#include "case/model/case_sleuth.h"
#include "case/model/time_period.h"
#include "case/model/upper_layers.h"
#include "sleuths/model/gender.h"
#include "sleuths/model/profession.h"
#include "sleuths/model/sleuth_profile.h"
#include "sleuths/model/texts.h"
#include "text/language_translated_text.h"

namespace {

// Returns the name of the record with this id in the player's language, or the text `missing` if there is no
// such record.
template <class Table> Text nameIn(const Table& table, const Text& id, const TextID& missing) {
    auto entry = table.find(id);
    return entry ? LanguageTranslatedText::getTextByID(entry->NameID) : TextIDs::getText(missing);
}

} // namespace

Text Sleuth::genderName() const {
    return nameIn(Gender::GenderDictionary, sleuthGenderID, TextIDs::MissingGender);
}

Text Sleuth::timePeriodName() const {
    return nameIn(TimePeriod::TimePeriodDictionary, timePeriodID, TextIDs::MissingTimePeriod);
}

Text Sleuth::sleuthProfessionName() const {
    return nameIn(Profession::ProfessionDictionary, sleuthProfessionID, TextIDs::MissingProfession);
}

const Text& Sleuth::baseGraphic() const {
    // Static, because the function returns a reference that must outlive the call.
    static const Text notFound = "/assets/system/file_not_found.png";
    auto ofStory = CaseSleuthProfile::caseSleuthProfileDictionary.find(sleuthID);
    // The story's portrait counts only for a sleuth whom a story provides. A player's own sleuth
    // with the same id keeps the chosen portrait.
    if (caseSleuth && ofStory) return ofStory->serverFileLocation;
    auto chosen = SleuthProfile::sleuthProfileDictionary.find(sleuthProfileID);
    return chosen ? chosen->Graphic : notFound;
}

void Sleuth::addSleuthToCollection(const Ref<Sleuth>& sleuth) {
    // The full name is put together only here, so a later change to the first or last name doesn't
    // reach `sleuthName`.
    sleuth->sleuthName = sleuth->sleuthFirstName + " " + sleuth->sleuthLastName;
    SleuthDictionary.add(sleuth->sleuthID, sleuth);
}

void Sleuth::clearCaseSleuthCollections() {
    // Removes only the story's sleuths. The player's own stay, and so do the records in
    // `sleuthAttributeDictionary`.
    SleuthDictionary.removeIf([](const Sleuth& sleuth) { return sleuth.caseSleuth; });
}

void Sleuth::clearSleuthCollections() {
    SleuthDictionary.clear();
    sleuthAttributeDictionary.clear();
    sleuthTemplateDictionary.clear();
    sleuthTemplateAttributeDictionary.clear();
}

std::vector<Ref<AvailableAttribute>> Sleuth::copyTemplateAttribute(const Text& templateID) {
    std::vector<Ref<AvailableAttribute>> copies;
    for (const auto& value : sleuthTemplateAttributeDictionary) {
        // In this registry, `sleuthID` holds the id of the template.
        if (value->sleuthID != templateID) continue;
        // The new records can be changed without touching the template. Their `sleuthID` isn't
        // filled in, so `key()` doesn't name a sleuth yet.
        auto copy = copies.emplace_back(make<AvailableAttribute>());
        copy->AvaliableAtribID = value->AvaliableAtribID;
        copy->AvaliableAtribValue = value->AvaliableAtribValue;
    }
    return copies;
}

Ref<EntityWithLooks> UpperLayers::sleuth(const Text& id) { return Sleuth::getSleuthByID(id); }
