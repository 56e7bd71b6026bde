// Shows a text of the story in a box, page by page.
//
//     panel->addChild(pagesIn(room, description.textID, description.linked));
#pragma once

#include "play/ui/play_ui.h"
#include "ui/services/paged_text_control.h"

inline Ref<PagedTextControl> pagesIn(const Rect& box, const Text& textID, const Text& text,
                                     const PagesOptions& options = {}) {
    // A PagedTextControl leaves one line of its height free. `spareHeight` makes up for this.
    auto pages = make<PagedTextControl>(textID, text, box.width, box.height + PagedTextControl::spareHeight(),
                                        options);
    pages->name = "description";
    pages->moveTo(box.x, box.y);
    return pages;
}
