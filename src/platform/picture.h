// A display that shows a Bitmap. Many Pictures may show the same Bitmap, each in its own size. A Picture
// itself never gets clicks: to make it clickable, put it into a plain Display and listen there.
#pragma once

#include "platform/display.h"

class Picture : public Display {
public:
    void build(const Ref<Bitmap>& shownBitmap) { bitmap = shownBitmap; }
    Ref<Bitmap> bitmap; // never changes after `build`

protected:
    void paintOwn(Canvas& canvas, double opacity) const override;
    std::optional<Rect> ownBox() const override;
    bool isOnePicture() const override { return true; }
    bool isTarget() const override { return false; }
};
