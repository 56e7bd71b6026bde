// The built-in theme. It says how a play looks, except where the story has a theme of its own. Some controls
// of the hub use it too. A theme has pictures, colours and sizes for elements, which are parts of the screen.
//
// The colours and sizes are in this file. Some pictures are in server/assets/theme/, each named after its
// element. The others are made from the icons that server/theme/icons.txt lists.
#include "server/tables/theme.h"

#include "server/assets.h"
#include "server/tables/tables.h"

namespace server {

namespace {

// Some elements have a size instead of a colour. Their rows look like {"borderWidth", SIZE, "8"}: `SIZE` is
// in the place of the colour, and the size is in the place of the opacity.
constexpr const char* SIZE = "0";

constexpr struct {
    const char *element, *colour, *opacity;
} COLOURS[] = {
    {"borderWidth", SIZE, "8"},

    {"entityListBody", "0x161D25", "0.95"},
    {"entityListBorder", "0x8F720C", "1"},
    {"entityListText", "0xEAD9B3", "1"},
    {"entityListSelText", "0xFFCB00", "1"},
    {"entityListSelBackground", "0x1B5561", "1"},
    {"entityListHoverBackground", "0x2B3540", "1"},

    {"checkMarkFillColor", "0xF7ECD2", "1"},
    {"checkMarkBorderColor", "0x8F720C", "1"},
    {"checkMarkBorderThickness", SIZE, "2"},

    // The background of a page of text, and the page's corner, which the player clicks to turn the page
    {"pagedSprite", "0xFDF8EA", "1"},
    {"pagingSprite", "0xC29D0F", "1"},

    {"notificationBkgd", "0x0D1217", "0.95"},
    {"mainNotification", "0x1F2932", "0.95"},
    {"notificationBorder", "0x8F720C", "1"},
    {"notificationTitle", "0xEAD9B3", "1"},

    // The box that describes a thing under the mouse pointer, and the panel that slides up from the lower
    // edge of the screen to show a thing
    {"contextTopBar", "0x0D1217", "1"},
    {"contextBody", "0xEAD9B3", "1"},
    {"tooltipBackground", "0x0D1217", "0.95"},
    {"tooltipDescription", "0xEAD9B3", "1"},
    {"tooltipExtraText", "0xF3D774", "1"},

    {"door", "0xFFCB00", "0.25"},

    {"convoPersonBkgd", "0x0A0405", "0"},

    {"chapBkgd", "0x170B0A", "1"},
    {"briefingEntityListPadding", SIZE, "7"},
    {"chapterScreenBorder", "0xC29D0F", "0.8"},
    {"chapterScreenFill", "0x0A0405", "0.6"},

    {"invCombineHighlight", "0x2194A5", "0.7"},
    {"invMainHighlight", "0xC29D0F", "0.7"},
    {"invGroundHighlight", "0x2F7F57", "0.8"},
    {"solveBkgd", "0x12181F", "1"},
    {"solveBody", "0xF7ECD2", "1"},

    {"settingBkgd", "0x12181F", "0.95"},
    {"settingDivider", "0xC29D0F", "0.8"},

    // A colour for each kind of thing, for example for the links to people. The colours down to `entityHelp`
    // must be readable on a white page as well as on a dark panel, so they have about the same brightness.
    {"entityPeople", "0x3A8F41", "1"},
    {"entityLocation", "0x4778CC", "1"},
    {"entityKnownItem", "0x9B7C02", "1"}, // for items
    {"entityItems", "0xCD6201", "1"},     // for topics of conversation, not for items
    {"entityEvents", "0xD1538D", "1"},
    {"entityClue", "0xE2484E", "1"},
    {"entityPeopleRelations", "0xB063B9", "1"},
    {"entityNeighbourhood", "0x866FDC", "1"},
    {"entityLocationType", "0x008BB0", "1"},
    {"entityHelp", "0x008F7E", "1"},
    {"entityNotes", "0xA08D77", "1"},
    {"entityBrief", "0x8A3A1E", "1"}, // background of the title "Known from the start" in the briefing
    {"entityCases", "0xF3D774", "1"}, // the story's title and the score
    {"entityTaskDefaultColour", "0xEAD9B3", "1"},
    {"entityTaskCompleteColour", "0x7CC69B", "1"},
    {"entityTaskNoCompleteColour", "0xE98B80", "1"},
};

// A point in some of the pictures, in pixels from the top left corner:
// - in a cursor, the point that lies at the pointer's position
// - in the pictures of the clock, the point around which the hands turn
constexpr struct {
    const char *picture, *x, *y;
} POINTS[] = {
    {"clockFace", "30", "30"},
    {"clockHourHand", "4", "16"},
    {"clockMinuteHand", "4", "22"},

    {"UICursor", "1", "1"},
    {"buttonCursor", "2", "2"},
    {"textCursor", "12", "16"},
    {"peopleCursor", "1", "1"},
    {"itemCursor", "1", "1"},
    {"locationCursor", "1", "1"},
    {"clueCursor", "1", "1"},
    {"eventCursor", "1", "1"},
    {"helpCursor", "1", "1"},
    {"doorCursor", "1", "1"},
    {"talkToCursor", "1", "1"},
    {"useInteractCursor", "1", "1"},
    {"searchCursor", "1", "1"},
    {"getItemCursor", "1", "1"},
    {"soundCursor", "1", "1"},
    {"moveCursor", "20", "20"},
    {"goLeftCursor", "20", "20"},
    {"goRightCursor", "20", "20"},
    {"goForwardCursor", "20", "20"},
    {"turnAroundCursor", "20", "20"},
    {"goUpCursor", "20", "20"},
    {"goDownCursor", "20", "20"},
    {"resizeCursorLeft", "20", "20"},
    {"resizeCursorRight", "20", "20"},
    {"scrollHorizontalCursor", "20", "20"},
    {"scrollVerticalCursor", "20", "20"},
};

constexpr std::string_view PICTURES = "assets/theme/";

std::string themeID(Tables& tables) { return tables.idOf("theme", "Desk"); }
// Returns the id of an element of the theme, such as "clockFace". If a story has a theme of its own, the
// element has the same id there.
std::string elementID(Tables& tables, std::string_view name) { return tables.idOf("theme element", name); }

Rows themes(Tables& tables) {
    return {{{"themeID", themeID(tables)},
             {"timePeriodID", "0"},
             {"caseID", "0"},
             {"caseCityID", "0"},
             {"adminID", "0"},
             {"defaultTheme", "1"},
             {"nameID", "0"},
             {"internalName", "Desk"},
             {"descriptionID", "0"}}};
}

std::string elementOf(std::string_view picture) {
    picture.remove_prefix(PICTURES.size());
    return std::string(picture.substr(0, picture.find('.')));
}

Rows pictures(Tables& tables) {
    Rows rows;
    const std::string theme = themeID(tables);
    for (const std::string& picture : Assets::ownPictures(PICTURES))
        rows.push_back({{"elementID", elementID(tables, elementOf(picture))},
                        {"mediaID", "0"},
                        {"themeID", theme},
                        {"attribution", ""},
                        {"attributionurl", ""},
                        {"mediaPath", "/" + picture}});
    return rows;
}

struct Property {
    std::string element, colour, opacity;
};

std::vector<Property> properties() {
    std::vector<Property> all;
    for (const auto& [element, colour, opacity] : COLOURS) all.push_back({element, colour, opacity});
    for (const auto& [picture, x, y] : POINTS) {
        all.push_back({picture + std::string("OffsetX"), SIZE, x});
        all.push_back({picture + std::string("OffsetY"), SIZE, y});
    }
    return all;
}

Rows colours(Tables& tables) {
    Rows rows;
    const std::string theme = themeID(tables);
    for (const Property& property : properties())
        rows.push_back({{"elementID", elementID(tables, property.element)},
                        {"opacity", property.opacity},
                        {"colour", property.colour},
                        {"themeID", theme}});
    return rows;
}

Rows elements(Tables& tables) {
    Rows rows;
    auto add = [&](const std::string& name) {
        rows.push_back({{"elementID", elementID(tables, name)}, {"internalName", name}});
    };
    for (const std::string& picture : Assets::ownPictures(PICTURES)) add(elementOf(picture));
    for (const Property& property : properties()) add(property.element);
    return rows;
}

constexpr Table tables[] = {
    {"DefaultThemeData.themeArray", themes},
    {"DefaultThemeData.mediaArray", pictures},
    {"DefaultThemeData.elementPropertiesArray", colours},
    {"DefaultThemeData.elementsArray", elements},
};

} // namespace

std::string themeElementID(Database& database, ThemePart part, const std::string& name) {
    bool exists =
        part == ThemePart::picture && !Assets::ownPictures(std::string(PICTURES) + name + ".png").empty();
    for (const Property& property : properties())
        exists |= property.element == name &&
                  part == (property.colour == SIZE ? ThemePart::size : ThemePart::colour);
    return exists ? database.idOf("", "theme element", name) : "";
}

constinit const std::span<const Table> themeTables = tables;

} // namespace server
