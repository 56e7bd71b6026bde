// The records of one kind: by id, in the order in which they were loaded, and by the name that scripts use.
#pragma once

#include "platform/object.h"
#include "platform/text.h"

#include <algorithm>
#include <unordered_map>
#include <vector>

// What happens when an id comes again.
enum class Repeated {
    replacedInPlace, // the later record takes the place of the earlier
    movedToEnd,      // the earlier record goes, the later one is the last
    listedTwice,     // both stay in the list; the later one is found
    firstKept,       // the later record is left out
};

template <class T, Repeated repeated = Repeated::replacedInPlace> class Registry {
public:
    void add(const Text& id, const Ref<T>& record) {
        auto [known, isNew] = places.try_emplace(id, records.size());
        if (!isNew) {
            if (repeated == Repeated::firstKept) return;
            if (repeated == Repeated::replacedInPlace) {
                records[known->second] = record;
                return;
            }
            if (repeated == Repeated::movedToEnd) takeOut(known->second);
            known->second = records.size();
        }
        records.push_back(record);
    }
    void addName(const Text& scriptName, const Ref<T>& record) { names[scriptName] = record; }

    // Empty when there is none.
    Ref<T> find(const Text& id) const {
        auto known = places.find(id);
        return known == places.end() ? Ref<T>() : records[known->second];
    }
    Ref<T> named(const Text& scriptName) const {
        auto known = names.find(scriptName);
        return known == names.end() ? Ref<T>() : known->second;
    }
    bool has(const Text& id) const { return places.count(id); }

    void remove(const Text& id) {
        auto known = places.find(id);
        if (known == places.end()) return;
        size_t place = known->second;
        places.erase(known);
        takeOut(place);
    }
    template <class Condition> void removeIf(Condition condition) {
        std::vector<Text> removed;
        for (const auto& [id, place] : places)
            if (condition(*records[place])) removed.push_back(id);
        for (const Text& id : removed) remove(id);
    }
    void clearNames() { names.clear(); }
    void clear() {
        records.clear();
        places.clear();
        names.clear();
    }

    // In load order.
    const std::vector<Ref<T>>& all() const { return records; }
    auto begin() const { return records.begin(); }
    auto end() const { return records.end(); }
    size_t size() const { return records.size(); }
    bool empty() const { return records.empty(); }

private:
    void takeOut(size_t place) {
        records.erase(records.begin() + place);
        for (auto& [id, at] : places)
            if (at > place) --at;
    }

    std::vector<Ref<T>> records;
    std::unordered_map<Text, size_t> places;
    std::unordered_map<Text, Ref<T>> names;
};
