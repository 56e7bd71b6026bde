// A display that shows a Bitmap. Many may show the same one, each in its own size. The pointer never hits it:
// what is to be clicked is a plain Display that holds it.
#pragma once

#include "platform/display.h"

class Picture : public Display {
public:
    void build(const Ref<Bitmap>& shownBitmap) { bitmap = shownBitmap; }
    Ref<Bitmap> bitmap; // stays the same

protected:
    void paintOwn(Canvas& canvas, double opacity) const override;
    std::optional<Rect> ownBox() const override;
    bool isOnePicture() const override { return true; }
    bool isTarget() const override { return false; }
};
