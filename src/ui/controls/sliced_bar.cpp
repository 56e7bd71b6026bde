#include "ui/controls/sliced_bar.h"

void SlicedBar::build(const Slices& slices, bool horizontal) {
    isHorizontal = horizontal;
    start = make<Picture>(slices.start);
    middle = make<Picture>(slices.middle);
    end = make<Picture>(slices.end);
}

double SlicedBar::lengthOf(const Ref<Picture>& picture) const {
    const Rect& box = picture->measured();
    return isHorizontal ? box.width : box.height;
}

void SlicedBar::place(const Ref<Picture>& picture, double at) {
    picture->moveTo(isHorizontal ? at : 0, isHorizontal ? 0 : at);
}

void SlicedBar::setLength(double newLength) {
    if (length == newLength) return;
    length = newLength;
    if (length <= 0) return removeChildren();
    if (children().empty())
        for (const auto& slice : {middle, start, end}) addChild(slice);
    // If the bar is too short for both ends, first place its parts as if there were room for both. At the end
    // of this function, `setScale` squeezes the whole bar to its real length.
    double fullLength = std::max(length, startLength() + endLength());
    place(end, fullLength - endLength());
    // Let the middle reach one unit under each end, so that there is no gap.
    place(middle, startLength() - 1);
    double between = fullLength - startLength() - endLength() + 2;
    if (isHorizontal)
        middle->setWidth(between);
    else
        middle->setHeight(between);
    double squeeze = length / fullLength;
    setScale(isHorizontal ? squeeze : 1, isHorizontal ? 1 : squeeze);
}
