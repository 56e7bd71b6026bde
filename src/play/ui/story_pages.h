// Shows a text of the story in a box, page by page. The pages fill the box. For this, `pagesIn` has to add
// `spareHeight`, the height of one line: a PagedTextControl makes its pages one line shorter than the height
// that it is given.
//
//     panel->addChild(pagesIn(room, description.textID, description.linked));
#pragma once

#include "play/ui/play_ui.h"
#include "ui/services/paged_text_control.h"

inline Ref<PagedTextControl> pagesIn(const Rect& box, const Text& textID, const Text& text,
                                     const PagesOptions& options = {}) {
    auto pages = make<PagedTextControl>(textID, text, box.width, box.height + PagedTextControl::spareHeight(),
                                        options);
    pages->name = "description";
    pages->moveTo(box.x, box.y);
    return pages;
}
