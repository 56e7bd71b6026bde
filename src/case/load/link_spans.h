// Puts links into the texts of a story. The server sends the texts without their links, and the links in
// separate lists. For example, one list has the links in the descriptions of all events. These lines put the
// links of one event into its description:
//
//     const LinkSpans spans(section["eventTextEntityArray"], "eventID");
//     spans.link(*event, event->eventId, event->descriptionID);
//
// `link` finds the event's links by `eventId`, and the text of the description by `descriptionID`. It stores
// the finished description in `event`.
#pragma once

#include "case/model/entity.h"
#include "core/columns.h"

class LinkSpans {
public:
    // Groups the links in the texts of one kind of record, for example in the descriptions of all events.
    // `rows` has a row for each link. `ownerKey` is the column with the id of the record or text to which the
    // link belongs, such as "eventID".
    //
    // Create only one object for all records of a kind, because the constructor takes long for a large story.
    LinkSpans(const Json& rows, const char* ownerKey);

    // Returns the rows that have the id `owner` in the column `ownerKey`, in the order in which the server
    // has sent them.
    const std::vector<Json>& rowsOf(const Text& owner) const;
    static TextEntity spanOf(const Json& row);

    // Stores the text with the id `textID` in a record, once with its links and once without them. `owner`
    // says which links belong to the text: the server sends this id with each of them. Usually, it is the
    // record's own id.
    void link(LinkedText& record, const Text& owner, const Text& textID) const;

private:
    std::unordered_map<Text, std::vector<Json>> byOwner;
};

// Reads the records of a section, and adds to each record its links. `textID` is the field with the id of the
// text that contains the links.
template <class T, size_t count>
std::vector<Ref<T>> linkedRecordsOf(const Json& rows, const Column<T> (&columns)[count],
                                    Text std::type_identity_t<T>::*id, const LinkSpans& spans,
                                    Text std::type_identity_t<T>::*textID) {
    auto records = recordsOf(rows, columns, id);
    for (const auto& record : records) spans.link(*record, (*record).*id, (*record).*textID);
    return records;
}
