// How much a sleuth has of an attribute: its icon, and beside it "Logic:5". Under the pointer it tells what
// the attribute is good for. Screens show several of them in a grid:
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

// By their ids as texts: "10" comes before "2".
AttributeValues sortedByID(AttributeValues values);
// In that order: what a sleuth has, and what a new sleuth of a profession starts with.
AttributeValues attributesOf(const Text& sleuthID);
AttributeValues startingAttributesOf(const Text& professionID);

struct AttributeGridOptions {
    int columns = 2;
    double width = 0, height = 0; // of a cell
    double gapX = 5, gapY = 5;
    bool isValueOnly = false; // neither name nor description
};
// Line by line, in the order given. Raises an Error for an attribute that the table lacks.
Ref<Display> attributeGrid(const AttributeValues& values, const AttributeGridOptions& options);
