/*
 * Keeps the clues of a play in step with the server. `markAsShown` changes the record first and
 * then sends it, so the game sees the discovery without waiting for the answer. The save keeps the
 * clue's id, looks the record up again when the answer comes, and puts the server's date into it.
 */
#include "case/state/clue_instance.h"

#include "case/model/text_entity.h"
#include "core/global.h"
#include "sleuths/model/sleuth_instance.h"

namespace {

using Row = ClueInstance;
constexpr SavedColumn<Row> columns[] = {
    {&Row::caseInstanceId, {"caseInstanceId", LEFT_OUT, "caseInstanceID", "caseInstanceID"}},
    {&Row::clueId, {"clueId", LEFT_OUT, "clueID", "clueID"}},
    {&Row::knownToSleuths, {"knownToSleuths", LEFT_OUT, "knownToSleuths", "knownToSleuths"}},
    {&Row::sleuthDiscoveredId, {LEFT_OUT, LEFT_OUT, "sleuthdiscoveredID", "sleuthDiscoveredID"}},
    {&Row::dateDiscoveredId, {LEFT_OUT, LEFT_OUT, "dateDiscovered", "dateDiscovered"}, SentAs::time},
};

} // namespace

// The save in this file doesn't use `storeEcho`, because its answer has only a date. The calls
// that make a clue known or unknown store whole rows through it.
const RecordKind<Row> ClueInstance::kind = {
    .entityType = TextEntity::CLUE,
    .id = &Row::clueId,
    .play = &Row::caseInstanceId,
    .columns = columns,
    .phpFile = "init/ClueInstanceUpdateInit.php",
    .systemCall = "updateClueInstance",
    .echoVariable = "newDate",
    .storeEcho = addClueToCollection,
    .rule = ResultRule::appliedUnless0,
};

void ClueInstance::readSection(const Json& rows) { kind.fill(clueDictionary, rows); }

void ClueInstance::markAsShown() {
    sleuthDiscoveredId = Global::sleuthToPlayAs->sleuthId;
    knownToSleuths = true;
    // A clue that is shown again keeps its date: only "00000000000000" changes to
    // "99999999999999".
    if (dateDiscoveredId == NOT_FOUND) dateDiscoveredId = JUST_FOUND;
    make<SvrClueInstanceUpdate>(*this)->runServerCall();
}

void SvrClueInstanceUpdate::build(const ClueInstance& row) {
    RecordSave::build(row);
    clueID = row.clueId;
    sent.insert(sent.end(), {{"sleuthDiscoveredId", Global::sleuthToPlayAs->sleuthInstanceId},
                             {"inputedLanguageID", Global::currentLanguageID}});
}

void SvrClueInstanceUpdate::applyEcho(Answer& answer) {
    // Null if the play has no clue with this id. The date is then ignored.
    auto row = Row::getClueInstanceByID(clueID);
    // If the answer has no date, keep the old one.
    if (Text date = answer[Row::kind.echoVariable]; row && date.isSet())
        row->dateDiscoveredId = storyTimeOf(date);
}
