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

// How a value becomes a field. Most columns take the plain way; some have a rule of their own.
template <class V> using Reading = void (*)(const Json& value, V& field);
void readField(const Json& value, Text& field);
void readField(const Json& value, int& field);
void readField(const Json& value, unsigned& field);
void readField(const Json& value, double& field);
void readField(const Json& value, bool& field);
void keepsOnNull(const Json& value, Text& field);     // null and missing leave what the record has
void decoded(const Json& value, Text& field);         // a text with the server's codes; defined in text/
void asStoryTime(const Json& value, Text& field);     // "2018-08-25 14:03:09" as 14 digits; all 0 for no time
void asLeadingInteger(const Json& value, int& field); // "2_4" as 2; 0 without digits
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

    // The field's value, as a text.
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

    // One of them is the field. A std::variant would say so better, and take the compiler seconds for each
    // record.
    Field<Text> text;
    Field<int> integer;
    Field<unsigned> natural;
    Field<double> real;
    Field<bool> flag;
};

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

// A record for each row that has its id.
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

// They become the records of a registry, in place of those it had.
template <class T, Repeated repeated, size_t count>
void fill(Registry<T, repeated>& registry, const Json& rows, const Column<T> (&columns)[count],
          Text std::type_identity_t<T>::*id) {
    registry.clear();
    for (const auto& record : recordsOf(rows, columns, id)) registry.add((*record).*id, record);
}
