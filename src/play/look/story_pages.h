// A text of the story whose pages fill a box to its lower edge.
//
//     panel->addChild(pagesIn(room, description.textID, description.linked));
#pragma once

#include "play/look/play_look.h"
#include "ui/services/paged_text_control.h"

struct PagesOptions {
    int pageToOpen = 1;
    double opacity = 0; // of the box; 0: the theme's
    bool isConversationText = false;
};

inline Ref<PagedTextControl> pagesIn(const Rect& box, const Text& textID, const Text& text,
                                     const PagesOptions& options = {}) {
    // The control is a line lower than it is asked to be.
    const double spare = PlayLook::font(TextLibrary::LARGE, 0)->lineHeight();
    auto pages = make<PagedTextControl>(textID, text, box.width, box.height + spare, options.pageToOpen,
                                        options.opacity, options.isConversationText);
    pages->name = "description";
    pages->moveTo(box.x, box.y);
    return pages;
}
