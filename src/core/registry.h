// A Registry holds records of one kind, such as the items of a story. It finds a record by its id or by its
// name in scripts, and lists the records in the order in which they were loaded.
#pragma once

#include "platform/object.h"
#include "platform/text.h"

#include <algorithm>
#include <functional>
#include <unordered_map>
#include <vector>

// What happens when a new record has the same id as an earlier one. Each registry chooses one of these rules.
// "The list" is what a loop over the registry goes through.
enum class Repeated {
    replacedInPlace, // the new record takes the old one's place in the list
    movedToEnd,      // the old record is removed, and the new one comes last
    listedTwice,     // the registry lists the old and the new record; `find` returns the new one
    earlierListed,   // if an id is added again, `find` returns the last record, but loops visit the first
    firstKept,       // the new record is ignored
};

template <class T, Repeated repeated = Repeated::replacedInPlace> class Registry {
public:
    void add(const Text& id, const Ref<T>& record) {
        auto [entry, isNew] = known.try_emplace(id, Known{record, records.size()});
        if (!isNew) {
            if (repeated == Repeated::firstKept) return;
            auto& [found, place] = entry->second;
            found = record;
            if (repeated == Repeated::earlierListed) return;
            if (repeated == Repeated::replacedInPlace) {
                records[place] = record;
                return;
            }
            if (repeated == Repeated::movedToEnd) takeOut(place);
            place = records.size();
        }
        records.push_back(record);
    }
    void addName(const Text& scriptName, const Ref<T>& record) { names[scriptName] = record; }

    // Return a record by its id, or by its name in scripts. Empty if there is none.
    Ref<T> find(const Text& id) const {
        auto entry = known.find(id);
        return entry == known.end() ? Ref<T>() : entry->second.record;
    }
    Ref<T> named(const Text& scriptName) const {
        auto entry = names.find(scriptName);
        return entry == names.end() ? Ref<T>() : entry->second;
    }
    // Returns the first record in the list whose `member` has this value. `member` points to a field or to a
    // method without parameters.
    template <class Member, class Value> Ref<T> first(Member member, const Value& value) const {
        auto found =
            std::find_if(begin(), end(), [&](auto& record) { return std::invoke(member, *record) == value; });
        return found == end() ? Ref<T>() : *found;
    }
    bool has(const Text& id) const { return known.count(id); }

    void remove(const Text& id) {
        auto entry = known.find(id);
        if (entry == known.end()) return;
        size_t place = entry->second.place;
        known.erase(entry);
        takeOut(place);
    }
    template <class Condition> void removeIf(Condition condition) {
        std::vector<Text> removed;
        for (const auto& [id, entry] : known)
            if (condition(*entry.record)) removed.push_back(id);
        for (const Text& id : removed) remove(id);
    }
    void clearNames() { names.clear(); }
    void clear() {
        clearKeepingNames();
        names.clear();
    }
    // Removes all records, so that they can be loaded again, for example in another language. Only `named`
    // still returns the old records, because scripts may use their names in the previous language.
    void clearKeepingNames() {
        records.clear();
        known.clear();
    }

    // Give the records in the order in which they were loaded.
    const std::vector<Ref<T>>& all() const { return records; }
    auto begin() const { return records.begin(); }
    auto end() const { return records.end(); }
    size_t size() const { return records.size(); }
    bool empty() const { return records.empty(); }

private:
    struct Known {
        Ref<T> record; // the record that `find` returns
        size_t place;  // index of its entry in `records`
    };

    void takeOut(size_t place) {
        records.erase(records.begin() + place);
        for (auto& [id, entry] : known)
            if (entry.place > place) --entry.place;
    }

    std::vector<Ref<T>> records;
    std::unordered_map<Text, Known> known;
    std::unordered_map<Text, Ref<T>> names;
};
