// A value in a JSON document: a text, a number, a list, an object and so on.
//
//     const Json items = Json::parse(text)["items"];
//     for (const Json& item : items) names.push_back(item["name"].text());
//
// Copies are cheap. The document lives as long as one of its values is held.
#pragma once

#include "platform/object.h"
#include "platform/text.h"

class Json {
public:
    Json() = default;
    // Reads a JSON document. Throws an Error if the text isn't valid JSON.
    static Json parse(const Text& document);

    bool isMissing() const { return !value; }
    bool isNull() const;
    bool isText() const;
    bool isNumber() const;
    bool isList() const;
    bool isObject() const;

    // Returns the value as a text. Numbers, true and false are converted. Unset for null, lists, objects and
    // missing values.
    Text text() const;
    // Returns a number, also if it is written as a text. True counts as 1; false, null and an empty or blank
    // text count as 0. NaN for everything else, and if the value is missing.
    double number() const;
    // Returns `number()` without its fraction: 12.7 and the text "12.7" both give 12. If the number is too
    // large for an `int`, only its lowest 32 bits are left. 0 if `number()` returns NaN or infinity.
    int integer() const;

    // Return a member of an object, or an element of a list. If there is none, the result is a missing value.
    Json operator[](const char* key) const;
    Json operator[](size_t index) const;
    size_t size() const;

    class Iterator {
    public:
        Iterator(const Json& list, size_t index) : list(list), index(index) {}
        Json operator*() const { return list[index]; }
        Iterator& operator++() {
            ++index;
            return *this;
        }
        bool operator!=(const Iterator& other) const { return index != other.index; }

    private:
        const Json& list;
        size_t index;
    };
    Iterator begin() const { return {*this, 0}; }
    Iterator end() const { return {*this, size()}; }

private:
    Json(Ref<Object> document, const void* value) : document(std::move(document)), value(value) {}

    Ref<Object> document;
    const void* value = nullptr;
};
