/*
 * Turns the rows of the catalogue's tables about sleuths into records in the registries of their
 * classes. A column list pairs the name of each JSON column with the member that receives its
 * value, and the read function hands this list to `fill` or `recordOf`. Tables with a single id
 * column as the key go through `fill`. Genders, professions and attributes are passed one by one
 * to a function of their own class, and two tables build their key from two columns.
 */
#include "sleuths/model/sleuth_tables.h"

#include "case/model/time_period.h"
#include "core/columns.h"
#include "sleuths/model/attribute.h"
#include "sleuths/model/gender.h"
#include "sleuths/model/profession.h"
#include "sleuths/model/sleuth_history.h"
#include "sleuths/model/sleuth_prefix.h"
#include "sleuths/model/sleuth_profile.h"

namespace {

// The string is the column's name in the server's row, and the pointer is the member that receives
// the value. The two can differ: `serverFileLocation` ends up in `Graphic`. Renaming a member is
// harmless, but the string has to match the data.
constexpr Column<TimePeriod> timePeriodColumns[] = {
    {"timePeriodId", &TimePeriod::Id},
    {"nameID", &TimePeriod::NameID},
    {"serverFileLocation", &TimePeriod::Graphic},
    {"active", &TimePeriod::active},
};
constexpr Column<Gender> genderColumns[] = {
    {"genderID", &Gender::Id},     {"timePeriodID", &Gender::TimeperiodId},
    {"nameID", &Gender::NameID},   {"internalName", &Gender::internalName},
    {"graphic", &Gender::Graphic},
};
constexpr Column<Profession> professionColumns[] = {
    {"professionID", &Profession::professionID},
    {"timePeriodID", &Profession::timeperiod},
    {"nameID", &Profession::NameID},
    {"internalName", &Profession::internalName},
    {"descriptionID", &Profession::descriptionID},
    {"graphic", &Profession::graphic},
};
constexpr Column<Attribute> attributeColumns[] = {
    {"attributeID", &Attribute::attributeID},
    {"nameID", &Attribute::nameID},
    {"descriptionID", &Attribute::descriptionID},
    {"internalName", &Attribute::internalName},
    {"graphic", &Attribute::graphic},
    {"colour", &Attribute::colour},
};
constexpr Column<ProfessionAttribute> professionAttributeColumns[] = {
    {"professionID", &ProfessionAttribute::ProfessionID},
    {"attributeID", &ProfessionAttribute::AttributeID},
    {"startingValue", &ProfessionAttribute::AttributeValue},
};
constexpr Column<SleuthProfile> portraitColumns[] = {
    {"profileID", &SleuthProfile::ProfileID},
    {"graphic", &SleuthProfile::Graphic},
    {"genderID", &SleuthProfile::GenderID},
    {"packID", &SleuthProfile::PackID},
};
constexpr Column<PortraitPack> packColumns[] = {{"packID", &PortraitPack::PackID}};
// This table spells its column `packid`, while the tables of portraits and packs use `packID`.
constexpr Column<UserPortraitPack> ownedPackColumns[] = {{"packid", &UserPortraitPack::PackID}};
// `titleformat` fills an int, whose values are the `TITLEFORMAT_` constants of `SleuthPrefix`. The
// other columns fill texts.
constexpr Column<SleuthPrefix> prefixColumns[] = {
    {"prefixID", &SleuthPrefix::PrefixID},         {"nameID", &SleuthPrefix::NameID},
    {"titleformat", &SleuthPrefix::TitleFormat},   {"genderID", &SleuthPrefix::GenderID},
    {"professionID", &SleuthPrefix::ProfessionID}, {"timePeriodID", &SleuthPrefix::TimePeriodID},
};
constexpr Column<SleuthHistory> historyColumns[] = {
    {"sleuthID", &SleuthHistory::sleuthID},
    {"careerCase", &SleuthHistory::careerCase},
    {"playedCase", &SleuthHistory::playedCase},
    {"result", &SleuthHistory::result},
};

} // namespace

void readTimePeriods(const Json& rows) {
    fill(TimePeriod::TimePeriodDictionary, rows, timePeriodColumns, &TimePeriod::Id);
}

void readGenders(const Json& rows) {
    // The loop below only adds records, so genders that are absent from the new rows would remain
    // without this step. The same goes for professions and attributes.
    Gender::GenderDictionary.clearKeepingNames();
    for (const Json& row : rows) Gender::addToGenderCollections(recordOf(row, genderColumns));
}

void readProfessions(const Json& rows) {
    Profession::ProfessionDictionary.clearKeepingNames();
    for (const Json& row : rows) Profession::addToProfessionCollections(recordOf(row, professionColumns));
}

void readAttributes(const Json& rows) {
    Attribute::attributeDictionary.clearKeepingNames();
    for (const Json& row : rows) Attribute::addToAttributeCollections(recordOf(row, attributeColumns));
}

// Links professions to their attributes. A profession can have several attributes and an attribute
// can belong to several professions, so neither id is enough as a key.
void readProfessionAttributes(const Json& rows) {
    ProfessionAttribute::professionDictionary.clear();
    for (const Json& row : rows) {
        auto value = recordOf(row, professionAttributeColumns);
        // Profession "3" with attribute "7" gets the key "3:7". A lookup has to join the ids in
        // the same order.
        ProfessionAttribute::professionDictionary.add(value->ProfessionID + ":" + value->AttributeID, value);
    }
}

void readPortraits(const Json& rows) {
    fill(SleuthProfile::sleuthProfileDictionary, rows, portraitColumns, &SleuthProfile::ProfileID);
}

void readPortraitPacks(const Json& rows) {
    fill(PortraitPack::ProfilePackDict, rows, packColumns, &PortraitPack::PackID);
}

void readOwnedPortraitPacks(const Json& rows) {
    fill(UserPortraitPack::ownedPacks, rows, ownedPackColumns, &UserPortraitPack::PackID);
}

void readSleuthPrefixes(const Json& rows) {
    fill(SleuthPrefix::sleuthPrefixDictionary, rows, prefixColumns, &SleuthPrefix::PrefixID);
}

void readSleuthHistory(const Json& rows) {
    SleuthHistory::sleuthHistoryDict.clear();
    for (const Json& row : rows) {
        auto story = recordOf(row, historyColumns);
        // The key uses the place in the career, not the story: the third story of sleuth "12" is
        // "12:3". A sleuth who plays one story at two places in the career therefore keeps both
        // entries.
        SleuthHistory::sleuthHistoryDict.add(story->sleuthID + ":" + story->careerCase, story);
    }
}
