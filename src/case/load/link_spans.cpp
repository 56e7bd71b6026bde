/*
 * Groups the rows of links by owner once, then turns the rows of one owner into spans and passes
 * them to its record.
 */
#include "case/load/link_spans.h"

LinkSpans::LinkSpans(const Json& rows, const char* ownerKey) {
    for (const Json& row : rows)
        if (Text owner = row[ownerKey].text(); owner.isSet()) byOwner[std::move(owner)].push_back(row);
}

const std::vector<Json>& LinkSpans::rowsOf(const Text& owner) const {
    // Static, so that the returned reference stays valid after the call.
    static const std::vector<Json> none;
    auto rows = byOwner.find(owner);
    return rows == byOwner.end() ? none : rows->second;
}

TextEntity LinkSpans::spanOf(const Json& row) {
    return {row["entityID"].text(), unsigned(row["entityType"].integer()),
            unsigned(row["textStart"].integer()), unsigned(row["textEnd"].integer())};
}

void LinkSpans::link(LinkedText& record, const Text& owner, const Text& textID) const {
    // The spans must be in the record before its description is set up from them.
    for (const Json& row : rowsOf(owner)) record.addTextEntity(spanOf(row));
    record.setupTextEntityDescription(textID);
}
