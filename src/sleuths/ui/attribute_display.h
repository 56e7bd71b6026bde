// A small display that shows how much a sleuth has of an attribute: the icon, and beside it a text such as
// "Logic:5". If the player points at it, a box explains the attribute. Screens show several of them in a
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

// Sorts attributes by their ids as texts: "10" comes before "2".
AttributeValues sortedByID(AttributeValues values);
// Return attributes, sorted by sortedByID(): the first function those of a sleuth, the second those with
// which a new sleuth of this profession starts.
AttributeValues attributesOf(const Text& sleuthID);
AttributeValues startingAttributesOf(const Text& professionID);

struct AttributeGridOptions {
    int columns = 2;
    double width = 0, height = 0; // of each attribute in the grid
    double gapX = 5, gapY = 5;
    bool isValueOnly = false; // shows neither the attribute's name nor its description
};
// Returns a grid with these attributes, in the given order and row by row. Raises an Error if an attribute
// doesn't exist.
Ref<Display> attributeGrid(const AttributeValues& values, const AttributeGridOptions& options);
