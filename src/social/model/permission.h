// A right that was offered to the player, for example to translate a story, or all stories of a city or a
// time period. Until the player accepts the offer, the Friends tab shows it as a request. This class doesn't
// decide what the player may do: only the rights in CasePermissions do. The numbers in `DataType` and
// `PermissionLevel` mean the same as in CasePermissions.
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
    Text caseName; // name of the story; missing in the answer of SvrEditPermission

    static inline OfSession<Registry<Permission, Repeated::listedTwice>> userPermissionDictionary;
    static inline OfSession<Registry<Permission, Repeated::listedTwice>>
        permissionsDictionary; // rights that were offered to other users
};

// The name and description of a permission level, such as author or translator.
class PermissionLevels : public Object {
public:
    Text PermissionLevelID, Name, Description, Graphic;
    int Order = 0;

    static inline OfSession<Registry<PermissionLevels>> PermissionLevelsDictionary;
};
