// A small display that shows how much a sleuth has of an attribute: the icon, and a text such as "Logic:5". A
// box explains the attribute when the player points at the display. Screens show several attributes in a
// grid:
//
//     put(*panel, attributeGrid(attributesOf(sleuthID), {.columns = 2, .width = 180, .height = 30}), 5, 5);
#pragma once

#include "platform/display.h"
#include "sleuths/model/sleuth.h"

class AttributeDisplay : public Display {
public:
    void build(const Text& iconPath, const Text& attributeName, const Text& value, const Text& hoverText,
               double width, double height, bool isValueOnly = false);

private:
    void showHoverBox();

    Text hoverString;
};

using AttributeValues = std::vector<Ref<AvailableAttribute>>;

// Sorts attributes by their ids. The ids are compared as texts, so "10" comes before "2".
AttributeValues sortedByID(AttributeValues values);
// Returns the attributes of a sleuth, sorted by sortedByID().
AttributeValues attributesOf(const Text& sleuthID);
// Returns the attributes with which a new sleuth of this profession starts, sorted by sortedByID().
AttributeValues startingAttributesOf(const Text& professionID);

struct AttributeGridOptions {
    int columns = 2;
    double width = 0, height = 0; // size of each attribute in the grid
    double gapX = 5, gapY = 5;
    bool isValueOnly = false; // shows neither the attribute's name nor its description
};
// Returns a grid that shows these attributes row by row, in the given order. Throws an Error if an attribute
// doesn't exist.
Ref<Display> attributeGrid(const AttributeValues& values, const AttributeGridOptions& options);
