// A value in a JSON document, cheap to copy; the document lives as long as one of its values is held. Reading
// keeps the difference between a number, a text, null and what is missing.
#pragma once

#include "platform/object.h"
#include "platform/text.h"

class Json {
public:
    Json() = default;
    // Raises an Error when the text is no JSON.
    static Json parse(const Text& document);

    bool isMissing() const { return !value; }
    bool isNull() const;
    bool isText() const;
    bool isNumber() const;
    bool isList() const;
    bool isObject() const;

    // A number as its decimal text; unset for null and for what is missing, and for lists and objects.
    Text text() const;
    // A numeric text as its number; 0 for null, NaN for what is missing or no number.
    double number() const;
    // The same without its fraction, in 32 bits; 0 for what is no number.
    int integer() const;

    // Of an object: the member, or a missing value. Of a list: its elements.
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
