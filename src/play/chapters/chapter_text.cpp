/*
 * Lays out a panel and its text from the given size of the screen, and keeps nothing for later
 * calls.
 */
#include "play/chapters/chapter_text.h"

#include "play/ui/framed_panel.h"
#include "ui/services/paged_text_control.h"

using namespace PlayUI;

void drawChapterText(Display& screen, double width, double height, const Text& textID, const Text& text,
                     const Callback& onClose) {
    if (text.empty()) return void(screen.addChild(dimLayer(width, height, 0.5)));
    const double panelWidth = std::round(0.7 * width), panelHeight = std::round(0.75 * height);
    auto panel = make<FramedPanel>(panelWidth, panelHeight, Ground{theme().conversationBkgrdImage});
    panel->showOver(screen, width, height, 0.5);
    panel->addCloseButton(onClose);
    // Starts the text a tenth down the panel, or lower if the content area requires it. In a panel
    // 600 high, that is usually 60, which leaves 510 for the text and 30 below it.
    const double top = std::max(std::round(0.1 * panelHeight), panel->contentArea().y - 5);
    put(*panel,
        make<PagedTextControl>(textID, text, 0.9 * panelWidth, 0.95 * panelHeight - top,
                               PagesOptions{.enlargesFewWords = true}),
        std::round(0.05 * panelWidth), top);
}
