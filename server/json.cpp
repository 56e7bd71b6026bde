/*
 * Writes records as JSON with RapidJSON's streaming writer, and reads stored records back through
 * a parsed document. The public functions each own a buffer and a writer, and share the helpers
 * that write a text, a record or a list. A text that isn't UTF-8 ends the writing with an
 * exception, so no partial JSON is returned.
 */
#include "server/json.h"

#include <rapidjson/document.h>
#include <rapidjson/writer.h>
#include <stdexcept>

namespace server {

namespace {

using Writer = rapidjson::Writer<rapidjson::StringBuffer, rapidjson::UTF8<>, rapidjson::UTF8<>,
                                 rapidjson::CrtAllocator, rapidjson::kWriteValidateEncodingFlag>;

void writeText(Writer& writer, const std::string& text) {
    if (!writer.String(text.data(), rapidjson::SizeType(text.size())))
        throw std::invalid_argument("A text is not UTF-8.");
}

// `mayHoldJson` decides whether a leading "=" has a meaning. Answers use the default;
// `storedJsonOf` passes false, so that such a name is kept whole and `recordOf` gets it back.
void write(Writer& writer, const Record& record, bool mayHoldJson = true) {
    writer.StartObject();
    for (const auto& [name, value] : record) {
        const bool isJson = mayHoldJson && name.starts_with(AS_JSON);
        writeText(writer, isJson ? name.substr(1) : name);
        // `RawValue` doesn't check that the value is valid JSON. Whoever sets a name with "=" must
        // ensure that, or the whole answer is broken.
        if (isJson)
            writer.RawValue(value.data(), value.size(), rapidjson::kStringType);
        else
            writeText(writer, value);
    }
    writer.EndObject();
}

void write(Writer& writer, const Rows& rows) {
    writer.StartArray();
    for (const Record& row : rows) write(writer, row);
    writer.EndArray();
}

} // namespace

// Lets the writer judge the text with the same check that `writeText` relies on, and drops the
// output.
bool isUtf8(const std::string& text) {
    rapidjson::StringBuffer unused;
    Writer writer(unused);
    return writer.String(text.data(), rapidjson::SizeType(text.size()));
}

std::string jsonOf(const Record& record) {
    rapidjson::StringBuffer text;
    Writer writer(text);
    write(writer, record);
    return text.GetString();
}

std::string jsonOf(const Rows& rows) {
    rapidjson::StringBuffer text;
    Writer writer(text);
    write(writer, rows);
    return text.GetString();
}

std::string jsonOf(const Sections& sections) {
    rapidjson::StringBuffer text;
    Writer writer(text);
    writer.StartObject();
    // The names in `sections` say where the lists belong. "CaseTags.caseTagArray" is the list `caseTagArray`
    // in the object `CaseTags`, and a list whose name has no dot is outside these objects. `sections` is
    // sorted by name, so all lists of an object follow each other.
    std::string openObject;
    for (const auto& [name, rows] : sections) {
        size_t dot = name.find('.');
        std::string object = dot == name.npos ? "" : name.substr(0, dot);
        // Close the old object before opening the next. For "A.x", "A.y", "b", the object `A`
        // opens once, gets both lists, and closes before `b`.
        if (object != openObject && !openObject.empty()) writer.EndObject();
        if (object != openObject && !object.empty()) {
            writeText(writer, object);
            writer.StartObject();
        }
        openObject = object;
        // Without a dot, `npos` + 1 wraps to 0, so the whole name is written.
        writeText(writer, name.substr(dot + 1));
        write(writer, rows);
    }
    if (!openObject.empty()) writer.EndObject();
    writer.EndObject();
    return text.GetString();
}

std::string jsonTextsOf(const Rows& rows) {
    rapidjson::StringBuffer text;
    Writer writer(text);
    writer.StartArray();
    // Each row is encoded twice: first as an object, then as a text, which escapes its quotes.
    for (const Record& row : rows) writeText(writer, jsonOf(row));
    writer.EndArray();
    return text.GetString();
}

std::string storedJsonOf(const Record& record) {
    rapidjson::StringBuffer text;
    Writer writer(text);
    write(writer, record, false);
    return text.GetString();
}

Record recordOf(const std::string& json) {
    rapidjson::Document document;
    document.Parse<rapidjson::kParseValidateEncodingFlag>(json.c_str());
    // This also catches JSON that can't be parsed, because the document then stays null.
    if (!document.IsObject()) throw std::invalid_argument("A record is broken.");
    Record record;
    for (const auto& [name, value] : document.GetObject()) {
        if (!value.IsString()) throw std::invalid_argument("A record is broken.");
        record.emplace(std::string(name.GetString(), name.GetStringLength()),
                       std::string(value.GetString(), value.GetStringLength()));
    }
    return record;
}

} // namespace server
