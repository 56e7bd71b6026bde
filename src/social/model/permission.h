// A right that was offered to a user, for example the right to translate a story. A right can also be for all
// stories of a city or of a time period. The Friends tab can show such offers, but the server has none so
// far. The rights that the player really has are in CasePermissions, where the numbers in `DataType` and
// `PermissionLevel` are explained.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class Permission : public Object {
public:
    Text PermissionID, UserID;
    Text DataID;      // id of a story, a city or a time period
    int DataType = 0; // kind of `DataID`, such as CasePermissions::IS_CASE
    int PermissionLevel = 0;
    Text LanguageID;
    int intActive = 0, intAccepted = 0;
    bool Accepted() const { return intAccepted > 0; }
    // The name of the story. Unset in a record from SvrEditPermission, because its answer has no names.
    Text caseName;

    static inline OfSession<Registry<Permission, Repeated::listedTwice>> userPermissionDictionary;
    // For rights that were offered to users other than the player. Always empty so far.
    static inline OfSession<Registry<Permission, Repeated::listedTwice>> permissionsDictionary;
};

// The name and description of a permission level, such as author or translator.
class PermissionLevels : public Object {
public:
    Text PermissionLevelID, Name, Description, Graphic;
    int Order = 0;

    static inline OfSession<Registry<PermissionLevels>> PermissionLevelsDictionary;
};
