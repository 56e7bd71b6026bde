// The links in the texts of one section, such as "Events". The server sends them as a separate list. Each row
// has the id of the link's owner: the record with the text.
//
//     const LinkSpans spans(section["eventTextEntityArray"], "eventID");
//     spans.link(*event, event->eventId, event->descriptionID);
#pragma once

#include "case/model/entity.h"
#include "core/columns.h"

class LinkSpans {
public:
    // Groups the rows by their owner's id, which is in the column `ownerKey`. Create one object for each
    // section, because a large story has tens of thousands of links.
    LinkSpans(const Json& rows, const char* ownerKey);

    // Returns the rows with the links of this owner, in the order in which the server has sent them.
    const std::vector<Json>& rowsOf(const Text& owner) const;
    static TextEntity spanOf(const Json& row);

    // Adds the links of `owner` to a record, and builds the record's texts from the text with the id
    // `textID`.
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
