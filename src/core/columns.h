// How a server's row fills a record: a table of columns for each answer that carries one.
//
//     constexpr Column<Item> itemColumns[] = {
//         {"itemID", &Item::itemID},
//         {"weight", &Item::weight},
//         {"attribution", &Item::attribution, keepsOnNull},
//     };
//
// Every key of the table is assigned, there or not: a missing one gives an unset text, 0, or for a real NaN;
// null gives an unset text or 0. A value becomes what its field is: a number its decimal text, a numeric text
// a number.
#pragma once

#include "core/json.h"
#include "core/registry.h"

#include <span>

// A rule of its own for one text column.
using Reading = void (*)(const Json& value, Text& field);
void keepsOnNull(const Json& value, Text& field); // null and missing leave what the record has
void decoded(const Json& value, Text& field);     // a text with the server's codes; defined in text/
void asStoryTime(const Json& value, Text& field); // "2018-08-25 14:03:09" as 14 digits; all 0 for no time
Text storyTimeOf(const Text& serverTime);

template <class T> struct Column {
    template <class Base, class V>
    constexpr Column(const char* key, V Base::*field, Reading reading = nullptr)
        : key(key),
          reading(reading) {
        set(static_cast<V T::*>(field));
    }

    void read(const Json& value, T& record) const;

    const char* key;

private:
    constexpr void set(Text T::*field) { text = field; }
    constexpr void set(int T::*field) { integer = field; }
    constexpr void set(unsigned T::*field) { natural = field; }
    constexpr void set(double T::*field) { real = field; }
    constexpr void set(bool T::*field) { flag = field; }

    // One of them is the field. A std::variant would say so better, and take the compiler seconds for each
    // record.
    Text T::*text = nullptr;
    int T::*integer = nullptr;
    unsigned T::*natural = nullptr;
    double T::*real = nullptr;
    bool T::*flag = nullptr;
    Reading reading;
};

void readField(const Json& value, Text& field);
void readField(const Json& value, int& field);
void readField(const Json& value, unsigned& field);
void readField(const Json& value, double& field);
void readField(const Json& value, bool& field);

template <class T> void Column<T>::read(const Json& value, T& record) const {
    if (reading)
        reading(value, record.*text);
    else if (text)
        readField(value, record.*text);
    else if (integer)
        readField(value, record.*integer);
    else if (natural)
        readField(value, record.*natural);
    else if (real)
        readField(value, record.*real);
    else
        readField(value, record.*flag);
}

// What happens to the fields whose keys a row doesn't have. A row that tells only a part of a record that is
// known keeps them.
enum class Missing { emptied, kept };

template <class T>
void readRow(const Json& row, T& record, std::span<const Column<std::type_identity_t<T>>> columns,
             Missing missing = Missing::emptied) {
    for (const auto& column : columns) {
        Json value = row[column.key];
        if (value.isMissing() && missing == Missing::kept) continue;
        column.read(value, record);
    }
}

template <class T, size_t count> Ref<T> recordOf(const Json& row, const Column<T> (&columns)[count]) {
    auto record = make<T>();
    readRow(row, *record, columns);
    return record;
}

// The rows become the records of a registry, in place of those it had.
template <class T, Repeated repeated, size_t count>
void fill(Registry<T, repeated>& registry, const Json& rows, const Column<T> (&columns)[count], Text T::*id) {
    registry.clear();
    for (const Json& row : rows) {
        auto record = recordOf(row, columns);
        registry.add((*record).*id, record);
    }
}
