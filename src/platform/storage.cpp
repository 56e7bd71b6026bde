#include "platform/storage.h"

#include "platform/codecs.h"
#include "platform/loop.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

// The length of the checksum with which the file of a Storage begins: the SHA-1 of the rest of the file, in
// hexadecimal digits. The rest contains the texts, written as in a web address: name=value&name=value.
constexpr size_t DIGEST = 40;

namespace {

void put(std::map<Text, Text>& texts, const Text& key, const Text& text) {
    if (text.isSet())
        texts[key] = text;
    else
        texts.erase(key);
}

} // namespace

Storage::Storage(const Text& name) : file(name + ".store"), texts(stored()) {}

std::map<Text, Text> Storage::stored() const {
    std::map<Text, Text> found;
    try {
        std::string content = Files::read(Files::dataFolder() + file.str());
        std::string variables = content.substr(std::min(DIGEST, content.size()));
        if (content == sha1(variables) + variables)
            for (auto& [key, text] : formDecode(variables)) found[key] = text;
    } catch (const Error&) {
        // Return an empty store: there is no file yet, or it can't be read.
    }
    return found;
}

Text Storage::text(const Text& key) const {
    auto found = texts.find(key);
    return found == texts.end() ? Text() : found->second;
}

bool Storage::setTexts(const std::map<Text, Text>& newTexts) {
    for (const auto& [key, text] : newTexts) {
        put(texts, key, text);
        changes[key] = text;
    }
    return save();
}

bool Storage::clear(const Text& keptKey) {
    const Storage before = *this;
    texts.merge(stored());
    std::erase_if(texts, [&](const auto& entry) {
        if (entry.first == keptKey) return false;
        changes[entry.first] = Text();
        return true;
    });
    const bool isDone = save();
    if (!isDone) *this = before;
    return isDone;
}

bool Storage::save() {
    auto all = stored();
    for (const auto& [key, text] : changes) put(all, key, text);
    FormVariables variables;
    for (auto& [key, text] : all) variables.emplace_back(key.str(), text.str());
    std::string form = formEncode(variables);
    try {
        Files::write(Files::dataFolder() + file.str(), sha1(form) + form);
        changes.clear();
        return true;
    } catch (const Error& error) {
        logLine(error.message);
        return false;
    }
}

Ref<DataFolderLock> DataFolderLock::tryLock() {
    auto lock = make<DataFolderLock>();
    lock->folder = open(Files::dataFolder().c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    // Return an empty Ref only if the folder is locked already. If locking fails for another reason, go on
    // without a lock.
    const bool isTaken =
        lock->folder >= 0 && flock(lock->folder, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
    return isTaken ? Ref<DataFolderLock>() : lock;
}

DataFolderLock::~DataFolderLock() {
    if (folder >= 0) close(folder);
}
