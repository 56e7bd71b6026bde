#include "tests/rough/census.h"

#include "platform/object.h"

#include <atomic>
#include <cstring>
#include <cxxabi.h>
#include <dlfcn.h>
#include <link.h>
#include <mutex>
#include <unordered_map>

namespace {

std::atomic<bool> isActive;
thread_local bool isThreadCounted, isCensusAtWork;
std::mutex blocksMutex; // other threads can delete blocks too
// A pointer, because blocks are still created and deleted before and after the life of a static object.
std::unordered_map<const void*, size_t>* sizeOfBlock;

// Locks the list of blocks. While a thread holds this lock, the blocks of memory that it creates are not
// counted: they belong to the census, and to count them, the thread would need the same lock again.
struct BlocksLock {
    BlocksLock() { isCensusAtWork = true; }
    ~BlocksLock() { isCensusAtWork = false; }
    std::lock_guard<std::mutex> lock{blocksMutex};
};

// The part of memory with the program's tables of virtual functions and its type_infos. The loader has filled
// it in and then made it read-only.
struct Tables {
    Tables() { dl_iterate_phdr(&find, this); }
    static int find(dl_phdr_info* program, size_t, void* own) {
        for (const auto* part = program->dlpi_phdr; part < program->dlpi_phdr + program->dlpi_phnum; ++part)
            if (part->p_type == PT_GNU_RELRO) {
                auto& tables = *static_cast<Tables*>(own);
                tables.begin = program->dlpi_addr + part->p_vaddr;
                tables.end = tables.begin + part->p_memsz;
            }
        return 1; // stop here: the program comes first, then its libraries
    }
    bool hold(uintptr_t address) const { return address >= begin + sizeof address && address < end; }
    uintptr_t begin = 0, end = 0;
};

uintptr_t wordAt(uintptr_t address) {
    uintptr_t word;
    std::memcpy(&word, reinterpret_cast<const void*>(address), sizeof word);
    return word;
}

bool isAnObject(const std::type_info& type) {
    if (type == typeid(Object)) return true;
    if (auto* child = dynamic_cast<const abi::__si_class_type_info*>(&type))
        return isAnObject(*child->__base_type);
    auto* child = dynamic_cast<const abi::__vmi_class_type_info*>(&type);
    for (unsigned base = 0; child && base < child->__base_count; ++base)
        if (isAnObject(*(child->__base_info + base)->__base_type)) return true;
    return false;
}

// Returns the class of the object in a block, or nullptr if it isn't one of the program's classes with
// virtual functions. An object of such a class begins with the address of the class's table of functions, and
// the address of the type_info is right before that table.
const std::type_info* classOf(const void* block) {
    struct OneBase : Object {};
    struct TwoBases : OneBase, std::exception {};
    static const Tables tables;
    const uintptr_t table = wordAt(uintptr_t(block));
    const uintptr_t info = tables.hold(table) ? wordAt(table - sizeof table) : 0;
    if (!tables.hold(info)) return nullptr;
    for (const std::type_info* example : {&typeid(Object), &typeid(OneBase), &typeid(TwoBases)})
        if (wordAt(info) == wordAt(uintptr_t(example))) return reinterpret_cast<const std::type_info*>(info);
    return nullptr;
}

std::string readable(const char* name) {
    char* letters = abi::__cxa_demangle(name, nullptr, nullptr, nullptr);
    const std::string words = letters ? letters : name;
    std::free(letters);
    return words;
}

void forget(const void* block) {
    if (!isActive || isCensusAtWork) return;
    const BlocksLock lock;
    if (sizeOfBlock) sizeOfBlock->erase(block);
}

// Returns the original `operator new` or `operator delete` with this mangled name. The operators below
// replace the original ones, but still call them to get and release memory. This way, the memory checks of a
// sanitizer still work.
template <class Function> Function* replaced(const char* symbol) {
    return reinterpret_cast<Function*>(dlsym(RTLD_NEXT, symbol));
}

} // namespace

void* operator new(size_t size) {
    static auto* const allocate = replaced<void*(size_t)>("_Znwm");
    void* block = allocate(size);
    if (!isThreadCounted || isCensusAtWork || size < sizeof(uintptr_t)) return block;
    std::memset(block, 0, sizeof(uintptr_t)); // or old content could look like an object
    const BlocksLock lock;
    (*sizeOfBlock)[block] = size;
    return block;
}

void operator delete(void* block) noexcept {
    static auto* const release = replaced<void(void*)>("_ZdlPv");
    forget(block);
    release(block);
}

void operator delete(void* block, size_t size) noexcept {
    static auto* const release = replaced<void(void*, size_t)>("_ZdlPvm");
    forget(block);
    release(block, size);
}

Census::Census() {
    const BlocksLock lock;
    sizeOfBlock = new std::unordered_map<const void*, size_t>;
    isActive = isThreadCounted = true;
}

Census::~Census() {
    const BlocksLock lock;
    isActive = isThreadCounted = false;
    delete std::exchange(sizeOfBlock, nullptr);
}

Census::Counts Census::objectsAlive() const {
    const BlocksLock lock;
    std::map<const std::type_info*, int> byType;
    for (const auto& [block, size] : *sizeOfBlock)
        if (const auto* type = classOf(block)) ++byType[type];
    Counts counts;
    for (const auto& [type, count] : byType)
        if (isAnObject(*type)) counts[readable(type->name())] += count;
    return counts;
}

size_t Census::bytesHeld() const {
    const BlocksLock lock;
    size_t bytes = 0;
    for (const auto& [block, size] : *sizeOfBlock) bytes += size;
    return bytes;
}
