// The part of the wizard for new sleuths where the player spends three points on attributes, with the buttons
// "-" and "+" in a list. A wheel shows the attributes as wedges, which grow with the points. At first, each
// attribute has the value that the profession gives it.
#pragma once

#include "sleuths/ui/attribute_display.h"

class Attribute;

class AttributeWheel : public Display {
public:
    void build(double width, double height, const Text& professionID);
    // Draws list and wheel again in another size. The points stay as the player has spent them.
    void resize(double width, double height);

    // Returns the attributes with the player's points, in new records. A profession can have more attributes
    // than the seven that are shown; those are returned as well.
    AttributeValues getAttributes() const;
    int getPointsLeft() const { return pointsLeft; }

private:
    void createWheel();
    void drawWheel(double x);
    void drawRow(size_t k, const Rect& box);
    size_t shownRows() const;
    Ref<Attribute> attributeAt(size_t k) const;
    void toolTip(size_t k, Event& event);
    void changeAttributeValue(size_t k, int by);

    double pw = 0, ph = 0;
    int pointsLeft = 3;
    AttributeValues attArray; // values that the profession gives
    std::vector<int> userAtt; // the values in `attArray` plus the points that the player has spent
};
