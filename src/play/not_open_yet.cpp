/*
 * Shows a small message box with the title and a "coming soon" text.
 */
#include "play/not_open_yet.h"

#include "text/text_ids.h"
#include "ui/services/manage_message_box.h"

void screenNotOpenYet(const Text& title) {
    ManageMessageBox::addMsgBoxToStage(title, TextIDs::getText(TextIDs::FeatureComingSoon),
                                       {.width = 420, .height = 180});
}
