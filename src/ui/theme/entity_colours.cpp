/*
 * Looks up colours and icon paths for kinds of entities in the current theme. A constant table
 * links each kind to members of the theme class, and the lookups read these from
 * `Global::UIController` at each call, so no colour is stored here when the theme changes. `inkOf`
 * chooses between the plain and the lighter colour by the brightness of the theme's list
 * background.
 */
#include "ui/theme/entity_colours.h"

#include "case/model/text_entity.h"
#include "ui/theme/ui_theme_controller.h"

namespace {

using Theme = UIThemeController;

struct Kind {
    int kind;
    double Theme::*colour;
    Text Theme::*standIn = nullptr;
};

constexpr Kind kinds[] = {
    {TextEntity::PERSON, &Theme::entityPeopleColour, &Theme::peopleImage},
    {TextEntity::LOCATION, &Theme::entityLocationColour, &Theme::directoryImage},
    {TextEntity::ITEM, &Theme::entityItemsColour, &Theme::inventoryImage},
    {TextEntity::TOPIC, &Theme::entityTopicsColour, &Theme::topicItemImage},
    {TextEntity::EVENT, &Theme::entityEventsColour, &Theme::eventImage},
    {TextEntity::CLUE, &Theme::entityClueColour, &Theme::cluesImageActive},
    {TextEntity::PERSONRELATION, &Theme::entityPeopleRelationsColour, &Theme::peopleRelationsButton},
    {TextEntity::NOTES, &Theme::entityNotesColour, &Theme::notesImageActive},
    {TextEntity::ROOMDOOR, &Theme::entityNeighbourhoodColour},
    {TextEntity::ROOMHOVER, &Theme::entityNeighbourhoodColour},
    {TextEntity::NEIGHBOURHOOD, &Theme::entityNeighbourhoodColour},
    {TextEntity::LOCATIONTYPE, &Theme::entityLocationTypeColour},
    {TextEntity::HELP, &Theme::entityHelpTopicsColour},
    {TextEntity::STORY, &Theme::entityCaseColour},
    {TextEntity::INTRODUCTION, &Theme::entityBriefingColour},
};

const Kind* rowOf(int kind) {
    auto row = std::ranges::find(kinds, kind, &Kind::kind);
    return row == std::end(kinds) ? nullptr : row;
}

} // namespace

int EntityKinds::colourOf(int kind) {
    auto row = rowOf(kind);
    return row ? int((*Global::UIController).*row->colour) : 0;
}

int EntityKinds::lightInkOf(int kind) {
    constexpr double TOWARDS_WHITE = 0.45;
    int ink = 0;
    // Moves each channel 45% of the way to 0xFF and drops the fraction: 0 becomes 114 (0x72), and
    // 0xFF stays as it is. An unknown kind has the colour 0, so it gives 0x727272.
    for (int shift : {16, 8, 0})
        ink |= int(std::lerp(colourOf(kind) >> shift & 0xFF, 0xFF, TOWARDS_WHITE)) << shift;
    return ink;
}

int EntityKinds::inkOf(int kind) {
    const int ground = int(Global::UIController->entityListBodyColour);
    // The three channels must add up to more than 288 to count as light, so 0x606060 is still
    // dark.
    const bool isLight = (ground >> 16 & 0xFF) + (ground >> 8 & 0xFF) + (ground & 0xFF) > 3 * 0x60;
    return isLight ? colourOf(kind) : lightInkOf(kind);
}

Text EntityKinds::standInOf(int kind) {
    auto row = rowOf(kind);
    return row && row->standIn ? (*Global::UIController).*row->standIn : Text();
}
