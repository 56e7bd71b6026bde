#include "case/state/play_call.h"

#include "core/current_play.h"
#include "sleuths/model/sleuth_instance.h"
#include "text/language_translated_text.h"

PlayCall::PlayCall(const char* phpFile, const char* systemCall, ResultRule rule)
    : Repeatable(phpFile, systemCall),
      play(Global::currentCaseInstance),
      rule(rule) {}

bool PlayCall::isInProgress() const { return Global::sleuthToPlayAs && !begun.isOver(); }

Text PlayCall::entityRecord(int kind, const Text& id) const {
    // Treat all notes as one record, because a call about one note can also change the notes above and below
    // it.
    if (kind == TextEntity::NOTES) return ofPlay("the note tree");
    return ofPlay("entity " + textOf(kind == TextEntity::TOPIC ? TextEntity::ITEM : kind) + ":" + id);
}

void PlayCall::savesEntity(int kind, const Text& id) {
    saves = entityRecord(kind, id);
    coalesceKey = id;
    // Send all saves of items one after the other: a UserItemInstanceDropAllUpdate changes all carried items,
    // so the server must handle all earlier saves first. Topics are included: they are stored as items.
    if (kind == TextEntity::ITEM || kind == TextEntity::TOPIC) group = ofPlay("the items");
}

bool PlayCall::applies(const Answer& answer) const {
    if (!isInProgress()) return false;
    if (rule == ResultRule::any) return true;
    return rule == ResultRule::appliedUnless0 ? answer.result() != 0 : answer.result() == 1;
}

void PlayCall::echoed(Answer& answer) {
    if (applies(answer)) applyEcho(answer);
}

void PlayCall::serverResponse(Answer& answer) {
    if (rule == ResultRule::stopsUnless1 && answer.result() != 1)
        throw Error("Server call failed. Error: " +
                    LanguageTranslatedText::getTextByID(answer["message"]).str());
    if (applies(answer)) applyAlways(answer);
    BaseServer::serverResponse(answer);
}
