// The links in the texts of one section. They come as a list of their own, in which each row names its owner.
#pragma once

#include "case/model/entity.h"
#include "core/columns.h"

class LinkSpans {
public:
    // Groups the rows by their owners, once: a large story has tens of thousands.
    LinkSpans(const Json& rows, const char* ownerKey);

    // In their order.
    const std::vector<Json>& rowsOf(const Text& owner) const;
    static TextEntity spanOf(const Json& row);

    // Gives a record the spans of an owner, and builds its linked text from the text with this id.
    void link(LinkedText& record, const Text& owner, const Text& textID) const;

private:
    std::unordered_map<Text, std::vector<Json>> byOwner;
};

// The records of a section, each with the links in the text that one of its fields names.
template <class T, size_t count>
std::vector<Ref<T>> linkedRecordsOf(const Json& rows, const Column<T> (&columns)[count],
                                    Text std::type_identity_t<T>::*id, const LinkSpans& spans,
                                    Text std::type_identity_t<T>::*textID) {
    auto records = recordsOf(rows, columns, id);
    for (const auto& record : records) spans.link(*record, (*record).*id, (*record).*textID);
    return records;
}
