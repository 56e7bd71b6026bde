/*
 * Ties the record of a picture or sound to the server and counts its showings. A showing is
 * counted in a copy, which is sent; the answer then comes back through `updateMediaInstance`,
 * which puts the new record in place of the old one.
 */
#include "case/state/media_instance.h"

#include "case/model/text_entity.h"

namespace {

using Row = MediaInstance;
// The author and the size have a name only in the last place, that of the story's download, so a
// save neither sends them nor gets them back.
constexpr SavedColumn<Row> columns[] = {
    {&Row::caseinstanceid, {"caseInstanceID", "caseinstanceid", LEFT_OUT, "caseInstanceID"}},
    {&Row::graphicID, {"mediaID", "mediaid", LEFT_OUT, "serverGraphicFileID"}},
    {&Row::seenCount, {"seenCount", "seencount", LEFT_OUT, "seenCount"}},
    {&Row::currentState, {"currentState", "currentstate", LEFT_OUT, "currentstate"}},
    {&Row::attributionText, {LEFT_OUT, LEFT_OUT, LEFT_OUT, "attributionText"}},
    {&Row::attributionURL, {LEFT_OUT, LEFT_OUT, LEFT_OUT, "attributionURL"}},
    {&Row::width, {LEFT_OUT, LEFT_OUT, LEFT_OUT, "width"}},
    {&Row::height, {LEFT_OUT, LEFT_OUT, LEFT_OUT, "height"}},
};

} // namespace

const RecordKind<Row> MediaInstance::kind = {
    .entityType = TextEntity::MEDIA,
    .id = &Row::graphicID,
    .play = &Row::caseinstanceid,
    .columns = columns,
    .phpFile = "user/userMediaInstanceUpdate.php",
    .systemCall = "updateMediaInstance",
    .echoVariable = "userMediaInstances",
    .storeEcho = updateMediaInstance,
};

void MediaInstance::readSection(const Json& rows) { kind.fill(mediaInstanceDictionary, rows); }

// Without an old record, the width and height stay as they are in `row`, which is NAN unless
// something has set them.
void MediaInstance::updateMediaInstance(const Ref<MediaInstance>& row) {
    if (auto old = getMediaInstanceByID(row->graphicID)) {
        row->width = old->width;
        row->height = old->height;
    }
    addMediaInstanceToCollection(row);
}

// With a `seenCount` of 3, the copy is sent with 4 while this record stays at 3. At INT32_MAX the
// count stays put, since one more would overflow, but the call is still made.
void MediaInstance::countShowing() const {
    MediaInstance seen = *this;
    if (seen.seenCount < INT32_MAX) ++seen.seenCount;
    make<UserMediaInstanceUpdate>(seen)->runServerCall();
}
