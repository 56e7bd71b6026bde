// Fills a record from a row that the server has sent. A table of columns says which key of the row belongs to
// which field of the record:
//
//     constexpr Column<Item> itemColumns[] = {
//         {"itemID", &Item::itemID},
//         {"weight", &Item::weight},
//         {"attribution", &Item::attribution, keepsOnNull},
//     };
//
//     Ref<Item> item = recordOf(row, itemColumns);
//
// Numbers and texts are converted to the type of the field. If the row has no value for a field, or null, a
// text usually becomes unset and a number becomes 0. There are exceptions, for example:
// - A `double` becomes NaN if the row doesn't have the key at all.
// - `keepsOnNull` leaves the field as it was.
#pragma once

#include "core/json.h"
#include "core/registry.h"

#include <span>

// A function that reads a JSON value into a field. A column uses `readField`, unless it names another
// function, such as `keepsOnNull`.
template <class V> using Reading = void (*)(const Json& value, V& field);
void readField(const Json& value, Text& field);
void readField(const Json& value, int& field);
void readField(const Json& value, unsigned& field);
void readField(const Json& value, double& field);
void readField(const Json& value, bool& field);
void keepsOnNull(const Json& value, Text& field); // leaves the field as it is if the value is null or missing
// Reads a text, and replaces the server's codes in it, such as "|apo;" for an apostrophe. This function is
// defined in text_utility.cpp.
void decoded(const Json& value, Text& field);
// Turns "2018-08-25 14:03:09" into "20180825140309". If the value isn't a time, the result is 14 zeros.
void asStoryTime(const Json& value, Text& field);
void asLeadingInteger(const Json& value, int& field); // "2_4" becomes 2; 0 if there is no number
Text storyTimeOf(const Text& serverTime);

template <class T> struct Column {
    template <class Base, class V>
    constexpr Column(const char* key, V Base::*field, std::type_identity_t<Reading<V>> reading = readField)
        : key(key) {
        set(Field<V>{field, reading});
    }

    void read(const Json& value, T& record) const {
        text.read(value, record);
        integer.read(value, record);
        natural.read(value, record);
        real.read(value, record);
        flag.read(value, record);
    }

    // Returns the value of this column's field as a text.
    Text textIn(const T& record) const {
        return text.reading      ? record.*text.member
               : integer.reading ? textOf(record.*integer.member)
               : natural.reading ? textOf(record.*natural.member)
               : real.reading    ? textOf(record.*real.member)
                                 : textOf(int(record.*flag.member));
    }

    const char* key;

private:
    template <class V> struct Field {
        V T::*member = nullptr;
        Reading<V> reading = nullptr;

        void read(const Json& value, T& record) const {
            if (reading) reading(value, record.*member);
        }
    };
    constexpr void set(Field<Text> field) { text = field; }
    constexpr void set(Field<int> field) { integer = field; }
    constexpr void set(Field<unsigned> field) { natural = field; }
    constexpr void set(Field<double> field) { real = field; }
    constexpr void set(Field<bool> field) { flag = field; }

    // A column uses only one of these five members: the one for the type of its field. A std::variant would
    // show this better, but would take the compiler seconds longer for each kind of record.
    Field<Text> text;
    Field<int> integer;
    Field<unsigned> natural;
    Field<double> real;
    Field<bool> flag;
};

// What `readRow` does with a field whose key is missing from the row. Use `kept` to change an existing record
// with a row that has only some of its fields.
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

template <class T, size_t count>
std::vector<Ref<T>> recordsOf(const Json& rows, const Column<T> (&columns)[count],
                              Text std::type_identity_t<T>::*id) {
    std::vector<Ref<T>> records;
    records.reserve(rows.size());
    for (const Json& row : rows)
        if (auto record = recordOf(row, columns); ((*record).*id).isSet())
            records.push_back(std::move(record));
    return records;
}

template <class T, Repeated repeated, size_t count>
void fill(Registry<T, repeated>& registry, const Json& rows, const Column<T> (&columns)[count],
          Text std::type_identity_t<T>::*id) {
    registry.clear();
    for (const auto& record : recordsOf(rows, columns, id)) registry.add((*record).*id, record);
}
