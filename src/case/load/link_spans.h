// The links in the texts of one section of a story, such as "Events":
//
//     const LinkSpans spans(section["eventTextEntityArray"], "eventID");
//     spans.link(*event, event->eventId, event->descriptionID);
//
// The server sends the links as a list beside the records of the section. Each link has the id of its owner,
// which is usually the record whose text contains the link.
#pragma once

#include "case/model/entity.h"
#include "core/columns.h"

class LinkSpans {
public:
    // Groups the links by the ids of their owners, which are in the column `ownerKey`. Create only one object
    // for each section, because the constructor takes long for a large story.
    LinkSpans(const Json& rows, const char* ownerKey);

    // Returns the rows with the links of this owner, in the order in which the server has sent them.
    const std::vector<Json>& rowsOf(const Text& owner) const;
    static TextEntity spanOf(const Json& row);

    // Adds the links of `owner` to a record. Then stores two versions of the text with the id `textID` in the
    // record: one with the links, and one without them.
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
