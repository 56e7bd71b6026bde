// A right that the server has offered to the player, for a story, a city or a time period. Until the player
// accepts it, it is a request on the Friends tab. What the player may do depends only on CasePermissions,
// which has the same numbers for kinds and levels.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class Permission : public Object {
public:
    Text PermissionID, UserID;
    Text DataID;      // id of a story, a city or a time period
    int DataType = 0; // which of the three, such as CasePermissions::IS_CASE
    int PermissionLevel = 0;
    Text LanguageID;
    int intActive = 0, intAccepted = 0;
    bool Accepted() const { return intAccepted > 0; }
    Text caseName; // only the answer to SvrPermissionInit has it

    static inline OfSession<Registry<Permission, Repeated::listedTwice>> userPermissionDictionary;
    static inline OfSession<Registry<Permission, Repeated::listedTwice>>
        permissionsDictionary; // rights of other users
};

// The name and description of a permission level, such as author or translator.
class PermissionLevels : public Object {
public:
    Text PermissionLevelID, Name, Description, Graphic;
    int Order = 0;

    static inline OfSession<Registry<PermissionLevels>> PermissionLevelsDictionary;
};
