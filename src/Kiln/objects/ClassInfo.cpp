/*
 * Keeps the directory of listed classes and searches their descriptions by name. Listed objects
 * register getters before main; the first call of Find runs them all and indexes the resulting
 * ClassInfo objects by name and by type. Searches for fields, members and operations start at one
 * class and follow its base pointers.
 */
#include "Kiln/objects/ClassInfo.h"

#include "Kiln/base/Error.h"

#include <algorithm>
#include <map>

namespace Kiln {

namespace {

using Getter = const ClassInfo& (*)();

// A static inside a function is made on the first call, so Listed objects in different source
// files can register in whatever order they are constructed.
std::vector<Getter>& Getters() {
    static std::vector<Getter> getters; // filled before main by the Listed objects
    return getters;
}

struct Directory {
    Directory() {
        for (const auto get : Getters()) {
            // This can run the class's Describe, which therefore mustn't call Find: the directory
            // is still being constructed. The pointers kept here stay valid because ClassOf holds
            // each info in a static.
            const ClassInfo& info = get();
            if (!byName.emplace(info.name, &info).second)
                throw InvalidOperationError("Two classes are listed as " + info.name + ".");
            byType.emplace(info.type, &info);
        }
    }
    std::map<std::string, const ClassInfo*, std::less<>> byName;
    std::map<std::type_index, const ClassInfo*> byType;
};

// Built once, so a class registered after the first lookup isn't found.
const Directory& Classes() {
    static const Directory directory;
    return directory;
}

// Looks for an entry in the class and then in its bases.
template <class Entry, class Test>
const Entry* FindIn(const ClassInfo* info, std::vector<Entry> ClassInfo::* list, Test test) {
    // The nearest class wins, so a derived entry hides a base entry that passes the same test.
    for (; info; info = info->base) {
        const auto& entries = info->*list;
        const auto found = std::ranges::find_if(entries, test);
        if (found != entries.end()) return &*found;
    }
    return nullptr;
}

} // namespace

void Detail::RegisterClass(Getter get) { Getters().push_back(get); }

const FieldInfo* ClassInfo::FindField(std::string_view fieldName) const {
    return FindIn(this, &ClassInfo::fields, [&](const FieldInfo& field) { return field.name == fieldName; });
}

const MemberInfo* ClassInfo::FindMember(std::string_view memberName, MemberKind kind) const {
    return FindIn(this, &ClassInfo::members,
                  [&](const MemberInfo& member) { return member.kind == kind && member.name == memberName; });
}

const MemberInfo* ClassInfo::FindMember(std::string_view memberName) const {
    return FindIn(this, &ClassInfo::members,
                  [&](const MemberInfo& member) { return member.name == memberName; });
}

const OperationInfo* ClassInfo::FindOperation(std::string_view operationName) const {
    return FindIn(this, &ClassInfo::operations,
                  [&](const OperationInfo& operation) { return operation.name == operationName; });
}

void ClassInfo::Inject(Component& component, Container& container) const {
    if (base) base->Inject(component, container);
    if (inject) inject(component, container);
}

const ClassInfo* ClassInfo::Find(std::string_view name) {
    const auto& classes = Classes().byName;
    const auto found = classes.find(name);
    return found == classes.end() ? nullptr : found->second;
}

const ClassInfo* ClassInfo::Find(const std::type_info& type) {
    const auto& classes = Classes().byType;
    const auto found = classes.find(type);
    return found == classes.end() ? nullptr : found->second;
}

} // namespace Kiln
