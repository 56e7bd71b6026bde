// Where the player spends three points on the attributes of a profession. They stand in a list with "-" and
// "+", and on a wheel as wedges that grow with them.
#pragma once

#include "sleuths/ui/attribute_display.h"

class Attribute;

class AttributeWheel : public Display {
public:
    void build(double width, double height, const Text& professionID);
    // The points stay as they are spent.
    void resize(double width, double height);

    // New records, also of the attributes beyond the seven that it shows.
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
    AttributeValues attArray; // what the profession brings
    std::vector<int> userAtt; // and what the player has made of each
};
